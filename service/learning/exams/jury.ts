import type {Teller} from '../../ground/action.ts';
import {notify} from '../../ground/messages/index.ts';
import {LEAST_JUROR} from '../../people/levels/index.ts';
import {paperOf} from './papers.ts';
import type {Sheet} from './Sheet.ts';

const JURORS = 3;

/** Papers for the higher levels are read by masters who are there already. The operator decides with their words at hand. */
export function appointJury(context: Teller, {id, userId, examId}: Sheet) {
  const {level = 0, examType} = paperOf(examId)!;
  if (level < LEAST_JUROR) return;
  const masters = context.db.all<{userId: number}>(
    `SELECT userId FROM standing WHERE masterLevel >= ? AND isNewEnterState = 1 AND userId <> ?
     ORDER BY random() LIMIT ${JURORS}`,
    level,
    userId,
  );
  for (const {userId: juror} of masters) {
    context.db.insert('examJury', {sheetId: id, userId: juror});
    notify(context, {
      to: juror,
      subject: '请您担任评委',
      text: `有一份${examType}的试卷等您评阅。`,
      target: {page: 'examResultsPage', data: {userExamPaperId: id}},
    });
  }
}
