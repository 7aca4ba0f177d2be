import {hashes, verify} from '@noble/ed25519';
import {sha512} from '@noble/hashes/sha2.js';
import {fileMatches} from '../../ground/platform/downloads';
import {type IVersionManifest, statementOf, type UpdateType} from './manifests.ts';

hashes.sha512 = sha512;

/** The Ed25519 key whose files this edition installs, as `signRelease.ts` prints it. Without one it installs none. */
const releaseKey = process.env.EXPO_PUBLIC_RELEASE_KEY ?? '';

/** Whether the manifest's checksum comes from us. The manifest itself may come from anywhere. */
export function isSigned(type: UpdateType, manifest: IVersionManifest | undefined, key = releaseKey) {
  if (!key || !manifest?.sha256 || !manifest.signature) return false;
  const statement = new TextEncoder().encode(statementOf(type, manifest));
  try {
    return verify(fromBase64(manifest.signature), statement, fromBase64(key));
  } catch {
    return false;
  }
}

/** Whether the downloaded file is the one that the signed manifest describes. */
export async function isGenuine(type: UpdateType, manifest: IVersionManifest | undefined, path: string) {
  return isSigned(type, manifest) && fileMatches(path, manifest?.sha256 ?? '').catch(() => false);
}

const fromBase64 = (text: string) => Uint8Array.from(atob(text), sign => sign.charCodeAt(0));
