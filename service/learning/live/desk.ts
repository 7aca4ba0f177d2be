import {type Kinds, whoIs} from '../../ground/desk/index.ts';
import {addressOf} from '../../ground/files/index.ts';
import type {JobContext} from '../../ground/jobs.ts';
import {notify} from '../../ground/messages/index.ts';
import {publicAddress} from '../../ground/publicAddress.ts';
import {forgetCause} from '../../money/orders/index.ts';
import {forgetOccasion} from '../../people/honesty/index.ts';
import {answerReporters, chargeReported, UPHELD, whoReports} from '../../people/profiles/index.ts';
import {ban, BanStatus} from './bans.ts';
import {hubOf} from './hub.ts';
import {finish, LiveState, type Room, roomOf, tellRoom} from './rooms.ts';
import {removeTitles, restoreTitles} from './removing.ts';
import {banOfRoom, restoreTickets, returnBanned} from './tickets.ts';

/** All reports of one broadcast, or of one line in its chat. */
type Report = {
  /** Whom they are about. */
  userId: number;
  roomId: number;
  recordId: number | null;
  writerId: number | null;
  reasons: string;
  content: string;
  reports: string;
};
type Banned = Room & {removed: string};
type Voice = {id: number; userId: number};

const BAN_AGAIN = {never: '有新的举报时才能再封禁'};

export const liveDesk: Kinds = {
  liveReports: {
    title: '直播举报',
    answers: {
      uphold: {
        does: `属实：封禁直播间，或把写的人请出这场直播；诚信分 ${UPHELD}`,
        adds: '原因，本人会看到',
        undo: ({writerId, roomId}: Report) =>
          writerId ? {never: '写的人可以看下一场直播'} : `liveBans-${roomId} restore`,
      },
      dismiss: {does: '不属实', adds: '说明，举报的人会看到', undo: {never: '有新的举报时再处理'}},
    },
    waiting: `SELECT min(liveReport.id) AS id, min(at) AS since, coalesce(writerId, liveRoom.userId) AS userId, roomId,
        liveReport.recordId, writerId, reasons, content,
        json_group_array(json_object('id', liveReport.id, 'userId', liveReport.userId)) AS reports
      FROM liveReport JOIN liveRoom ON liveRoom.id = roomId
      GROUP BY roomId, liveReport.recordId, writerId, iif(writerId IS NULL, '', content) ORDER BY 1`,
    describe({userId, roomId, writerId, reasons, content, reports}: Report, {db, files}) {
      const voices: Voice[] = JSON.parse(reports);
      const about = writerId
        ? `在直播间 ${roomId} 写的“${content}”`
        : `的直播“${roomOf(db, roomId).title}”：${reasons}；${content}`;
      const pictures = voices
        .flatMap(({id}) => files.usedBy(`liveReport ${id}`))
        .map(file => publicAddress() + addressOf(file));
      return [`${whoReports(db, voices, userId)}${about}`, ...pictures];
    },
    settle(report: Report, answer, note, context) {
      const {db, files} = context;
      const isUpheld = answer === 'uphold';
      if (isUpheld) uphold(context, report, note);
      const voices: Voice[] = JSON.parse(report.reports);
      for (const {id} of voices) {
        files.release(`liveReport ${id}`);
        db.run('DELETE FROM liveReport WHERE id = ?', id);
      }
      answerReporters(context, voices, {isUpheld, note});
    },
  },

  liveBans: {
    title: '封禁的直播间',
    done: `SELECT liveRoom.*, taken ->> '$[0].rows[0].title' AS removed
      FROM liveRoom LEFT JOIN withheld ON name = 'live ' || liveRoom.userId
      WHERE state = ${LiveState.BANNED} ORDER BY liveRoom.id DESC`,
    answers: {
      lift: {does: '解除封禁；标题和封面不恢复，主播开播时重新填写', undo: BAN_AGAIN},
      restore: {
        does: '封错了：解除封禁，标题和封面恢复，退还诚信分，主播重新得到那些场次的票款，由平台承担',
        undo: BAN_AGAIN,
      },
    },
    describe: ({userId, removed}: Banned, {db}) => `${whoIs(db, userId)}的直播间“${removed}”`,
    settle(room: Room, answer, _note, context) {
      const {db} = context;
      if (answer === 'restore') {
        restoreTickets(db, banOfRoom(room.id));
        forgiveBan(context, room);
        restoreTitles(db, room);
      } else forgetCause(db, banOfRoom(room.id));
      db.update('liveRoom', room.id, {state: LiveState.IDLE});
      notify(context, {
        to: room.userId,
        subject: '直播间已解封',
        text: '您可以重新开播了。',
        target: {page: 'liveHome'},
      });
    },
  },
};

/** Reports of a line in the chat end with its words, those of a room with nothing. */
function forgiveBan(context: JobContext, {userId, bannedAt}: Room) {
  const sql = "SELECT key FROM honesty WHERE userId = ? AND key GLOB 'live * ' AND at >= ?";
  for (const {key} of context.db.all<{key: string}>(sql, userId, bannedAt)) forgetOccasion(context, key, userId);
}

function uphold(context: JobContext, {userId, roomId, recordId, writerId, reasons, content}: Report, note: string) {
  const {db, push} = context;
  const room = roomOf(db, roomId);
  if (!writerId && room.state !== LiveState.BANNED) db.update('liveRoom', roomId, {bannedAt: Date.now()});
  // What is reported again later costs its writer nothing more.
  const key = `live ${recordId ?? `room ${roomId}`} ${writerId ? content : ''}`;
  chargeReported(db, key, userId, note || reasons || '违反社区规则');
  if (!writerId) {
    banRoom(context, room, note || '直播内容涉嫌违反平台规定');
    // It may end another broadcast than the one that was reported.
    for (const id of new Set([recordId, room.recordId])) if (id) returnBanned(context, id, banOfRoom(roomId));
    return;
  }
  // Phones that were away for a moment ask for the lines that they have missed.
  const lines = db.all<{id: number}>(
    'DELETE FROM liveBarrage WHERE recordId = ? AND userId = ? AND content = ? RETURNING id',
    recordId,
    writerId,
    content,
  );
  tellRoom(push, roomId, {kind: 'removed', ids: lines.map(({id}) => String(id))});
  if (!recordId || recordId !== room.recordId) return;
  const words = note || '当前行为涉嫌违反平台规定';
  ban(context, {recordId, roomId, userId, status: BanStatus.KICK, reason: words, until: null});
  push(userId, {pageName: 'live', roomId, kind: 'kickout', custom_kickout_message: words});
  hubOf(db).empty(roomId, userId);
}

function banRoom(context: JobContext, {id, userId}: Room, words: string) {
  const {db, push} = context;
  finish(context, id, LiveState.BANNED);
  removeTitles(db, {id, userId});
  tellRoom(push, id, {kind: 'kickout', custom_kickout_message: words});
  hubOf(db).empty(id);
  notify(context, {to: userId, subject: '直播间已封禁', text: words});
}
