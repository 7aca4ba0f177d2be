/*
 * Lists the circle's messages to a user in two groups, answers on one side and likes, thanks and
 * decisions on the other. Both go through the same function, which reads a page of messages, marks
 * those as read and shapes them for the app. Listing thus writes to the database as well.
 */
import {action, reading, type UserContext} from '../../ground/action.ts';
import {pageOf, pageStart} from '../../ground/paging.ts';
import {facesOf} from '../../ground/account/index.ts';
import {CircleKind, MessageKind, type MessageRow, readMessages} from '../../ground/messages/index.ts';

/** The app's names for them. */
const TYPES: Record<number, string> = {
  [CircleKind.TOPIC]: 'topic',
  [CircleKind.POST]: 'post',
  [CircleKind.UP]: 'upPost',
  [CircleKind.REWARD]: 'rewardPost',
  [CircleKind.AUDIT]: 'audit',
};

/** Likes, thanks and answers to what the user wrote. Once listed, they count as read. */
function told({db, userId}: UserContext, kinds: readonly number[], asked: {start: number; limit: number}) {
  const page = pageOf(asked);
  const rows = db.all<MessageRow>(
    `SELECT * FROM message WHERE toUserId = ? AND kind = ? AND subKind IN (SELECT value FROM json_each(?)) AND NOT isDeleted
     ORDER BY id DESC ${page.sql}`,
    userId,
    MessageKind.CIRCLE,
    JSON.stringify(kinds),
    ...page.values,
  );
  // Only the messages on this page are marked; older ones stay unread until their own page is
  // asked for.
  const unread = rows.filter(({isRead}) => !isRead).map(({id}) => id);
  if (unread.length)
    db.run('UPDATE message SET isRead = 1 WHERE id IN (SELECT value FROM json_each(?))', JSON.stringify(unread));
  const faces = facesOf(
    db,
    rows.map(({fromUserId}) => fromUserId),
  );
  // The rows were fetched before the update and still carry the former isRead. A new message
  // therefore shows pmState 1 this time and 0 the next.
  return readMessages(db, rows).map(({id, subKind, about, fromUserId, at, text: replyText, subject, isRead}) => {
    const {topicId = 0, postId = 0} = JSON.parse(about) as {topicId?: number; postId?: number};
    const {nickName, avatar, emblem} = faces(fromUserId);
    // A sender without a name is shown as the circle itself for a decision, and as anonymous for
    // everything else.
    const name = nickName || (subKind === CircleKind.AUDIT ? '易圈' : '匿名');
    return {
      id,
      toType: TYPES[subKind],
      topicId,
      postId,
      pmState: isRead ? 0 : 1,
      formUser: {name, headPhotoSource: avatar, emblem},
      replyTime: at,
      replyText,
      contentText: subject,
    };
  });
}

export const topicNews = {
  getTopicReply: reading(
    action(pageStart(), (asked, context) => ({
      topicReplyList: told(context, [CircleKind.TOPIC, CircleKind.POST], asked),
    })),
  ),

  /** Likes, thanks, and what the operator has decided. */
  getTopicNews: reading(
    action(pageStart(), (asked, context) => ({
      topicReplyList: told(context, [CircleKind.UP, CircleKind.REWARD, CircleKind.AUDIT], asked),
    })),
  ),
};
