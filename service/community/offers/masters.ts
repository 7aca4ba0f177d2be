import type {UserContext} from '../../ground/action.ts';
import {levelOf} from '../../ground/account/index.ts';
import {LEAST_HONEST, TAKES_ORDERS} from '../../people/levels/index.ts';
import {RELIABILITY} from '../../people/rankings/index.ts';

type MasterRow = {
  userId: number;
  name: string;
  avatar: string;
  honestPoint: number;
  masterLevel: number;
  accuracyRate: number;
  replyNum: number;
  zunNum: number;
  lastLogTime: number | null;
  isFollowed: number;
  takesOrders: number;
};

/** The number of their answers is kept, so nobody waits for a count here. */
const MASTERS = `SELECT user.id AS userId, nickName AS name, avatar, honestPoint, masterLevel, accuracyRate,
    (SELECT total(answers) FROM figures WHERE figures.userId = user.id) AS replyNum,
    (SELECT total(accurate) FROM figures WHERE figures.userId = user.id) AS zunNum,
    (SELECT max(usedAt) FROM session WHERE session.userId = user.id) AS lastLogTime,
    EXISTS (SELECT 1 FROM attention WHERE attention.userId = ? AND followedId = user.id) AS isFollowed,
    EXISTS (SELECT 1 FROM appointSwitch WHERE appointSwitch.userId = user.id AND ${TAKES_ORDERS}) AS takesOrders
  FROM user JOIN standing ON standing.userId = user.id
  WHERE masterLevel > 0 AND isNewEnterState = 1 AND user.id <> ?
    AND NOT EXISTS (SELECT 1 FROM blacklist WHERE (userId, blackId) IN (VALUES (user.id, ?), (?, user.id)))`;

/** The masters whom the caller can ask. `rest` is the rest of the query: more conditions (`AND …`), the order and the limit. */
export function mastersFor({db, userId, push}: UserContext, rest: string, ...values: (string | number)[]) {
  const masters = db.all<MasterRow>(`${MASTERS} ${rest}`, userId, userId, userId, userId, ...values);
  return masters.map(({avatar, lastLogTime, masterLevel, isFollowed, takesOrders, ...row}) => ({
    ...row,
    headPhotoSource: avatar,
    emblem: 'master' as const,
    levelName: levelOf(masterLevel)?.levelName ?? '',
    status: takesOrders && row.honestPoint >= LEAST_HONEST ? 1 : 0,
    /** Masters who lack honesty points can't open their orders either. */
    canOpen: row.honestPoint >= LEAST_HONEST,
    isOnLine: push.isOnline(row.userId),
    lastLogTime: lastLogTime ?? 0,
    isFollowed: Boolean(isFollowed),
  }));
}

export type Masters = ReturnType<typeof mastersFor>;

/** Enough to choose from, the most reliable first. `which` narrows it down. */
export const bestMasters = (context: UserContext, which = '', ...values: number[]) =>
  mastersFor(context, `${which} ORDER BY ${RELIABILITY} DESC, user.id LIMIT 200`, ...values);
