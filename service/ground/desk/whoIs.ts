import {isStopped} from '../account/stopping.ts';
import {userOf} from '../account/users.ts';
import type {Database} from '../database.ts';

/** Somebody's name, with the number by which the desk knows more of them. */
export function whoIs(db: Database, userId: number | null | undefined) {
  if (!userId) return '未确认的用户';
  // Nobody should send them money without knowing.
  const stopped = isStopped(db, userId) ? '，已停用' : '';
  return `${userOf(db, userId)?.nickName}（people-${userId}${stopped}）`;
}
