import {type Kinds, whoIs} from '../../ground/desk/index.ts';
import type {JobContext} from '../../ground/jobs.ts';
import {notify} from '../../ground/messages/index.ts';
import {noteHonesty} from '../../people/honesty/index.ts';
import {ban, BanStatus} from './bans.ts';
import {hubOf} from './hub.ts';
import {finish, LiveState, type Room, roomOf, tellRoom} from './rooms.ts';

/** An upheld report costs the reported person so many honesty points. */
const UPHELD = -10;

type Report = {
  id: number;
  userId: number;
  roomId: number;
  recordId: number | null;
  writerId: number | null;
  reasons: string;
  content: string;
  at: number;
};

export const liveDesk: Kinds = {
  liveReports: {
    title: '直播举报',
    answers: {uphold: `属实：封禁直播间，或把写的人请出这场直播；诚信分 ${UPHELD}`, dismiss: '不属实'},
    waiting: 'SELECT *, at AS since FROM liveReport ORDER BY id',
    describe({id, roomId, writerId, userId, reasons, content}: Report, {db, files}) {
      const room = roomOf(db, roomId);
      const about = writerId
        ? `${whoIs(db, writerId)}在直播间 ${roomId} 写的“${content}”`
        : `${whoIs(db, room.userId)}的直播“${room.title}”：${reasons}；${content}`;
      const pictures = files.usedBy(`liveReport ${id}`).map(file => files.pathOf(file));
      return [`${whoIs(db, userId)}举报${about}`, ...pictures];
    },
    settle(report: Report, answer, note, context) {
      const {db, push, files} = context;
      const {id} = report;
      const {roomId, recordId, writerId} = report;
      const room = roomOf(db, roomId);
      const reason = note || report.reasons || '违反社区规则';
      if (answer === 'uphold') {
        const userId = writerId ?? room.userId;
        // Several reports of one thing cost its writer once.
        const key = `live ${recordId ?? `room ${roomId}`} ${writerId ? report.content : ''}`;
        noteHonesty(db, {key, userId, points: UPHELD, reason: `被举报属实：${reason}`});
        if (!writerId) banRoom(context, room, note || '直播内容涉嫌违反平台规定');
        else if (recordId && recordId === room.recordId) {
          const words = note || '当前行为涉嫌违反平台规定';
          ban(context, {recordId, roomId, userId, status: BanStatus.KICK, reason: words, until: null});
          push(userId, {pageName: 'live', roomId, kind: 'kickout', custom_kickout_message: words});
          hubOf(db).empty(roomId, userId);
        }
      }
      files.release(`liveReport ${id}`);
      db.run('DELETE FROM liveReport WHERE id = ?', report.id);
      notify(context, {
        to: report.userId,
        subject: '举报已处理',
        text: answer === 'uphold' ? '经核实情况属实，谢谢您。' : note || '经核实没有违反社区规则。',
      });
    },
  },

  liveBans: {
    title: '封禁的直播间',
    done: `SELECT * FROM liveRoom WHERE state = ${LiveState.BANNED} ORDER BY id DESC`,
    changes: {lift: '解除封禁'},
    describe: ({userId, title}: Room, {db}) => `${whoIs(db, userId)}的直播间“${title}”`,
    settle(room: Room, _answer, _note, context) {
      const {db} = context;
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

function banRoom(context: JobContext, {id, userId}: Room, words: string) {
  const {db, push} = context;
  finish(context, id, LiveState.BANNED);
  tellRoom(push, id, {kind: 'kickout', custom_kickout_message: words});
  hubOf(db).empty(id);
  notify(context, {to: userId, subject: '直播间已封禁', text: words});
}
