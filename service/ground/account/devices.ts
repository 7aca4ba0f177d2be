import type {Database} from '../database.ts';

/** Notes that this account has been entered on this device. */
export function knowDevice(db: Database, userId: number, device: string) {
  if (device) db.run('INSERT OR IGNORE INTO knownDevice VALUES (?, ?)', userId, device);
}

export const isKnown = (db: Database, userId: number, device: string) =>
  db.get('SELECT 1 FROM knownDevice WHERE userId = ? AND device = ?', userId, device) !== undefined;

/**
 * The name under which attempts are counted together. Strangers share one allowance for an account or an address; a device that
 * the account knows has its own, which strangers can't use up.
 */
export const allowance = (db: Database, subject: string, userId: number | undefined, device: string) =>
  userId !== undefined && isKnown(db, userId, device) ? `${subject} ${device}` : subject;
