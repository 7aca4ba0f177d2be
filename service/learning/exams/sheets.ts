import type {Teller} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import {notify} from '../../ground/messages/index.ts';
import {refundOrder} from '../../money/orders/index.ts';
import {demote, promote} from '../../people/levels/index.ts';
import {appointJury} from './jury.ts';
import {type Asked, CONDUCT, countOf, FULL, type Paper, paperOf, scoreOf} from './papers.ts';
import {QuestionType} from './questions/question.ts';
import type {Sheet} from './Sheet.ts';

/** The state of a sheet, by the numbers of the wire. */
export const ExamState = {FAILED: 1, PASSED: 2, OPEN: 3, IN_REVIEW: 6} as const;

/** A late answer may have been on its way. */
export const GRACE = 10_000;

/**
 * Until when the service takes what a phone without a network has kept. When it was given, only the phone can say: somebody who
 * tampers with theirs gains a quarter more time, and never more.
 */
export const openUntil = ({startedAt, deadline}: Pick<Sheet, 'startedAt' | 'deadline'>) =>
  deadline + Math.max(GRACE, (deadline - startedAt) / 4);

export const questionsOf = (sheet: Sheet): Asked[] => JSON.parse(sheet.questions);
export const answersOf = (sheet: Sheet): string[] => JSON.parse(sheet.answers);
export const sheetOf = (db: Database, id: number) => db.get<Sheet>('SELECT * FROM examSheet WHERE id = ?', id);

/** Marks what needs nobody's judgement. Written answers wait for the operator. */
export function handIn(context: Teller, sheet: Sheet) {
  const {db} = context;
  const answers = answersOf(sheet);
  const questions = questionsOf(sheet).map((asked, place) =>
    asked.type !== QuestionType.WRITTEN || !answers[place].trim()
      ? {...asked, score: scoreOf(asked, answers[place])}
      : asked,
  );
  const handedInAt = Math.min(Date.now(), sheet.deadline);
  db.update('examSheet', sheet.id, {
    questions: JSON.stringify(questions),
    handedInAt,
    state: ExamState.IN_REVIEW,
  });
  if (questions.some(({score}) => score === undefined)) appointJury(context, sheet);
  else finish(context, sheetOf(db, sheet.id)!);
}

/** The operator's word on a written answer. The last one settles the paper. */
export function markWritten(context: Teller, sheet: Sheet, place: number, score: number, comment: string) {
  const questions = questionsOf(sheet).map((asked, index) => (index === place ? {...asked, score, comment} : asked));
  context.db.update('examSheet', sheet.id, {questions: JSON.stringify(questions)});
  if (questions.some(asked => asked.score === undefined)) return;
  finish(context, sheetOf(context.db, sheet.id)!);
  const {examType, passMark} = paperOf(sheet.examId)!;
  const {score: total, state} = sheetOf(context.db, sheet.id)!;
  notify(context, {
    to: sheet.userId,
    subject: `${examType}：${total} 分，${state === ExamState.PASSED ? '已通过' : '未通过'}`,
    text: state === ExamState.PASSED ? '每道题的得分和评语都在这里。' : `${passMark} 分通过。看看评语，下次再来。`,
    target: {page: 'examResultsPage', data: {userExamPaperId: sheet.id}},
  });
}

function finish(context: Teller, sheet: Sheet) {
  const {db} = context;
  const {passMark, level, examId} = paperOf(sheet.examId)!;
  const score = Math.round(questionsOf(sheet).reduce((sum, asked) => sum + asked.score!, 0));
  const isPassed = score >= passMark;
  db.update('examSheet', sheet.id, {score, state: isPassed ? ExamState.PASSED : ExamState.FAILED});
  // It may have been marked before, and wrongly. What another try has earned stays.
  if (!isPassed && sheet.state === ExamState.PASSED && level && !hasPassed(db, sheet)) demote(db, sheet.userId, level);
  if (!isPassed) return;
  returnTries(context, sheet);
  if (level) promote(context, sheet.userId, level);
  // A master who had to sit this paper again may answer again.
  if (examId === CONDUCT)
    db.run('UPDATE standing SET isNewEnterState = 1 WHERE userId = ? AND isNewEnterState = 3', sheet.userId);
}

const hasPassed = (db: Database, {userId, examId}: Sheet) =>
  db.get('SELECT 1 FROM examSheet WHERE userId = ? AND examId = ? AND state = ?', userId, examId, ExamState.PASSED);

/** Nobody needs the tries that they have paid for since an exam that they had passed after all. */
export function returnTries(context: Teller, {userId, examId}: Pick<Sheet, 'userId' | 'examId'>) {
  const unused = context.db.all<{orderId: number}>(
    'SELECT orderId FROM examTicket WHERE userId = ? AND examId = ? AND sheetId IS NULL',
    userId,
    examId,
  );
  for (const {orderId} of unused) refundOrder(context, orderId, '这项考核已经通过，费用已退回为易币');
}

/** Sheets whose time is over count as they were left. */
export function closeOverdue(context: Teller, userId: number) {
  const open = context.db.all<Sheet>('SELECT * FROM examSheet WHERE userId = ? AND state = ?', userId, ExamState.OPEN);
  for (const sheet of open) if (openUntil(sheet) < Date.now()) handIn(context, sheet);
}

/** How somebody stands with a paper. */
export function summaryOf(db: Database, userId: number, paper: Paper) {
  const {examId, examType, examTime, passMark, tries, span} = paper;
  const sheets = db.all<Sheet>('SELECT * FROM examSheet WHERE userId = ? AND examId = ? ORDER BY id', userId, examId);
  const marked = sheets.filter(({score}) => score !== null);
  const lately = sheets.filter(({startedAt}) => startedAt > Date.now() - span).length;
  return {
    examPaper: {examId, examType, examTime, passMark, totalScore: FULL, count: countOf(paper)},
    isPass: marked.some(({state}) => state === ExamState.PASSED),
    score: marked.at(-1)?.score ?? undefined,
    getExamNum: Math.max(0, tries - lately),
    isOpen: sheets.some(({state}) => state === ExamState.OPEN),
    isInReview: sheets.some(({state}) => state === ExamState.IN_REVIEW),
    /** The latest one that was handed in. */
    userExamPaperId: sheets.findLast(({state}) => state !== ExamState.OPEN)?.id,
  };
}
