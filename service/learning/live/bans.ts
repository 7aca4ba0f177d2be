import {action, refuse, type Teller, text, whole} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import {DAY} from '../../ground/limits.ts';
import type {LiveBan} from './news.ts';
import {mayWriteTo} from '../../people/relations/index.ts';
import {hasCome, type Room, roomOf} from './rooms.ts';

export const BanStatus = {BAN_POST: 0, KICK: 1} as const;

/** Whether somebody may not write, or not even watch. Once its time has run out there is none. */
export const banOf = (db: Database, recordId: number | null, userId: number): LiveBan | null =>
  db.get<LiveBan>(
    `SELECT status, reason, until - ?1 AS lasts FROM liveBan
     WHERE recordId = ?2 AND userId = ?3 AND (until IS NULL OR until > ?1)`,
    Date.now(),
    recordId,
    userId,
  ) ?? null;

/** Why somebody may not write in a room: they are banned there, or the anchor has blocked them everywhere. */
export const silenceOf = (db: Database, {recordId, userId: anchor}: Room, userId: number): LiveBan | null =>
  banOf(db, recordId, userId) ??
  (mayWriteTo(db, userId, anchor)
    ? null
    : {status: BanStatus.BAN_POST, reason: '主播已将您拉黑，无法发言', lasts: null});

type Ban = {recordId: number; roomId: number; userId: number; status: number; reason: string; until: number | null};

/** All devices of the user hear of it. */
export function ban({db, push}: Teller, {roomId, ...row}: Ban) {
  db.run(
    'INSERT OR REPLACE INTO liveBan (recordId, userId, status, reason, until) VALUES (?, ?, ?, ?, ?)',
    row.recordId,
    row.userId,
    row.status,
    row.reason,
    row.until,
  );
  const liveBan = banOf(db, row.recordId, row.userId);
  push(row.userId, {pageName: 'live', roomId, kind: 'command', command: {type: 1, liveBan}});
}

const LONGEST = DAY;

export const liveBan = {
  /** The caller's own ban; the broadcaster may ask for anybody's. */
  getLiveBan: action({userId: whole(0), recordId: whole(0), roomId: whole(0)}, (asked, {db, userId}) => {
    const record = db.get<{id: number; userId: number}>(
      asked.recordId
        ? 'SELECT id, userId FROM liveRecord WHERE id = ?'
        : 'SELECT recordId AS id, userId FROM liveRoom WHERE id = ? AND recordId IS NOT NULL',
      asked.recordId || asked.roomId,
    );
    const whom = record?.userId === userId && asked.userId ? asked.userId : userId;
    return {data: record ? banOf(db, record.id, whom) : null};
  }),

  /** Without a duration until the broadcast ends, with 0 no longer. */
  banPost: action(
    {roomId: whole(), userId: whole(), adminId: whole(0), reason: text(100), duration: whole(-1)},
    ({roomId, userId: bannedId, reason, duration}, context) => {
      const {db, push, userId} = context;
      const room = roomOf(db, roomId);
      if (room.userId !== userId) refuse('只有主播可以禁言');
      if (bannedId === userId) refuse('不能禁言自己');
      const {recordId} = room;
      if (!recordId) return refuse('直播已结束');
      if (!hasCome(db, recordId, bannedId)) refuse('这位用户不在直播间');
      const earlier = banOf(db, recordId, bannedId);
      if (earlier?.status === BanStatus.KICK) refuse('这位用户已被平台请出直播间');
      if (duration === 0) {
        db.run('DELETE FROM liveBan WHERE recordId = ? AND userId = ?', recordId, bannedId);
        push(bannedId, {pageName: 'live', roomId, kind: 'command', command: {type: 1, liveBan: null}});
        return {isSucc: 1};
      }
      const until = duration > 0 ? Date.now() + Math.min(duration, LONGEST) : null;
      const status = BanStatus.BAN_POST;
      ban(context, {recordId, roomId, userId: bannedId, status, reason: reason || '您已被禁言', until});
      return {isSucc: 1};
    },
  ),
};
