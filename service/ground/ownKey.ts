import {randomBytes} from 'node:crypto';
import {readFileSync, writeFileSync} from 'node:fs';

const LENGTH = 32;

/** A database whose key is missing, or is that of another one. Its data can't be read, and nobody must write to it. */
export class WrongKey extends Error {
  constructor(file: string) {
    super(`its key is missing or belongs to other data. It lies in ${file}, and is part of each backup`);
  }
}

/** A key without the database that it was made for: somebody has lost that, and wants no new community in its place. */
export class LostDatabase extends Error {
  constructor(database: string, key: string) {
    super(
      `${database} is missing, though its key is there. Bring both back from a backup, or remove ${key} to begin anew`,
    );
  }
}

/**
 * The service's own key. It lies beside the database, so that a thief of the database alone can't try out what has been digested.
 * Only an empty database gets a new one, since nothing could open what an earlier key has sealed.
 */
export function ownKey(file: string | undefined, isEmpty: boolean) {
  const kept = file && read(file);
  // A key that a full disk has cut off protects nothing.
  if (kept && kept.length === LENGTH) return kept;
  if (file && !isEmpty) throw new WrongKey(file);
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
