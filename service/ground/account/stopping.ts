import {refuse} from '../action.ts';
import {minuteOf} from '../beijing.ts';
import type {Database} from '../database.ts';
import {closeSessions} from '../sessions.ts';

export type Stop = {reason: string; until: number | null};

const stopOf = (db: Database, userId: number) =>
  db.get<Stop>(
    'SELECT reason, until FROM stoppedAccount WHERE userId = ? AND coalesce(until, ?2) >= ?2',
    userId,
    Date.now(),
  );

/** Logs somebody out everywhere, and keeps them out: until a time, or for good. All that is theirs stays as it is. */
export function stopAccount(db: Database, userId: number, {reason, until}: Stop) {
  db.run('INSERT OR REPLACE INTO stoppedAccount VALUES (?, ?, ?, ?)', userId, reason, until, Date.now());
  closeSessions(db, userId);
}

export const liftStop = (db: Database, userId: number) => db.run('DELETE FROM stoppedAccount WHERE userId = ?', userId);

/** The owner has shown who they are, and so may read why they are kept out. */
export function checkNotStopped(db: Database, userId: number) {
  const stop = stopOf(db, userId);
  if (!stop) return;
  const {until, reason} = stop;
  refuse(until ? `账号停用到 ${minuteOf(until)}：${reason}` : `账号已停用：${reason}`);
}
