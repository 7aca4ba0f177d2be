import {action, list, whole} from '../../ground/action.ts';
import {userOf} from '../../ground/account/index.ts';
import {CircleKind, MessageKind, type MessageRow, readMessages} from '../../ground/messages/index.ts';

const MINE = `toUserId = ? AND kind = ${MessageKind.CIRCLE} AND NOT isDeleted`;

/** What the forum has told the user, for its row among the messages. */
export const circleNews = {
  getUnReadTopicNews: action({gidArr: list(whole())}, (_, {db, userId}) => {
    const newest = `SELECT * FROM message WHERE ${MINE} ORDER BY id DESC LIMIT 1`;
    const [last] = readMessages(db, db.all<MessageRow>(newest, userId));
    const unread = db.get<{n: number; replies: number}>(
      `SELECT count(*) AS n, count(*) FILTER (WHERE subKind IN (${CircleKind.TOPIC}, ${CircleKind.POST})) AS replies
       FROM message WHERE ${MINE} AND NOT isRead`,
      userId,
    )!;
    return {
      unReadNum: unread.n,
      unReadReplyNum: unread.replies,
      lastNews: last && {
        userName: (last.fromUserId && userOf(db, last.fromUserId)?.nickName) || '易圈',
        pmText: last.text,
        pmDate: new Date(last.at).toISOString(),
      },
      lastQueryTime: Date.now(),
    };
  }),
};
