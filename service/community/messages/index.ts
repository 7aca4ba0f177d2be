import type {Feature} from '../../ground/feature.ts';
import {messageTables} from './tables.ts';

export {CircleKind, type Event, TalkKind, tell} from './events.ts';
export {type About, type Message, MessageKind, type MessageRow, notify, SystemKind} from './notify.ts';
export {circleNews} from './circle.ts';
export {news, placesOf} from './news.ts';

export const messages: Feature = {
  tables: messageTables,
  leave: ({db, userId}) => void db.run('DELETE FROM message WHERE toUserId = ?', userId),
};
