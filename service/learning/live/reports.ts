import {action, refuse, text, whole} from '../../ground/action.ts';
import {heed} from '../../ground/desk/index.ts';
import {HOUR} from '../../ground/limits.ts';
import {roomOf} from './rooms.ts';

const LINE = 'liveMessage';

export const accusationApp = {
  /** Reports a broadcast, or a line of its chat. The line's writer is looked up, because a reporter could name anybody. */
  putAccusation: action(
    {
      content: text(1000),
      reportedId: whole(0),
      beReportedId: whole(0),
      paipanId: whole(),
      replyId: whole(0),
      replyType: whole(0),
      type: text(200),
      inputAccusationCause: text(300),
    },
    ({paipanId: roomId, type, content, beReportedId, inputAccusationCause: cause}, context) => {
      const {db, files, userId} = context;
      const room = roomOf(db, roomId);
      const report = {userId, roomId, recordId: room.recordId, at: Date.now()};
      if (type === LINE) {
        const line = db.get(
          'SELECT 1 FROM liveBarrage WHERE recordId = ? AND userId = ? AND content = ?',
          room.recordId,
          beReportedId,
          content,
        );
        if (!line) refuse('要举报的内容已经不在了');
        if (beReportedId === userId) refuse('这是您自己');
        db.insert('liveReport', {...report, writerId: beReportedId, reasons: '', content});
        const sql = 'SELECT min(id) AS thing FROM liveReport WHERE recordId IS ? AND writerId = ? AND content = ?';
        const same = db.get<{thing: number}>(sql, room.recordId, beReportedId, content)!;
        heed(context, {kind: 'liveReports', ...same, words: content, userId: beReportedId});
        return {data: 1};
      }
      if (room.userId === userId) refuse('这是您自己的直播间');
      if (!type) refuse('请选取至少一个举报类型！');
      if (!cause.trim()) refuse('请填写举报信息');
      const id = db.insert('liveReport', {...report, reasons: type, content: cause});
      files.use(userId, content, `liveReport ${id}`);
      const sql = 'SELECT min(id) AS thing FROM liveReport WHERE roomId = ? AND recordId IS ? AND writerId IS NULL';
      const same = db.get<{thing: number}>(sql, roomId, room.recordId)!;
      heed(context, {kind: 'liveReports', ...same, words: cause, userId, aboutId: room.userId});
      return {data: 1};
    },
    {most: 20, span: HOUR},
  ),
};
