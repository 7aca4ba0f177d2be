import {refuse} from '../../ground/action.ts';
import type {Decisions} from '../../ground/desk.ts';
import {notify} from '../../ground/messages/index.ts';
import {userOf} from '../../ground/account/index.ts';
import {noteHonesty} from '../../people/honesty/index.ts';
import {ban, BanStatus} from './bans.ts';
import {hubOf} from './hub.ts';
import {finish, LiveState, personIn, type Room, roomOf, tellRoom} from './rooms.ts';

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

export const liveDesk: Decisions = {
  liveReports: {
    title: '直播举报',
    answers: {uphold: `属实：封禁直播间，或把写的人请出这场直播；诚信分 ${UPHELD}`, dismiss: '不属实'},
    waiting: ({db, files}) =>
      db
        .all<Report>('SELECT * FROM liveReport ORDER BY id')
        .map(({id, at, roomId, writerId, userId, reasons, content}) => {
          const name = (who: number) => `${userOf(db, who)?.nickName}（${who}）`;
          const room = roomOf(db, roomId);
          const about = writerId
            ? `${name(writerId)}在直播间 ${roomId} 写的“${content}”`
            : `${name(room.userId)}的直播“${room.title}”：${reasons}；${content}`;
          const pictures = files.usedBy(`liveReport ${id}`).map(file => `\n    ${files.pathOf(file)}`);
          return {id, since: at, text: `${name(userId)}举报${about}${pictures.join('')}`};
        }),
    settle(id, answer, note, context) {
      const {db, push, files} = context;
      const report = db.get<Report>('SELECT * FROM liveReport WHERE id = ?', Number(id));
      if (!report) refuse('这条举报已经处理过了');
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
    answers: {lift: '解除封禁'},
    waiting: ({db}) =>
      db
        .all<Room>('SELECT * FROM liveRoom WHERE state = ? ORDER BY id', LiveState.BANNED)
        .map(({id, userId, title}) => ({id, text: `${personIn(db, userId).nickName}（${userId}）的直播间“${title}”`})),
    settle(id, _answer, _note, context) {
      const {db} = context;
      const room = roomOf(db, Number(id));
      if (room.state !== LiveState.BANNED) refuse('这个直播间没有被封禁');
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

function banRoom(context: Parameters<Decisions[string]['settle']>[3], {id, userId}: Room, words: string) {
  const {db, push} = context;
  finish(context, id, LiveState.BANNED);
  tellRoom(push, id, {kind: 'kickout', custom_kickout_message: words});
  hubOf(db).empty(id);
  notify(context, {to: userId, subject: '直播间已封禁', text: words});
}
