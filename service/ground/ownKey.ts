import {randomBytes} from 'node:crypto';
import {readFileSync, writeFileSync} from 'node:fs';

const LENGTH = 32;

/** The service's own key. It lies beside the database: whoever gets hold of that alone can't try out what has been digested. */
export function ownKey(file?: string) {
  const kept = file && read(file);
  // One that a full disk has cut off protects nothing.
  if (kept && kept.length === LENGTH) return kept;
  const fresh = randomBytes(LENGTH);
  if (file) writeFileSync(file, fresh, {mode: 0o600});
  return fresh;
}

function read(file: string) {
  try {
    return readFileSync(file);
  } catch (error) {
    if ((error as NodeJS.ErrnoException).code !== 'ENOENT') throw error;
    return undefined;
  }
}
