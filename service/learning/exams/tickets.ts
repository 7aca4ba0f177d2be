import {openAction, refuse} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import {BillKind} from '../../ground/ledger/index.ts';
import type {Goods} from '../../money/orders/index.ts';
import type {Standing} from '../../ground/account/index.ts';
import {heldLevel, heldLevels, ladder, rightsOf} from '../../people/levels/index.ts';
import {countOf, CRAFT, FULL, type Paper, paperOf, paperOfLevel} from './papers.ts';
import {ExamState, summaryOf} from './sheets.ts';

type Ticket = {orderId: number; examId: number};

const unused = (db: Database, userId: number) =>
  db.get<Ticket>('SELECT * FROM examTicket WHERE userId = ? AND sheetId IS NULL', userId);

/** The first exam of a level costs nothing, once. */
const isFirst = (db: Database, userId: number) =>
  !db.get('SELECT 1 FROM examTicket WHERE userId = ? AND examId <> ?', userId, CRAFT);

/** Why somebody can't take an exam now; empty where they can. */
function whyNot(db: Database, userId: number, paper: Paper) {
  const {isNewEnterState} = db.get<Standing>('SELECT * FROM standing WHERE userId = ?', userId)!;
  if (paper.examId === CRAFT) {
    if (isNewEnterState !== 0) return '您已经入驻';
    if (summaryOf(db, userId, paper).isPass) return '您已经通过专业考核';
  } else {
    if (isNewEnterState === 0) return '通过入驻考核后，就能参加等级认证';
    if (isNewEnterState !== 1) return '请先重新通过礼仪考核';
    if ((heldLevel(db, userId) ?? 0) >= paper.level!) return '您已经取得这一级';
  }
  const ticket = unused(db, userId);
  if (ticket && ticket.examId !== paper.examId) return `请先完成${paperOf(ticket.examId)!.examType}`;
  const {getExamNum, isOpen, isInReview} = summaryOf(db, userId, paper);
  if (isInReview) return '试卷正在评阅';
  return getExamNum || isOpen ? '' : '近 30 天的次数用完了';
}

/** The exam that the user may sit without paying again: its paper is still to be opened, or lies open. */
const begunExam = (db: Database, userId: number) =>
  db.get<{examId: number}>(
    `SELECT examTicket.examId FROM examTicket LEFT JOIN examSheet ON examSheet.id = sheetId
     WHERE examTicket.userId = ? AND (sheetId IS NULL OR (state = ${ExamState.OPEN} AND deadline > ?)) LIMIT 1`,
    userId,
    Date.now(),
  )?.examId;

export function standingWith(db: Database, userId: number, paper: Paper) {
  const price = paper.level && isFirst(db, userId) ? 0 : paper.price!;
  const isPaid = unused(db, userId)?.examId === paper.examId || summaryOf(db, userId, paper).isOpen;
  return {whyNot: whyNot(db, userId, paper), isPaid, price};
}

/** A paid try gives one sheet. */
export function takeTicket(db: Database, userId: number, paper: Paper, sheetId: number) {
  const sql = `UPDATE examTicket SET sheetId = ? WHERE orderId =
    (SELECT min(orderId) FROM examTicket WHERE userId = ? AND examId = ? AND sheetId IS NULL)`;
  if (!db.run(sql, sheetId, userId, paper.examId)) refuse('请先支付认证费用');
}

/** One try at the exam of a level. */
export const levelExam: Goods = {
  offer({level}, {db, userId}) {
    const paper = (level ? paperOfLevel(level) : paperOf(CRAFT)) ?? refuse('没有这项认证');
    if (!level && !paper.price) refuse('专业考核免费，可以直接开始');
    const {whyNot: reason, isPaid, price} = standingWith(db, userId, paper);
    if (reason || isPaid) refuse(reason || '已经支付过，可以直接开始');
    return {price: price * 10, name: paper.examType, about: {examId: paper.examId}};
  },

  kind: {from: BillKind.LEVEL_EXAM},

  deliver({id, userId, price, about: {examId}}, {db}) {
    // Several orders may have been open at once, and each would have been the first.
    const {whyNot: reason, isPaid} = standingWith(db, userId, paperOf(examId)!);
    if (reason || isPaid || (!price && !isFirst(db, userId))) refuse(reason || '已经支付过，可以直接开始');
    db.insert('examTicket', {orderId: id, userId, examId, isFree: Number(!price)});
  },

  takeBack({id}, {db}) {
    if (!db.run('DELETE FROM examTicket WHERE orderId = ? AND sheetId IS NULL', id)) refuse('已经用这次机会参加了考核');
  },
};

export const levelList = {
  /** All levels with what they bring and what their exam asks, and which of them the caller holds. */
  getLevelsByType: openAction({}, (_, {db, userId}) => ({
    current: (userId && heldLevel(db, userId)) || 0,
    haveLevels: userId ? heldLevels(db, userId) : [],
    isFirstLevelExam: !userId || isFirst(db, userId),
    begunExam: userId ? begunExam(db, userId) : undefined,
    levelList: ladder().map(level => ({...level, rights: rightsOf(level.level), exam: factsOf(level.level)})),
  })),
};

function factsOf(level: number) {
  const paper = paperOfLevel(level);
  if (!paper) return undefined;
  const {examId, examTime, passMark, price, tries} = paper;
  return {
    examId,
    time: examTime,
    passMark,
    primaryMoney: price!,
    number: tries,
    totalScore: FULL,
    count: countOf(paper),
  };
}
