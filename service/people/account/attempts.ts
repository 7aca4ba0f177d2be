import type {Database} from '../../ground/database.ts';

export const MINUTE = 60_000;
export const HOUR = 60 * MINUTE;
const DAY = 24 * HOUR;

type Kind = 'send' | 'password' | 'appleVerified' | 'ownerProved';

/** How often it happened to this subject within the last `span` ms, a day at most. */
export function attempts(db: Database, kind: Kind, subject: string, span = DAY) {
  return db.get<{n: number}>(
    'SELECT count(*) AS n FROM attempt WHERE kind = ? AND subject = ? AND at > ?',
    kind,
    subject,
    Date.now() - span,
  )!.n;
}

export function noteAttempt(db: Database, kind: Kind, subject: string) {
  const at = Date.now();
  db.run('DELETE FROM attempt WHERE at < ?', at - DAY);
  db.insert('attempt', {kind, subject, at});
}

export function forgetAttempts(db: Database, kind: Kind, subject: string) {
  db.run('DELETE FROM attempt WHERE kind = ? AND subject = ?', kind, subject);
}
