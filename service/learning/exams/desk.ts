import {refuse} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import type {Decisions} from '../../ground/desk.ts';
import {notify} from '../../ground/messages/index.ts';
import {userOf} from '../../ground/account/index.ts';
import {paperOf} from './papers.ts';
import {answersOf, ExamState, markWritten, questionsOf, sheetOf} from './sheets.ts';
import type {Sheet} from './Sheet.ts';

/** At or below so many honesty points the desk proposes that somebody sits the paper on conduct again. */
const LOW = 60;

function juryOf(db: Database, sheetId: number) {
  const sql = 'SELECT userId, comment, totalScore FROM examJury WHERE sheetId = ? AND totalScore IS NOT NULL';
  return db
    .all<{userId: number; comment: string; totalScore: number}>(sql, sheetId)
    .map(({userId, comment, totalScore}) => `\n    评委${userOf(db, userId)?.nickName} ${totalScore} 分：${comment}`)
    .join('');
}

export const examDesk: Decisions = {
  exams: {
    title: '考核中的简答题',
    answers: {mark: '后面写分数和评语，例如：16 用神取对了，应期没有说明'},
    waiting: ({db}) =>
      db
        .all<Sheet>('SELECT * FROM examSheet WHERE state = ? ORDER BY handedInAt', ExamState.IN_REVIEW)
        .flatMap(sheet => {
          const answers = answersOf(sheet);
          return questionsOf(sheet).flatMap(({score, content, worth, guide}, place) => {
            if (score !== undefined) return [];
            const about = `${paperOf(sheet.examId)!.examType}，满分 ${worth}：${content}`;
            const text = `${about}\n    要点：${guide}\n    回答：${answers[place]}${juryOf(db, sheet.id)}`;
            return {id: `${sheet.id}.${place + 1}`, since: sheet.handedInAt!, text};
          });
        }),
    settle(id, _, note, context) {
      const [sheetId, number] = id.split('.').map(Number);
      const sheet = sheetOf(context.db, sheetId);
      const asked = sheet?.state === ExamState.IN_REVIEW ? questionsOf(sheet)[number - 1] : undefined;
      if (!sheet || !asked || asked.score !== undefined) refuse('这道题已经评过了');
      const [, score, comment] = note.match(/^(\d+)\s+(\S[\s\S]*)$/) ?? refuse('先写分数，空一格，再写评语');
      if (Number(score) > asked.worth) refuse(`最多 ${asked.worth} 分`);
      markWritten(context, sheet, number - 1, Number(score), comment);
    },
  },

  conduct: {
    title: '诚信分偏低的大师',
    answers: {again: '暂停回答，直到重新通过礼仪考核；后面写原因'},
    waiting: ({db}) =>
      db
        .all<{userId: number; honestPoint: number}>(
          'SELECT userId, honestPoint FROM standing WHERE isNewEnterState = 1 AND honestPoint <= ? ORDER BY honestPoint',
          LOW,
        )
        .map(({userId, honestPoint}) => ({id: userId, text: `${userOf(db, userId)?.nickName}，诚信分 ${honestPoint}`})),
    settle(id, _, note, context) {
      const sql = 'UPDATE standing SET isNewEnterState = 3 WHERE userId = ? AND isNewEnterState = 1';
      if (!context.db.run(sql, Number(id))) refuse('没有这位大师');
      notify(context, {
        to: Number(id),
        subject: '请重新参加礼仪考核',
        text: note || '通过之后，就能继续回答占问。',
        target: {page: 'startExamPage'},
      });
    },
  },
};
