import {action, refuse, whole} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import type {Standing} from '../../ground/account/index.ts';
import {CONDUCT, CRAFT, paperOf} from './papers.ts';
import {closeOverdue, summaryOf} from './sheets.ts';
import {standingWith} from './tickets.ts';

const ADMITTED = 1;
const CONDUCT_AGAIN = 3;

const stateOf = (db: Database, userId: number) =>
  db.get<Pick<Standing, 'isNewEnterState'>>('SELECT isNewEnterState FROM standing WHERE userId = ?', userId)!
    .isNewEnterState;

/** A master who has treated people badly answers nobody until they have passed that paper once more. */
export const mustRepeatConduct = (db: Database, userId: number) => stateOf(db, userId) === CONDUCT_AGAIN;

export const entering = {
  getNewEnterAppData: action({}, (_, context) => {
    const {db, userId} = context;
    closeOverdue(context, userId);
    const isAgain = mustRepeatConduct(db, userId);
    const {price, isPaid} = standingWith(db, userId, paperOf(CRAFT)!);
    const creExamPaper = summaryOf(db, userId, paperOf(CONDUCT)!);
    return {
      proExamPaper: summaryOf(db, userId, paperOf(CRAFT)!),
      creExamPaper: {...creExamPaper, isPass: creExamPaper.isPass && !isAgain},
      /** What a try at the first paper still costs, in yuan. */
      fee: isPaid ? 0 : price,
      isAgain,
      isAdmitted: stateOf(db, userId) === ADMITTED,
    };
  }),

  /** Lets a user who has passed both papers answer from now on. Nothing that the app says can bring that about. */
  updateNewEnterState: action({}, (_, {db, userId}) => {
    if (mustRepeatConduct(db, userId)) refuse('请先重新通过礼仪考核');
    const isPassed = (examId: number) => summaryOf(db, userId, paperOf(examId)!).isPass;
    if (!isPassed(CRAFT) || !isPassed(CONDUCT)) refuse('通过两项考核后才能入驻');
    db.run(
      'UPDATE standing SET isNewEnterState = ?, masterLevel = coalesce(masterLevel, 1) WHERE userId = ?',
      ADMITTED,
      userId,
    );
    return {isSucc: 1};
  }),

  /** How the caller stands with the exam of a level, and what a try would cost. */
  getLevelExamData: action({examId: whole()}, ({examId}, context) => {
    const {db, userId} = context;
    const paper = paperOf(examId);
    if (!paper?.level) refuse('没有这项认证');
    closeOverdue(context, userId);
    return {level: paper.level, proExamPaper: summaryOf(db, userId, paper), ...standingWith(db, userId, paper)};
  }),
};
