import {refuse} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import {type Kinds, whoIs} from '../../ground/desk/index.ts';
import {notify} from '../../ground/messages/index.ts';
import {userOf} from '../../ground/account/index.ts';
import {paperOf} from './papers.ts';
import {answersOf, ExamState, markWritten, questionsOf, sheetOf} from './sheets.ts';

/** At or below so many honesty points the desk proposes that somebody sits the paper on conduct again. */
const LOW = 60;

function juryOf(db: Database, sheetId: number) {
  const sql = 'SELECT userId, comment, totalScore FROM examJury WHERE sheetId = ? AND totalScore IS NOT NULL';
  return db
    .all<{userId: number; comment: string; totalScore: number}>(sql, sheetId)
    .map(({userId, comment, totalScore}) => `评委${userOf(db, userId)?.nickName} ${totalScore} 分：${comment}`);
}

/** So many papers can be marked again. */
const LATEST = 500;

/** An answer that somebody has to mark. */
type Written = {sheetId: number; place: number};

type Master = {userId: number; honestPoint: number};

export const examDesk: Kinds = {
  exams: {
    title: '考核中的简答题',
    waiting: `SELECT examSheet.id || '-' || (each.key + 1) AS id, examSheet.id AS sheetId, each.key AS place, userId,
        handedInAt AS since
      FROM examSheet, json_each(questions) AS each
      WHERE state = ${ExamState.IN_REVIEW} AND each.value ->> 'score' IS NULL ORDER BY handedInAt, examSheet.id, each.key`,
    // The latest papers: nobody looks for a slip in others.
    done: `SELECT examSheet.id || '-' || (each.key + 1) AS id, examSheet.id AS sheetId, each.key AS place, userId,
        handedInAt AS since
      FROM examSheet, json_each(questions) AS each
      WHERE examSheet.id > (SELECT max(id) FROM examSheet) - ${LATEST} AND each.value ->> 'comment' IS NOT NULL
      ORDER BY examSheet.id DESC, each.key`,
    answers: {
      mark: {
        does: '打分并写评语，考生会看到；再打一次就是改分，总分和等级会重新算',
        note: '16 用神取对了，应期没有说明',
        when: () => true,
        undo: {never: '再打一次就是改分'},
      },
    },
    describe({sheetId, place}: Written, {db}) {
      const sheet = sheetOf(db, sheetId)!;
      const {content, worth, guide, score, comment} = questionsOf(sheet)[place];
      return [
        `${paperOf(sheet.examId)!.examType}，满分 ${worth}：${content}`,
        `要点：${guide}`,
        `回答：${answersOf(sheet)[place]}`,
        ...(comment ? [`已评 ${score} 分：${comment}`] : []),
        ...juryOf(db, sheetId),
      ];
    },
    settle({sheetId, place}: Written, _, note, context) {
      const sheet = sheetOf(context.db, sheetId)!;
      const [, score, comment] = note.match(/^(\d+)\s+(\S[\s\S]*)$/) ?? refuse('先写分数，空一格，再写评语');
      const {worth} = questionsOf(sheet)[place];
      if (Number(score) > worth) refuse(`最多 ${worth} 分`);
      markWritten(context, sheet, place, Number(score), comment);
    },
  },

  conduct: {
    title: '诚信分偏低的大师',
    waiting: `SELECT userId AS id, userId, honestPoint, NULL AS since FROM standing
      WHERE isNewEnterState = 1 AND honestPoint <= ${LOW} ORDER BY honestPoint`,
    done: `SELECT userId AS id, userId, honestPoint FROM standing WHERE isNewEnterState = 3 ORDER BY userId DESC`,
    answers: {
      again: {does: '暂停回答，直到重新通过礼仪考核', adds: '原因，本人会看到', undo: 'lift'},
      lift: {
        does: '不用重考，马上恢复回答',
        adds: '原因，本人会看到',
        when: ({isWaiting}) => !isWaiting,
        undo: {never: '诚信分仍然偏低的大师会再列在这里'},
      },
    },
    describe: ({userId, honestPoint}: Master, {db}) => `${whoIs(db, userId)}，诚信分 ${honestPoint}`,
    settle({userId}: Master, answer, note, context) {
      const isLifted = answer === 'lift';
      context.db.run('UPDATE standing SET isNewEnterState = ? WHERE userId = ?', isLifted ? 1 : 3, userId);
      if (isLifted)
        return notify(context, {to: userId, subject: '不用重新考核了', text: note || '现在就能继续回答占问。'});
      notify(context, {
        to: userId,
        subject: '请重新参加礼仪考核',
        text: note || '通过之后，就能继续回答占问。',
        target: {page: 'startExamPage'},
      });
    },
  },
};
