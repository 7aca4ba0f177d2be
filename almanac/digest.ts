import {sha256} from '@noble/hashes/sha2.js';
import {utf8ToBytes} from '@noble/hashes/utils.js';

/** A name for what was given: the same on every phone and in the service. */
export const digest = (parts: unknown[]) =>
  btoa(String.fromCharCode(...sha256(utf8ToBytes(JSON.stringify(parts)))))
    .replaceAll('+', '-')
    .replaceAll('/', '_')
    .replace(/=+$/, '');
