import {userOf} from '../account/users.ts';
import type {Database} from '../database.ts';

/** Somebody's name, with the number by which the desk knows more of them. */
export const whoIs = (db: Database, userId: number | null | undefined) =>
  userId ? `${userOf(db, userId)?.nickName}（people-${userId}）` : '未确认的用户';
