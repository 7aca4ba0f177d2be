import {openAction} from '../../ground/action.ts';
import {pageOf, pageStart} from '../../ground/paging.ts';

import {emblemOf, levelOf} from '../../ground/account/index.ts';

const WEEK = 7 * 86_400_000;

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
  return {
    userList: db
      .all<Row>(
        `SELECT user.id AS userId, avatar, nickName AS username, masterLevel, accuracyRate,
           (SELECT coalesce(sum(length(content)), 0) FROM answer WHERE answer.userId = user.id AND answer.at > ?1) AS weekReplyWord,
           (SELECT count(*) FROM answer JOIN remark ON answerId = answer.id JOIN subRemark ON remarkId = remark.id
            WHERE answer.userId = user.id AND toUserId = user.id AND isThanks = 1 AND subRemark.at > ?1) AS weekZun
         FROM standing JOIN user ON user.id = standing.userId
         WHERE masterLevel > 0 AND user.id IN (SELECT userId FROM appointSwitch WHERE isOpen = 1)
         ORDER BY weekReplyWord DESC, accuracyRate DESC, user.id LIMIT ?2 OFFSET ?3`,
        since,
        ...page.values,
      )
      .map(({masterLevel, ...row}) => ({
        ...row,
        emblem: emblemOf(db, row.userId),
        masterLevel: levelOf(masterLevel),
        isOnline: push.isOnline(row.userId),
      })),
  };
});
