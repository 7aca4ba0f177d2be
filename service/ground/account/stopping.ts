import {refuse, type Teller} from '../action.ts';
import {minuteOf} from '../beijing.ts';
import type {Database} from '../database.ts';
import type {Feature} from '../feature.ts';
import {closeSessions} from '../sessions.ts';

export type Stop = {reason: string; until: number | null};

/** For queries: whether the user in this column is kept out now. */
export const stopped = (column: string) =>
  `EXISTS (SELECT 1 FROM stoppedAccount WHERE stoppedAccount.userId = ${column}
     AND coalesce(until, 9e15) > unixepoch('subsec') * 1000)`;

let parts: readonly Pick<Feature, 'stop'>[] = [];
export const whenSomebodyIsStopped = (given: typeof parts) => void (parts = given);

const stopOf = (db: Database, userId: number) =>
  db.get<Stop>(
    'SELECT reason, until FROM stoppedAccount WHERE userId = ? AND coalesce(until, ?2) >= ?2',
    userId,
    Date.now(),
  );

/**
 * Logs somebody out everywhere, and keeps them out: until a time, or for good. All that is theirs stays as it is, but nobody waits for
 * them any longer.
 */
export function stopAccount({db, push}: Teller, userId: number, {reason, until}: Stop) {
  db.run('INSERT OR REPLACE INTO stoppedAccount VALUES (?, ?, ?, ?)', userId, reason, until, Date.now());
  closeSessions(db, userId);
  for (const part of parts) part.stop?.({db, push, userId});
}

export const liftStop = (db: Database, userId: number) => db.run('DELETE FROM stoppedAccount WHERE userId = ?', userId);

export const isStopped = (db: Database, userId: number) => stopOf(db, userId) !== undefined;

/** The owner has shown who they are, and so may read why they are kept out. */
export function checkNotStopped(db: Database, userId: number) {
  const stop = stopOf(db, userId);
  if (!stop) return;
  const {until, reason} = stop;
  refuse(until ? `账号停用到 ${minuteOf(until)}：${reason}` : `账号已停用：${reason}`);
}
