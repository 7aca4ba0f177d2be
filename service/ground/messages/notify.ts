import type {Teller} from '../action.ts';
import type {Database} from '../database.ts';
import {type Face, facesOf, hasLeft} from '../account/index.ts';
import {readMessages} from './quoting.ts';
import {passOn} from './weChat.ts';

/** Messages about charts make conversations; what the service says is listed apart. */
export const MessageKind = {CHART: 1, SYSTEM: 2, CIRCLE: 3} as const;
export type MessageKind = (typeof MessageKind)[keyof typeof MessageKind];

/** Changes a message for a query: only the row of a deleted one stays, for its receiver's phones. */
export const TAKEN_BACK = `isRead = 1, isDeleted = 1, subject = '', text = '', about = '{}'`;

/** The kinds of system messages. Invitations and rewards have lists of their own. */
export const SystemKind = {PLAIN: 1, INVITE: 2, REWARD: 3} as const;

const APP_ID = 10;

/** Ids of what a message is about, so that a press on it finds the place. */
export type About = {
  exprId?: number;
  lySubExprId?: number;
  paipanReplyId?: number;
  subReplyId?: number;
  exprReplyId?: number;
  rewardId?: number;
  unifyId?: number;
  chatRoomId?: number;
  topicId?: number;
  postId?: number;
  releaseMode?: number;
  paipantype?: number;
};

export type Message = {
  to: number;
  /** Nobody for what the service says. */
  from?: number;
  kind?: MessageKind;
  subKind?: number;
  /** What others have written stands in them by `quote`, never as a copy. */
  subject: string;
  text: string;
  paipanId?: number;
  about?: About;
  /** A page that a press opens, with its data. */
  target?: {page: string; data?: object};
  /** The circle's notices are only counted by the phone that gets them. */
  pageName?: 'topic';
};

export type MessageRow = {
  id: number;
  toUserId: number;
  fromUserId: number;
  appId: number;
  kind: number;
  subKind: number;
  paipanId: number;
  subject: string;
  text: string;
  about: string;
  at: number;
  isRead: number;
};

/**
 * Tells a user something. It is kept in the transaction under way and pushed when that has succeeded; a phone that was away asks
 * for it later. Nobody hears of their own deeds, nor from somebody whom they have blocked, nor of anything once they have left.
 */
export function notify({db, push}: Teller, message: Message) {
  const {to, from = 0, kind = from ? MessageKind.CHART : MessageKind.SYSTEM, subKind = 1, subject, text} = message;
  if (to === from || hasLeft(db, to)) return;
  if (from && db.get('SELECT 1 FROM blacklist WHERE userId = ? AND blackId = ?', to, from)) return;
  const {page, data} = message.target ?? {};
  const about = {
    ...message.about,
    ...(page && {target: `${page}://${data ? JSON.stringify(data) : ''}`}),
    ...(message.pageName && {pageName: message.pageName}),
  };
  const id = db.insert('message', {
    toUserId: to,
    fromUserId: from,
    appId: APP_ID,
    kind,
    subKind,
    subject,
    text,
    paipanId: message.paipanId ?? 0,
    about: JSON.stringify(about),
    at: Date.now(),
  });
  push(to, itemsOf(db, db.all<MessageRow>('SELECT * FROM message WHERE id = ?', id))[0]);
  if (kind !== MessageKind.CIRCLE) passOn(db, id, to);
}

const NO_IDS = {
  exprId: 0,
  lySubExprId: 0,
  paipanReplyId: 0,
  subReplyId: 0,
  exprReplyId: 0,
  rewardId: 0,
  chatRoomId: 0,
  topicId: 0,
  postId: 0,
  target: '',
};

/** Messages as phones get them, pushed or asked for. */
export function itemsOf(db: Database, rows: readonly MessageRow[]) {
  const faces = facesOf(
    db,
    rows.map(({fromUserId}) => fromUserId),
  );
  return readMessages(db, rows).map(row => itemOf(row, faces(row.fromUserId)));
}

function itemOf(row: MessageRow, {nickName, avatar, emblem}: Face) {
  return {
    ...NO_IDS,
    ...(JSON.parse(row.about) as About & {target?: string; pageName?: string}),
    msgId: row.id,
    toUserObject: {id: row.toUserId},
    fromUserObject: {
      id: row.fromUserId,
      avatar,
      emblem,
      nickName: nickName || (row.kind === MessageKind.CHART ? '求测人' : '系统消息'),
    },
    appId: row.appId,
    awakeningType: row.kind,
    awakeningType2: row.subKind,
    privmsgsSubject: row.subject,
    privmsgsText: row.text,
    newsTimeLong: row.at,
    paipanId: row.paipanId,
    newsGrade: 0,
    gid: 6,
    tunnelType: 1,
  };
}
