import {action, refuse, text, whole} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import type {Decisions} from '../../ground/desk.ts';
import {HOUR} from '../../ground/limits.ts';
import {readableChart} from '../../charts/paipan/index.ts';
import {notify} from '../../ground/messages/index.ts';
import {userOf} from '../../ground/account/index.ts';
import {noteHonesty} from '../honesty/index.ts';

/** An upheld report costs the reported person so many honesty points. */
const UPHELD = -10;
const OFTEN = {most: 20, span: HOUR};

const REMARK = 'SELECT userId, content FROM remark WHERE id = ? AND chartId = ?';
const SUB_REMARK = `SELECT subRemark.userId, subRemark.content FROM subRemark JOIN remark ON remark.id = remarkId
  WHERE subRemark.id = ? AND chartId = ?`;

/**
 * Tables of the words below a chart, by the number that the app gives to their kind: below readings, and below masters' answers.
 */
const WRITTEN: Record<number, string> = {
  // A reading has no writer, but the desk hears what is wrong with it.
  1: 'SELECT NULL AS userId, content FROM reading WHERE id = ? AND chartId = ?',
  2: REMARK,
  3: SUB_REMARK,
  4: 'SELECT userId, content FROM answer WHERE id = ? AND chartId = ?',
  5: REMARK,
  6: SUB_REMARK,
};

/** A topic of the circle, and what is said below it. */
const CIRCLE = new Set([10, 11]);

type Report = {paipanId: number; replyId: number; replyType: number; content: string; reportedId: number};

/** Looks up who has written it and what it says, wherever that can be done: a reporter could name anybody. */
function foundOut(db: Database, {paipanId, replyId, replyType, content, reportedId}: Report, userId: number) {
  if (CIRCLE.has(replyType) && replyId) {
    const post = db.get<{userId: number; text: string}>('SELECT userId, text FROM forumPost WHERE id = ?', replyId);
    return post ? {reportedId: post.userId, content: post.text} : refuse('要举报的内容已经不在了');
  }
  const sql = WRITTEN[replyType];
  if (!sql || !replyId) {
    // Somebody as a person. The desk looks first at words that stand elsewhere, such as in the circle.
    const isPerson = !replyId && !paipanId && userOf(db, reportedId) !== undefined;
    return {reportedId: isPerson ? reportedId : undefined, content};
  }
  readableChart(db, paipanId, userId);
  const written = db.get<{userId: number | null; content: string}>(sql, replyId, paipanId);
  if (!written) refuse('要举报的内容已经不在了');
  return {reportedId: written.userId ?? undefined, content: written.content};
}

export const accusationDovaroZevAction = {
  /** Reports a published chart. */
  putAccusation: action(
    {accusationType: text(200), accusationCause: text(300), paipanId: whole()},
    ({accusationType: reasons, accusationCause: cause, paipanId}, {db, userId}) => {
      const chart = readableChart(db, paipanId, userId);
      if (chart.userId === userId) refuse('这是您自己的盘');
      const about = {reportedId: chart.userId, paipanId, replyId: 0, replyType: 0, content: chart.desc};
      db.insert('accusation', {userId, ...about, reasons, cause, at: Date.now()});
      return {data: 1};
    },
    OFTEN,
  ),

  /** Reports a person, or something that somebody has written. */
  putReport: action(
    {
      accusationType: text(200),
      accusationCause: text(300),
      content: text(2000),
      paipanId: whole(0),
      replyId: whole(0),
      replyType: whole(0),
      beReportedId: whole(0),
    },
    ({accusationType: reasons, accusationCause: cause, content, beReportedId, ...place}, {db, userId}) => {
      const found = foundOut(db, {...place, content, reportedId: beReportedId}, userId);
      if (found.reportedId === userId) refuse('这是您自己');
      db.insert('accusation', {userId, ...place, ...found, reasons, cause, at: Date.now()});
      return {data: 1};
    },
    OFTEN,
  ),
};

type Row = Report & {id: number; userId: number; reasons: string; cause: string; at: number; reportedId: number | null};

/** The words by which the desk finds it. */
function placeOf({replyType, replyId, paipanId}: Report) {
  if (CIRCLE.has(replyType)) return `易圈内容 ${replyId}`;
  return paipanId ? `盘 ${paipanId}` : '用户';
}

export const accusationDesk: Decisions = {
  accusations: {
    title: '举报',
    answers: {uphold: `属实，对方诚信分 ${UPHELD}`, dismiss: '不属实'},
    waiting: ({db}) =>
      db.all<Row>('SELECT * FROM accusation WHERE answer IS NULL ORDER BY id').map(row => {
        const name = (id: number | null) => (id ? `${userOf(db, id)?.nickName}（${id}）` : '未确认的用户');
        const why = [row.reasons, row.cause].filter(Boolean).join('；') || '没有写原因';
        return {
          id: row.id,
          since: row.at,
          text: `${name(row.userId)}举报${name(row.reportedId)}，${placeOf(row)}：“${row.content}”。${why}`,
        };
      }),
    settle(id, answer, note, context) {
      const {db} = context;
      const row = db.get<Row>('SELECT * FROM accusation WHERE id = ? AND answer IS NULL', Number(id));
      if (!row) refuse('这条举报已经处理过了');
      db.update('accusation', row.id, {answer: note ? `${answer} ${note}` : answer});
      const isUpheld = answer === 'uphold';
      // Several reports of one thing cost its writer once.
      const key = `reported ${row.reportedId} ${row.paipanId} ${row.replyType} ${row.replyId || row.content}`;
      if (isUpheld && row.reportedId)
        noteHonesty(db, {
          key,
          userId: row.reportedId,
          points: UPHELD,
          reason: `被举报属实：${row.reasons || '违反社区规则'}`,
        });
      notify(context, {
        to: row.userId,
        subject: '举报已处理',
        text: isUpheld ? '经核实情况属实，谢谢您。' : note || '经核实没有违反社区规则。',
      });
    },
  },
};
