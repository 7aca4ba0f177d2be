import type {Feature} from '../feature.ts';
import {messageTables} from './tables.ts';

export {CircleKind, type Event, TalkKind, tell, tellOfCharts} from './events.ts';
export {type About, itemOf, type Message, MessageKind, type MessageRow, notify, SystemKind} from './notify.ts';
export {weChat, weChatNotice} from './weChat.ts';

export const messages: Feature = {
  tables: messageTables,
  leave: ({db, userId}) => void db.run('DELETE FROM message WHERE toUserId = ?', userId),
};
