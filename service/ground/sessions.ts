import {createHash, createHmac, randomBytes, randomInt} from 'node:crypto';
import type {Database} from './database.ts';
import {DAY, HOUR} from './limits.ts';

/** A device shows with this who its user is. The names are those that the app stores and sends. */
export type LoginData = {uid: number; hash: string; jsessionId: string; autoLoginToken: string};

export const sessionTables = [
  `CREATE TABLE session (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    userId INTEGER NOT NULL,
    device TEXT NOT NULL,
    hash TEXT NOT NULL UNIQUE,
    jsessionId TEXT NOT NULL UNIQUE,
    autoLoginToken TEXT NOT NULL UNIQUE,
    openedAt INTEGER NOT NULL,
    usedAt INTEGER NOT NULL
  ) STRICT;
  CREATE INDEX sessionOfUser ON session (userId)`,

  // For a device whose user has no account.
  'ALTER TABLE session ADD COLUMN isGuest INTEGER NOT NULL DEFAULT 0',

  `CREATE INDEX sessionAge ON session (usedAt);
  DROP INDEX sessionOfUser;
  CREATE INDEX sessionOfUser ON session (userId, usedAt)`,
];

/** A session not used for this long is over. */
const LIFETIME = 180 * DAY;
/** How exactly `usedAt` is kept: writing it at every request would turn each read into a write. */
const USE_STEP = HOUR;

/** Opens a session for this user on this device, in place of the device's earlier one. Only digests are kept. */
export function openSession(db: Database, userId: number, device: string, isGuest = false): LoginData {
  const secrets = secretsOf(randomBytes(24).toString('base64url'));
  const now = Date.now();
  if (device) db.run('DELETE FROM session WHERE userId = ? AND device = ?', userId, device);
  // Nobody could get at the coins of a guest whose session is gone.
  db.run('DELETE FROM session WHERE usedAt < ? AND isGuest = 0', now - LIFETIME);
  db.insert('session', {
    // Never that of a closed session, as SQLite's own would be: its sockets may still be open.
    id: randomInt(2 ** 47),
    userId,
    device,
    hash: digest(secrets.hash),
    jsessionId: digest(secrets.jsessionId),
    autoLoginToken: digest(secrets.autoLoginToken),
    openedAt: now,
    usedAt: now,
    isGuest,
  });
  return {uid: userId, ...secrets};
}

export type Credentials = {hash?: string; jsessionId?: string; autoLoginToken?: string};
export type Session = {
  id: number;
  userId: number;
  device: string;
  /** It opens a purse, and nothing else. */
  isGuest: boolean;
  /** The whole identity again, for a caller that has shown the token. */
  loginData?: LoginData;
};

/**
 * Finds the session by any one of the three secrets; the user id that came with it is never looked at. Guests are found only on
 * request.
 */
export function sessionOf(db: Database, credentials: Credentials, isGuest = false): Session | undefined {
  for (const kind of ['hash', 'autoLoginToken', 'jsessionId'] as const) {
    const value = credentials[kind];
    if (!value) continue;
    const session = db.get<Session & {usedAt: number; autoLoginToken: string}>(
      `SELECT id, userId, device, usedAt, autoLoginToken FROM session WHERE ${kind} = ? AND isGuest = ?`,
      digest(value),
      isGuest,
    );
    const now = Date.now();
    if (!session || (session.usedAt < now - LIFETIME && !isGuest)) continue;
    if (session.usedAt < now - USE_STEP) db.run('UPDATE session SET usedAt = ? WHERE id = ?', now, session.id);
    const {id, userId, device} = session;
    const token = credentials.autoLoginToken;
    const whole = token && digest(token) === session.autoLoginToken;
    return {id, userId, device, isGuest, ...(whole && {loginData: {uid: userId, ...secretsOf(token)}})};
  }
}

export const isOpen = (db: Database, sessionId: number) =>
  db.get('SELECT 1 FROM session WHERE id = ?', sessionId) !== undefined;

export function closeSession(db: Database, sessionId: number) {
  db.run('DELETE FROM session WHERE id = ?', sessionId);
}

type Tell = (sessionIds: number[]) => void;
const listeners = new WeakMap<Database, Tell>();

/** Tells a user that another device has ended their session. */
export const whenSessionsEnd = (db: Database, tell: Tell) => void listeners.set(db, tell);

/** Ends every session of the user, as after a new password; `except` stays open. */
export function closeSessions(db: Database, userId: number, except = 0) {
  const ended = db.all<{id: number}>('SELECT id FROM session WHERE userId = ? AND id <> ?', userId, except);
  db.run('DELETE FROM session WHERE userId = ? AND id <> ?', userId, except);
  // The device that has asked for it gets its answer first.
  db.afterwards(() => void setImmediate(() => listeners.get(db)?.(ended.map(({id}) => id))));
}

/**
 * The two lesser secrets follow from the token. A user who logs in again with it can be told all three, although only digests are
 * kept, and nobody can get from them to the token.
 */
function secretsOf(autoLoginToken: string) {
  const derive = (name: string) => createHmac('sha256', autoLoginToken).update(name).digest('base64url');
  return {hash: derive('hash'), jsessionId: derive('jsessionId'), autoLoginToken};
}

const digest = (value: string) => createHash('sha256').update(value).digest('base64url');
