import {action, flag, refuse, text, type UserContext, whole} from '../../ground/action.ts';
import {schedule} from '../../ground/jobs.ts';
import {MINUTE} from '../../ground/limits.ts';
import {CONDUCT, CRAFT, draw, paperOf} from './papers.ts';
import {QuestionType} from './questions/question.ts';
import {answersOf, closeOverdue, ExamState, GRACE, handIn, questionsOf, summaryOf} from './sheets.ts';
import type {Sheet} from './Sheet.ts';
import {mustRepeatConduct} from './entering.ts';
import {takeTicket} from './tickets.ts';

/** As much as somebody may write about one chart. */
const LONGEST = 2000;

/** A paper as its reader sees it. */
const shown = (sheet: Sheet) => ({
  answerSheetId: sheet.id,
  examPaper: {
    examId: sheet.examId,
    examType: paperOf(sheet.examId)!.examType,
    /** Minutes that are left: the phone's clock may be wrong. */
    countDown: Math.max(0, sheet.deadline - Date.now()) / MINUTE,
    questions: questionsOf(sheet).map(({type, content, options, worth}, place) => ({
      questionNum: place + 1,
      type,
      content,
      worth,
      options: options.map((option, index) => ({option, level: index + 1})),
    })),
  },
  /** The answers from before the app was left. */
  answers: answersOf(sheet),
});

function openSheet(context: UserContext, id: number) {
  const {db, userId} = context;
  const sql = 'SELECT * FROM examSheet WHERE id = ? AND userId = ? AND state = ? AND deadline >= ?';
  return db.get<Sheet>(sql, id, userId, ExamState.OPEN, Date.now() - GRACE) ?? refuse('这份试卷已经交卷');
}

export const examAction = {
  /** Hands out a paper, or the one that is still open. */
  getExamPaper: action({examPaperId: whole(CRAFT)}, ({examPaperId}, context) => {
    const {db, userId} = context;
    const paper = paperOf(examPaperId) ?? refuse('没有这项考核');
    closeOverdue(context, userId);
    const sheets = 'SELECT * FROM examSheet WHERE userId = ? AND examId = ? AND state = ?';
    const open = db.get<Sheet>(sheets, userId, examPaperId, ExamState.OPEN);
    if (open) return shown(open);
    const {isPass, getExamNum} = summaryOf(db, userId, paper);
    if (isPass && !(examPaperId === CONDUCT && mustRepeatConduct(db, userId))) refuse('这项考核已经通过');
    if (examPaperId === CONDUCT && !summaryOf(db, userId, paperOf(CRAFT)!).isPass && !mustRepeatConduct(db, userId))
      refuse('请先通过专业考核');
    if (!getExamNum) refuse('次数用完了，过些时候再来');
    const questions = draw(paper);
    const startedAt = Date.now();
    const deadline = startedAt + paper.examTime * MINUTE;
    const id = db.insert('examSheet', {
      userId,
      examId: examPaperId,
      questions: JSON.stringify(questions),
      answers: JSON.stringify(questions.map(() => '')),
      startedAt,
      deadline,
    });
    if (paper.level || paper.price) takeTicket(db, userId, paper, id);
    // Nobody has to come back for their paper to be read.
    schedule(db, 'examOver', id, deadline + GRACE + 1, {userId});
    return shown(db.get<Sheet>('SELECT * FROM examSheet WHERE id = ?', id)!);
  }),

  /** Keeps one answer: the numbers of the chosen options, as in "1,3", or what was written. `isSubmit` hands the paper in. */
  saveAnswer: action(
    {answerSheetId: whole(), questionNum: whole(), content: text(LONGEST), isSubmit: flag()},
    ({answerSheetId, questionNum, content, isSubmit}, context) => {
      const sheet = openSheet(context, answerSheetId);
      const asked = questionsOf(sheet)[questionNum - 1] ?? refuse('没有这道题');
      if (asked.type !== QuestionType.WRITTEN && !/^(\d+(,\d+)*)?$/.test(content)) refuse('答案无法识别');
      const answers = answersOf(sheet).with(questionNum - 1, content);
      const changed = {...sheet, answers: JSON.stringify(answers)};
      context.db.update('examSheet', sheet.id, {answers: changed.answers});
      if (isSubmit) handIn(context, changed);
      return {};
    },
  ),
};
