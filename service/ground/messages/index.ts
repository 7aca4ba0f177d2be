import type {Feature} from '../feature.ts';
import {clearing, DAY} from '../clearing.ts';
import {LEFT, userOf} from '../account/index.ts';
import {messageTables} from './tables.ts';

export {CircleKind, type Event, TalkKind, tell, tellOfCharts} from './events.ts';
export {type About, itemOf, type Message, MessageKind, type MessageRow, notify, SystemKind} from './notify.ts';
export {weChat, weChatNotice} from './weChat.ts';

export const messages: Feature = {
  tables: messageTables,
  // A phone that was away for longer has to log in again.
  routines: {clearDeletedMessages: clearing('message', 'changedAt', 180 * DAY, 'isDeleted')},
  leave({db, userId}) {
    db.run('DELETE FROM message WHERE toUserId = ?', userId);
    // Others were told by name who had done something.
    db.run(
      'UPDATE message SET subject = replace(subject, ?1, ?2), text = replace(text, ?1, ?2) WHERE fromUserId = ?3',
      userOf(db, userId)!.nickName,
      LEFT,
      userId,
    );
  },
};
