import {hasLeft} from '../account/leaving.ts';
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

/** For `undo`: what somebody can do who has got their coins back. Who has left can only be sent the money. */
export const orElse =
  (words: string) =>
  ({userId}: {userId: number}, {db}: {db: Database}) => ({
    never: hasLeft(db, userId) ? `账号已注销，能提现的易币可以用 people-${userId} payout 退给本人` : words,
  });
