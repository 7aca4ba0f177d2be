import type {Database} from '../database.ts';
import {DAY, HOUR, type Limit} from '../limits.ts';

/** Questions whether somebody has an account here. */
export const LOOKUPS: Limit = {most: 60, span: HOUR};
/** Tries to log in by password, right ones too: each tells whether there is such an account, and takes a while to check. */
export const PASSWORDS: Limit = {most: 120, span: HOUR};
/** Requests for codes, in any way and by anybody, with all wrong answers to the puzzle. */
export const CODES: Limit = {most: 60, span: HOUR};

type Kind = 'send' | 'password' | 'appleVerified' | 'ownerProved';

/** How often it happened to this subject within the last `span` ms, a day at most. */
export function attempts(db: Database, kind: Kind, subject: string, span = DAY) {
  return db.get<{n: number}>(
    'SELECT count(*) AS n FROM attempt WHERE kind = ? AND subject = keyedDigest(?) AND at > ?',
    kind,
    subject,
    Date.now() - span,
  )!.n;
}

export function noteAttempt(db: Database, kind: Kind, subject: string) {
  const at = Date.now();
  db.run('DELETE FROM attempt WHERE at < ?', at - DAY);
  db.run('INSERT INTO attempt (kind, subject, at) VALUES (?, keyedDigest(?), ?)', kind, subject, at);
}

export function forgetAttempts(db: Database, kind: Kind, subject: string) {
  db.run('DELETE FROM attempt WHERE kind = ? AND subject = keyedDigest(?)', kind, subject);
}
