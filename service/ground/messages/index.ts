import type {Feature} from '../feature.ts';
import {notify} from './notify.ts';
import {clearing} from '../clearing.ts';
import type {Database} from '../database.ts';
import {DAY} from '../limits.ts';
import {LEFT, userOf} from '../account/index.ts';
import {messageTables, OF_NEW_OFFERS} from './tables.ts';

export {CircleKind, tell, tellOfCharts} from './events.ts';
export {type About, itemsOf, MessageKind, type MessageRow, notify, SystemKind, TAKEN_BACK} from './notify.ts';
export {sayAnew} from './tables.ts';
export {GONE, quote, quoted, readMessages, withQuotes} from './quoting.ts';
export {weChat, weChatNotice} from './weChat.ts';

/** Others were told by name who had done something. What somebody has written stays as it is. */
export function renameInMessages(db: Database, userId: number, name: string) {
  const {nickName} = userOf(db, userId)!;
  for (const column of ['subject', 'text'])
    db.run(
      `UPDATE message SET ${column} = ?1 || substr(${column}, length(?2) + 1)
       WHERE fromUserId = ?3 AND substr(${column}, 1, length(?2)) = ?2`,
      name,
      nickName,
      userId,
    );
}

export const messages: Feature = {
  tables: messageTables,
  jobs: {
    numberPassed: ({userId: to, ending}: {userId: number; ending: string}, context) =>
      notify(context, {
        to,
        subject: '您的手机号换了主人',
        text: `尾号 ${ending} 的手机号现在由别人使用。请绑定新的手机号，忘了密码也能登录。`,
        target: {page: 'personalDataPage'},
      }),
  },
  routines: {
    // A phone that was away for longer has to log in again.
    clearDeletedMessages: clearing('message', 'changedAt', 180 * DAY, 'isDeleted'),
    // Each question brings one to every master who wants to hear of new ones. By then its reward is over.
    clearNewOffers: clearing('message', 'at', 7 * DAY, OF_NEW_OFFERS),
  },
  leave({db, userId}) {
    db.run('DELETE FROM message WHERE toUserId = ?', userId);
    renameInMessages(db, userId, LEFT);
  },
};
