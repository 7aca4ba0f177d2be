import {action, flag, refuse, text, type UserContext, whole} from '../../ground/action.ts';
import {schedule} from '../../ground/jobs.ts';
import {MINUTE} from '../../ground/limits.ts';
import {CONDUCT, CRAFT, draw, paperOf} from './papers.ts';
import {QuestionType} from './questions/question.ts';
import {answersOf, closeOverdue, ExamState, GRACE, handIn, openUntil, questionsOf, summaryOf} from './sheets.ts';
import type {Sheet} from './Sheet.ts';
import {mustRepeatConduct} from './entering.ts';
import {takeTicket} from './tickets.ts';

/** As much as somebody may write about one chart. */
const LONGEST = 2000;
/** The app knows by the code that none of the answers which it still holds will be taken. */
const close = () => refuse('这份试卷已经交卷', {code: 410});

/** A paper as its reader sees it. */
const shown = (sheet: Sheet) => ({
  answerSheetId: sheet.id,
  examPaper: {
    examId: sheet.examId,
    examType: paperOf(sheet.examId)!.examType,
    /** Minutes that are left: the phone's clock may be wrong. */
    countDown: Math.max(0, sheet.deadline - Date.now()) / MINUTE,
    /** For so many more minutes the service takes answers that were given in time. */
    lateness: Math.floor((openUntil(sheet) - sheet.deadline) / MINUTE),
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
  /** The milliseconds that were left when each of them was given. */
  lefts: timesOf(sheet).map(at => at && sheet.deadline - at),
});

const timesOf = (sheet: Sheet): (number | null)[] => JSON.parse(sheet.answeredAt);

function openSheet(context: UserContext, id: number) {
  const {db, userId} = context;
  const sql = 'SELECT * FROM examSheet WHERE id = ? AND userId = ? AND state = ?';
  const sheet = db.get<Sheet>(sql, id, userId, ExamState.OPEN);
  return sheet && openUntil(sheet) >= Date.now() ? sheet : close();
}

/** The sheet with this answer, unless a later one is there already: phones send some only when they find a network again. */
function withAnswer(sheet: Sheet, place: number, content: string, left: number | undefined) {
  const asked = questionsOf(sheet)[place] ?? refuse('没有这道题');
  if (asked.type !== QuestionType.WRITTEN && !/^(\d+(,\d+)*)?$/.test(content)) refuse('答案无法识别');
  const now = Date.now();
  const at = left === undefined ? now : Math.min(now, Math.max(sheet.startedAt, sheet.deadline - left));
  if (at > sheet.deadline + GRACE) close();
  const times = answersOf(sheet).map((_, index) => timesOf(sheet)[index] ?? null);
  if ((times[place] ?? 0) > at) return sheet;
  return {
    ...sheet,
    answers: JSON.stringify(answersOf(sheet).with(place, content)),
    answeredAt: JSON.stringify(times.with(place, at)),
  };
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
    schedule(db, 'examOver', id, openUntil({startedAt, deadline}) + 1, {userId});
    return shown(db.get<Sheet>('SELECT * FROM examSheet WHERE id = ?', id)!);
  }),

  /**
   * Keeps one answer: the numbers of the chosen options, as in "1,3", or what was written. `left` says how many milliseconds the
   * clock still had then, if that was earlier. `isSubmit` hands the paper in, without a number just as it is. With `isOver` it does so
   * because the time is over on the phone, whose clock may have been set: `remaining` says that it isn't.
   */
  saveAnswer: action(
    {
      answerSheetId: whole(),
      questionNum: whole(0),
      content: text(LONGEST),
      left: whole().optional(),
      isSubmit: flag(),
      isOver: flag(),
    },
    ({answerSheetId, questionNum, content, left, isSubmit, isOver}, context): {remaining?: number} => {
      const sheet = openSheet(context, answerSheetId);
      const remaining = sheet.deadline - Date.now();
      if (isOver && remaining > GRACE) return {remaining};
      const isBare = isSubmit && !questionNum;
      const changed = isBare ? sheet : withAnswer(sheet, questionNum - 1, content, left);
      context.db.update('examSheet', sheet.id, {answers: changed.answers, answeredAt: changed.answeredAt});
      if (isSubmit) handIn(context, changed);
      return {};
    },
  ),
};
