import {openAction} from '../../ground/action.ts';
import {DAY} from '../../ground/limits.ts';
import {pageOf, pageStart} from '../../ground/paging.ts';
import {facesOf, levelOf} from '../../ground/account/index.ts';
import {LEAST_HONEST, TAKES_ORDERS} from '../levels/index.ts';

const WEEK = 7 * DAY;

type Row = {
  userId: number;
  avatar: string;
  username: string;
  masterLevel: number;
  accuracyRate: number;
  weekReplyWord: number;
  weekZun: number;
};

/** Masters who take appointments at present, with what they have done in the last seven days. The busiest come first. */
export const getOpenUserListWithWeek = openAction({...pageStart(15)}, (asked, {db, push}) => {
  const since = Date.now() - WEEK;
  const page = pageOf(asked);
  const masters = db.all<Row>(
    `SELECT busiest.*, avatar, nickName AS username,
           (SELECT count(*) FROM subRemark JOIN remark ON remark.id = remarkId JOIN answer ON answer.id = answerId
            WHERE toUserId = user.id AND answer.userId = user.id AND answer.isRemoved = 0 AND isThanks = 1 AND subRemark.at > ?1) AS weekZun
         FROM (
           SELECT userId, masterLevel, accuracyRate,
             (SELECT coalesce(sum(length(content)), 0) FROM answer
              WHERE answer.userId = standing.userId AND answer.at > ?1 AND isRemoved = 0) AS weekReplyWord
           FROM appointSwitch JOIN standing USING (userId)
           WHERE ${TAKES_ORDERS} AND isNewEnterState = 1 AND masterLevel > 0 AND honestPoint >= ${LEAST_HONEST}
           ORDER BY weekReplyWord DESC, accuracyRate DESC, userId LIMIT ?2 OFFSET ?3
         ) AS busiest JOIN user ON user.id = userId
         ORDER BY weekReplyWord DESC, accuracyRate DESC, userId`,
    since,
    ...page.values,
  );
  const faces = facesOf(
    db,
    masters.map(({userId}) => userId),
  );
  return {
    userList: masters.map(({masterLevel, ...row}) => ({
      ...row,
      emblem: faces(row.userId).emblem,
      masterLevel: levelOf(masterLevel),
      isOnline: push.isOnline(row.userId),
    })),
  };
});
