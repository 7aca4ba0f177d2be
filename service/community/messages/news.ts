import {z} from 'zod';
import {action, json, list, text, whole} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import {userOf} from '../../people/account/index.ts';
import {itemOf, MessageKind, type MessageRow, SystemKind} from './notify.ts';

/** What a phone does with messages. */
const NewsType = {read: 1, delete: 2} as const;

const MOST = 200;
const numbers = (written: string) => written.split(',').filter(Boolean).map(Number);

/** The one conversation that messages of one person about one chart make. */
type Talk = {userId: number; fromUserId: number; busId: number; kind: number};
const TALK = 'toUserId = ? AND fromUserId = ? AND paipanId = ? AND kind = ?';
const valuesOf = ({userId, fromUserId, busId, kind}: Talk) => [userId, fromUserId, busId, kind] as const;

/** The newest message of some, as a phone lists them, with how many of them are unread. */
function summary(db: Database, row: MessageRow, unReadSum: number) {
  const {releaseMode} = JSON.parse(row.about) as {releaseMode?: number};
  return {
    pmId: row.id,
    toUserId: row.toUserId,
    fromUserId: row.fromUserId,
    appId: row.appId,
    awakeningType: row.kind,
    awakeningType2: row.subKind,
    subject: row.subject,
    content: row.text,
    avatar: (row.fromUserId && userOf(db, row.fromUserId)?.avatar) || '',
    lastNewsTimeLong: row.at,
    busId: row.paipanId,
    unReadSum,
    extendJson: releaseMode === undefined ? {} : {releaseMode},
  };
}

function talksSince(db: Database, userId: number, startPmId: number) {
  const talks = db.all<{id: number; unread: number}>(
    `SELECT max(id) AS id, sum(NOT isRead) AS unread FROM message
     WHERE toUserId = ? AND id > ? AND kind NOT IN (${MessageKind.SYSTEM}, ${MessageKind.CIRCLE}) AND NOT isDeleted
     GROUP BY fromUserId, paipanId, kind ORDER BY id DESC LIMIT ${MOST}`,
    userId,
    startPmId,
  );
  return talks.map(({id, unread}) => summary(db, messageOf(db, id), unread));
}

function systemSince(db: Database, userId: number, startPmId: number, subKind: number) {
  const newest = db.get<{id: number | null; unread: number}>(
    `SELECT max(id) AS id, sum(NOT isRead) AS unread FROM message
     WHERE toUserId = ? AND id > ? AND kind = ${MessageKind.SYSTEM} AND subKind = ? AND NOT isDeleted`,
    userId,
    startPmId,
    subKind,
  );
  return newest?.id ? summary(db, messageOf(db, newest.id), newest.unread) : undefined;
}

const messageOf = (db: Database, id: number) => db.get<MessageRow>('SELECT * FROM message WHERE id = ?', id)!;

export const news = {
  /** What has come since the message that the phone got last. `unReadSum` counts these alone: the phone adds them to its own. */
  selectNewsList: action(
    {
      startPmId: whole(0),
      appIds: list(whole()),
      awakeningTypes: text(),
      inviteAwakeningType2: text(),
      rewardAwakeningType2: text(),
    },
    ({startPmId}, {db, userId}) => ({
      news: talksSince(db, userId, startPmId),
      systemPm: systemSince(db, userId, startPmId, SystemKind.PLAIN),
      invitePm: systemSince(db, userId, startPmId, SystemKind.INVITE),
      rewardPm: systemSince(db, userId, startPmId, SystemKind.REWARD),
    }),
  ),

  selectSystemNewsList: action(
    {startPmId: whole(0), appIds: list(whole()), awakeningTypes: text()},
    ({startPmId}, {db, userId}) => ({
      newsList: db
        .all<MessageRow>(
          `SELECT * FROM message WHERE toUserId = ? AND kind = ${MessageKind.SYSTEM} AND id > ? AND NOT isDeleted
           ORDER BY id DESC LIMIT ${MOST}`,
          userId,
          startPmId,
        )
        .map(row => {
          const {msgId: pmId, ...item} = itemOf(db, row);
          return {...item, pmId, toUserId: userId, type: row.isRead ? 0 : 1};
        }),
    }),
  ),

  readAllUnReadMessage: action(
    {appIds: text(), gids: text(), os: text(), excludeAwakeningType2: text()},
    ({excludeAwakeningType2}, {db, userId}) => {
      const kept = numbers(excludeAwakeningType2);
      db.run(
        `UPDATE message SET isRead = 1 WHERE toUserId = ? AND NOT isRead
         AND NOT (kind = ${MessageKind.SYSTEM} AND subKind IN (SELECT value FROM json_each(?)))`,
        userId,
        JSON.stringify(kept),
      );
      return {};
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
    ({startPmId, fromUserId, busId, awakeningType: kind, type}, {db, userId}) => {
      const change = type === NewsType.delete ? 'isDeleted = 1, isRead = 1' : 'isRead = 1';
      const talk = valuesOf({userId, fromUserId, busId, kind});
      db.run(`UPDATE message SET ${change} WHERE ${TALK} AND id <= ?`, ...talk, startPmId);
      return {};
    },
  ),

  /** The same for system messages: one of them, or with the id 0 all of some kinds; no kinds are all. */
  updateSystemNewsType: action(
    {awakeningType2s: json(z.array(z.number())), pmId: whole(0), type: whole()},
    ({awakeningType2s: kinds, pmId, type}, {db, userId}) => {
      const change = type === NewsType.delete ? 'isDeleted = 1, isRead = 1' : 'isRead = 1';
      const excluded = kinds.filter(kind => kind < 0).map(kind => -kind);
      const wanted = excluded.length || kinds.includes(0) ? [] : kinds;
      db.run(
        `UPDATE message SET ${change} WHERE toUserId = ? AND kind = ${MessageKind.SYSTEM} AND (? = 0 OR id = ?)
         AND (json_array_length(?) = 0 OR subKind IN (SELECT value FROM json_each(?)))
         AND subKind NOT IN (SELECT value FROM json_each(?))`,
        userId,
        pmId,
        pmId,
        JSON.stringify(wanted),
        JSON.stringify(wanted),
        JSON.stringify(excluded),
      );
      return {};
    },
  ),
};
