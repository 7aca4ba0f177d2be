import {createHmac, timingSafeEqual} from 'node:crypto';
import {action, refuse, text} from '../action.ts';
import type {Database} from '../database.ts';

export const emq = {
  /** The password for the MQTT broker, for the caller's own name there: app id, "_" and user id. */
  getUserToken: action(
    {userName: text(50)},
    ({userName}, {db, userId, session}) => {
      if (!new RegExp(`^\\d+_${userId}$`).test(userName)) refuse('只能使用自己的用户名');
      return {data: {token: `${session.id}.${sign(db, session.id, userName)}`, audience: userName}};
    },
    {isSecret: true},
  ),
};

/** The user whose password this is. It ends with its session. */
export function tokenOwner(db: Database, userName: string, token: string) {
  const [id, signature = ''] = token.split('.');
  const sessionId = Number(id);
  const expected = Buffer.from(sign(db, sessionId, userName));
  const given = Buffer.from(signature);
  if (!expected.length || given.length !== expected.length || !timingSafeEqual(given, expected)) return undefined;
  return {sessionId, userId: Number(userName.split('_')[1])};
}

/** Nothing has to be stored: the session's own digest is the key. */
function sign(db: Database, sessionId: number, userName: string) {
  const session = db.get<{hash: string}>('SELECT hash FROM session WHERE id = ?', sessionId);
  return session ? createHmac('sha256', session.hash).update(userName).digest('base64url') : '';
}
