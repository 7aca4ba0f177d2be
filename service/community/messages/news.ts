import {z} from 'zod';
import {action, json, list, text, whole} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import type {Push} from '../../ground/push/push.ts';
import {type Face, facesOf} from '../../ground/account/index.ts';
import {readAllNotices} from '../notices/index.ts';
import {
  type About,
  itemsOf,
  MessageKind,
  type MessageRow,
  readMessages,
  SystemKind,
  TAKEN_BACK,
} from '../../ground/messages/index.ts';

/** What a phone does with messages. */
const NewsType = {read: 1, delete: 2} as const;

const MOST = 200;
const numbers = (written: string) => written.split(',').filter(Boolean).map(Number);

const TALKS = `kind = ${MessageKind.CHART}`;
const SYSTEM = `kind = ${MessageKind.SYSTEM}`;

/** The newest message of each conversation or list, and how many are unread there. */
type Newest = {id: number; unread: number};

/** The same as a phone lists them. */
function summaries(db: Database, newest: readonly Newest[]) {
  const messages = db.each<MessageRow>(
    'id',
    'SELECT * FROM message WHERE id IN (SELECT value FROM json_each(?))',
    newest.map(({id}) => id),
  );
  const rows = readMessages(
    db,
    newest.map(({id}) => messages(id)[0]),
  );
  const faces = facesOf(
    db,
    rows.map(({fromUserId}) => fromUserId),
  );
  return rows.map((row, index) => summary(row, faces(row.fromUserId), newest[index].unread));
}

function summary(row: MessageRow, {nickName, avatar, emblem}: Face, unReadSum: number) {
  const {releaseMode, paipantype} = JSON.parse(row.about) as About;
  return {
    pmId: row.id,
    toUserId: row.toUserId,
    fromUserId: row.fromUserId,
    appId: row.appId,
    awakeningType: row.kind,
    awakeningType2: row.subKind,
    subject: row.subject,
    content: row.text,
    avatar,
    lastNewsTimeLong: row.at,
    busId: row.paipanId,
    unReadSum,
    extendJson: {
      // Several people write about one question, which is the title of each of their rows.
      name: row.kind === MessageKind.CHART ? nickName || '求测人' : undefined,
      emblem,
      ...(releaseMode !== undefined && {releaseMode, paipantype}),
    },
  };
}

const talksSince = (db: Database, userId: number, startPmId: number) =>
  db.all<Newest>(
    `SELECT max(id) AS id, sum(NOT isRead) AS unread FROM message
     WHERE toUserId = ? AND id > ? AND ${TALKS} AND NOT isDeleted
     GROUP BY fromUserId, paipanId, kind ORDER BY id DESC LIMIT ${MOST}`,
    userId,
    startPmId,
  );

const systemSince = (db: Database, userId: number, startPmId: number) =>
  db.all<Newest>(
    `SELECT max(id) AS id, sum(NOT isRead) AS unread FROM message
     WHERE toUserId = ? AND id > ? AND ${SYSTEM} AND NOT isDeleted GROUP BY subKind`,
    userId,
    startPmId,
  );

/**
 * Messages that the user has read or deleted since then, on whatever phone. These counts hold as they are; a conversation or list
 * without a newest message is gone.
 */
function changedSince(db: Database, userId: number, since: number) {
  const sum = 'max(iif(isDeleted, 0, id)) AS pmId, sum(NOT isRead) AS unReadSum';
  const changed = 'toUserId = ? AND changedAt >= ?';
  return {
    talks: db.all<{fromUserId: number; busId: number; awakeningType: number; pmId: number; unReadSum: number}>(
      `SELECT fromUserId, paipanId AS busId, kind AS awakeningType, ${sum} FROM message
       WHERE toUserId = ? AND ${TALKS} AND (fromUserId, paipanId, kind) IN
         (SELECT DISTINCT fromUserId, paipanId, kind FROM message WHERE ${changed} AND ${TALKS})
       GROUP BY fromUserId, paipanId, kind`,
      userId,
      userId,
      since,
    ),
    system: db.all<{awakeningType2: number; pmId: number; unReadSum: number}>(
      `SELECT subKind AS awakeningType2, ${sum} FROM message
       WHERE toUserId = ? AND ${SYSTEM} AND subKind IN
         (SELECT subKind FROM message WHERE ${changed} AND ${SYSTEM})
       GROUP BY subKind`,
      userId,
      userId,
      since,
    ),
    systemMessages: db.all<{pmId: number; isDeleted: number}>(
      `SELECT id AS pmId, isDeleted FROM message WHERE ${changed} AND ${SYSTEM} ORDER BY changedAt DESC LIMIT ${MOST}`,
      userId,
      since,
    ),
    words: wordsSince(db, userId, since),
  };
}

/** What phones keep of messages says something else now, or nothing: what they quote was removed, or has come back. */
function wordsSince(db: Database, userId: number, since: number) {
  const rows = db.all<MessageRow>(
    `SELECT * FROM message WHERE toUserId = ? AND changedAt >= ? AND NOT isDeleted AND kind <> ${MessageKind.CIRCLE}
       AND coalesce(subjectOf, textOf) IS NOT NULL ORDER BY changedAt DESC LIMIT ${MOST}`,
    userId,
    since,
  );
  return readMessages(db, rows).map(({id: pmId, subject, text}) => ({pmId, subject, text}));
}

const CHANGES = {
  [NewsType.read]: 'isRead = 1',
  [NewsType.delete]: TAKEN_BACK,
};
const UNCHANGED = {[NewsType.read]: 'NOT isRead', [NewsType.delete]: 'NOT isDeleted'};

/** Changes those of the user's messages that `which` selects, and lets their other phones know. */
function change(
  {db, push, userId}: {db: Database; push: Push; userId: number},
  type: number,
  which: string,
  ...values: (string | number)[]
) {
  const kind = type === NewsType.delete ? NewsType.delete : NewsType.read;
  const changed = db.run(
    `UPDATE message SET ${CHANGES[kind]}, changedAt = ? WHERE toUserId = ? AND ${UNCHANGED[kind]} AND ${which}`,
    Date.now(),
    userId,
    ...values,
  );
  if (changed) push(userId, {pageName: 'newsChanged'});
  return {};
}

/** What the newest messages of a conversation are about, up to the one that the phone knows; or, with an id alone, that one. */
export function placesOf(
  db: Database,
  userId: number,
  {pmId, fromUserId, paipanId, sum = 1}: {pmId: number; paipanId: number; fromUserId?: number; sum?: number},
) {
  const own = 'SELECT about FROM message WHERE toUserId = ? AND paipanId = ? AND NOT isDeleted';
  const rows =
    fromUserId === undefined
      ? db.all<Pick<MessageRow, 'about'>>(`${own} AND id = ?`, userId, paipanId, pmId)
      : db.all<Pick<MessageRow, 'about'>>(
          `${own} AND id <= ? AND fromUserId = ? AND ${TALKS} ORDER BY id DESC LIMIT ?`,
          userId,
          paipanId,
          pmId,
          fromUserId,
          Math.min(Math.max(sum, 1), MOST),
        );
  return rows.map(({about}) => JSON.parse(about) as About);
}

export const news = {
  /** Messages since the one that the phone got last. `unReadSum` counts these alone: the phone adds them to its own. */
  selectNewsList: action(
    {
      startPmId: whole(0),
      /** The `time` of the phone's last answer; 0 on a phone that has no messages yet. */
      since: whole(0),
      appIds: list(whole()),
      awakeningTypes: text(),
      inviteAwakeningType2: text(),
      rewardAwakeningType2: text(),
    },
    ({startPmId, since}, {db, userId}) => {
      const talks = talksSince(db, userId, startPmId);
      const rows = summaries(db, [...talks, ...systemSince(db, userId, startPmId)]);
      const system = rows.slice(talks.length);
      const newest = (subKind: number) => system.find(({awakeningType2}) => awakeningType2 === subKind);
      return {
        time: Date.now(),
        changed: since ? changedSince(db, userId, since) : undefined,
        news: rows.slice(0, talks.length),
        systemPm: newest(SystemKind.PLAIN),
        invitePm: newest(SystemKind.INVITE),
        rewardPm: newest(SystemKind.REWARD),
      };
    },
  ),

  selectSystemNewsList: action(
    {startPmId: whole(0), appIds: list(whole()), awakeningTypes: text()},
    ({startPmId}, {db, userId}) => {
      const rows = db.all<MessageRow>(
        `SELECT * FROM message WHERE toUserId = ? AND ${SYSTEM} AND id > ? AND NOT isDeleted
         ORDER BY id DESC LIMIT ${MOST}`,
        userId,
        startPmId,
      );
      const newsList = itemsOf(db, rows).map(({msgId: pmId, ...item}, index) => ({
        ...item,
        pmId,
        toUserId: userId,
        type: rows[index].isRead ? 0 : 1,
      }));
      return {newsList};
    },
  ),

  readAllUnReadMessage: action(
    {appIds: text(), gids: text(), os: text(), excludeAwakeningType2: text()},
    ({excludeAwakeningType2}, context) => {
      readAllNotices(context.db, context.userId);
      return change(
        context,
        NewsType.read,
        `NOT (${SYSTEM} AND subKind IN (SELECT value FROM json_each(?)))`,
        JSON.stringify(numbers(excludeAwakeningType2)),
      );
    },
  ),

  /** A conversation is read or deleted up to the message that the phone knows: what comes meanwhile stays new. */
  updateNewsListType: action(
    {
      startPmId: whole(),
      appIds: list(whole()),
      fromUserId: whole(0),
      busId: whole(0),
      awakeningType: whole(MessageKind.CHART),
      type: whole(),
    },
    ({startPmId, fromUserId, busId, awakeningType, type}, context) =>
      change(
        context,
        type,
        'fromUserId = ? AND paipanId = ? AND kind = ? AND id <= ?',
        fromUserId,
        busId,
        awakeningType,
        startPmId,
      ),
  ),

  /** The same for the system's messages of some kinds, up to the one that is named; 0 means all, and so do no kinds. */
  updateSystemNewsType: action(
    {awakeningType2s: json(z.array(z.number())), pmId: whole(0), type: whole()},
    ({awakeningType2s: kinds, pmId, type}, context) => {
      const excluded = kinds.filter(kind => kind < 0).map(kind => -kind);
      const wanted = JSON.stringify(excluded.length || kinds.includes(0) ? [] : kinds);
      return change(
        context,
        type,
        `${SYSTEM} AND id <= ? AND subKind NOT IN (SELECT value FROM json_each(?))
         AND (json_array_length(?) = 0 OR subKind IN (SELECT value FROM json_each(?)))`,
        pmId || Number.MAX_SAFE_INTEGER,
        JSON.stringify(excluded),
        wanted,
        wanted,
      );
    },
  ),
};
