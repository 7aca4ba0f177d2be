import type {Database} from '../database.ts';
import {DAY, HOUR, type Limit} from '../limits.ts';

/** Questions whether somebody has an account here. */
export const LOOKUPS: Limit = {most: 60, span: HOUR};
/** Tries to log in by password, right ones too: each tells whether there is such an account, and takes a while to check. */
export const PASSWORDS: Limit = {most: 120, span: HOUR};
/** Requests for codes, with all wrong answers to the puzzle. */
export const CODES: Limit = {most: 60, span: HOUR};

type Kind = 'send' | 'password' | 'appleVerified' | 'ownerProved';

/** How often it happened to this subject within the last `span` ms, a day at most. What the clock was ahead for is yet to come. */
export function attempts(db: Database, kind: Kind, subject: string, span = DAY) {
  const now = Date.now();
  return db.get<{n: number}>(
    'SELECT count(*) AS n FROM attempt WHERE kind = ? AND subject = keyedDigest(?) AND at > ? AND at <= ?',
    kind,
    subject,
    now - span,
    now,
  )!.n;
}

export function noteAttempt(db: Database, kind: Kind, subject: string) {
  const at = Date.now();
  db.run('DELETE FROM attempt WHERE at < ? OR at > ?', at - DAY, at);
  db.run('INSERT INTO attempt (kind, subject, at) VALUES (?, keyedDigest(?), ?)', kind, subject, at);
}

export function forgetAttempts(db: Database, kind: Kind, subject: string) {
  db.run('DELETE FROM attempt WHERE kind = ? AND subject = keyedDigest(?)', kind, subject);
}

/** It turned out to be no attempt. */
export function forgetAttempt(db: Database, kind: Kind, subject: string) {
  db.run(
    'DELETE FROM attempt WHERE rowid = (SELECT max(rowid) FROM attempt WHERE kind = ? AND subject = keyedDigest(?))',
    kind,
    subject,
  );
}
