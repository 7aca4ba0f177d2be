import {subjectOf} from '../../../almanac/liuyao/asked/subjectOf.ts';
import {type Opinion, type Remedy, reportOn} from '../../../almanac/liuyao/report/index.ts';
import {refuse} from '../../ground/action.ts';
import {dayOf} from '../../ground/beijing.ts';
import type {Database} from '../../ground/database.ts';
import {type JobContext, schedule, unschedule} from '../../ground/jobs.ts';
import {
  type Chart,
  chartPage,
  IS_PUBLIC,
  isInNeed,
  isPublic,
  LIUYAO,
  offerStateOf,
  ownChart,
} from '../../charts/paipan/index.ts';
import {tell} from '../../ground/messages/index.ts';
import type {Goods} from '../orders/index.ts';
import {productShowing} from '../shop/index.ts';
import {figuresOn, textsOf} from './figures.ts';

/** In tenths of a coin. */
export const PRICE = 180;

export const ReportStatus = {done: 0, wait: 1, buy: 2} as const;

export type ReportRow = {
  chartId: number;
  boughtAt: number | null;
  content: string | null;
  isRead: number;
  isHidden: number;
  /** When its buyer first read it. */
  openedAt: number | null;
};

export const reportRow = (db: Database, chartId: number) =>
  db.get<ReportRow>('SELECT * FROM report WHERE chartId = ?', chartId);

export const statusOf = (row: Pick<ReportRow, 'boughtAt' | 'content'> | undefined) =>
  row?.content ? ReportStatus.done : row?.boughtAt ? ReportStatus.wait : ReportStatus.buy;

/** Questions with a hexagram have a report as soon as all answers are in. The query that asks this gives the time. */
export const WITH_REPORT = `chart.paiPanTypeId = ${LIUYAO} AND ${IS_PUBLIC} AND chart.paipanState = 0
  AND coalesce(chart.offerStopTime, 0) <= ?`;

/** A report that was paid for stays its asker's when their question is removed, or when they delete it. */
export function chartWithReport(db: Database, chartId: number, userId: number) {
  const bought = db.get<Chart>(
    'SELECT chart.* FROM chart JOIN report ON chartId = chart.id WHERE chart.id = ? AND userId = ? AND boughtAt IS NOT NULL',
    chartId,
    userId,
  );
  if (bought) return bought;
  const chart = ownChart(db, chartId, userId);
  if (chart.paiPanTypeId !== LIUYAO || !isPublic(chart)) refuse('这个排盘没有专属报告');
  return offerStateOf(chart) === 1 ? refuse('悬赏结束后才有专属报告') : chart;
}

/** The report on one question, for its asker. */
export const reportForSale: Goods = {
  offer({paipanId}, {db, userId}) {
    const chart = chartWithReport(db, paipanId, userId);
    // Nobody in despair is sold the signs that their reading keeps from them.
    if (subjectOf(chart).care === 'noSigns' || isInNeed(db, chart)) refuse('这个问题不该由卦来答，没有专属报告');
    if (statusOf(reportRow(db, paipanId)) !== ReportStatus.buy) refuse('这份报告您已经买过了');
    return {price: PRICE, name: '专属报告'};
  },

  deliver({wanted: {paipanId}}, {db}) {
    // Two phones may pay for the same report: the second payment goes back.
    if (statusOf(reportRow(db, paipanId)) !== ReportStatus.buy) refuse('这份报告您已经买过了');
    db.run(
      `INSERT INTO report (chartId, boughtAt) VALUES (?, ?)
       ON CONFLICT DO UPDATE SET boughtAt = excluded.boughtAt, isRead = 0, isHidden = 0`,
      paipanId,
      Date.now(),
    );
    // Written apart: a fault in it is tried again, and undoes no payment.
    schedule(db, 'writeReport', paipanId, Date.now(), {chartId: paipanId});
  },

  // Nobody can give back what they have read.
  returnable(orderIds, {db}) {
    const opened = openedAmong(db, orderIds);
    return id => (opened(id).length ? false : undefined);
  },
  returnNote: ({id}, {db}) => (openedAmong(db, [id])(id).length ? '（已经打开看过）' : '（还没有打开过）'),

  takeBack({wanted: {paipanId}}, {db}) {
    unschedule(db, 'writeReport', paipanId);
    db.run('UPDATE report SET boughtAt = NULL, content = NULL, openedAt = NULL WHERE chartId = ?', paipanId);
  },
};

const openedAmong = (db: Database, orderIds: readonly number[]) =>
  db.each<{id: number}>(
    'id',
    `SELECT payOrder.id FROM payOrder JOIN report ON chartId = wanted ->> 'paipanId'
     WHERE payOrder.id IN (SELECT value FROM json_each(?)) AND openedAt IS NOT NULL`,
    orderIds,
  );

/** Things of the shop, by the element that they are made of. None is of earth. */
const THINGS = {水: 'tea', 木: 'brush', 火: 'incense', 金: 'coins', 土: undefined} as const;

function withProduct(db: Database, remedy: Remedy) {
  const thing = remedy.element && THINGS[remedy.element];
  return {...remedy, product: thing && productShowing(db, thing)};
}

export type ReportContent = ReturnType<typeof write>;

export function write(db: Database, chart: Chart) {
  const [year, month, day] = dayOf(Date.now()).split('-').map(Number);
  const figures = figuresOn(db, chart);
  const {guaxiang} = chartPage(db, chart, chart.userId);
  const {improves, viewPoints, ...report} = reportOn(guaxiang, chart, textsOf(db, chart.id), {year, month, day});
  const ratioOf = ({num}: Opinion) => `${Math.round((num / figures.replyCount) * 100)}%`;
  return {
    ...figures,
    ...report,
    viewPoints: viewPoints.map(opinion => ({...opinion, ratio: ratioOf(opinion)})),
    improves: improves.map(remedy => withProduct(db, remedy)),
  };
}

export function writeReport({chartId}: {chartId: number}, context: JobContext) {
  const {db} = context;
  const chart = db.get<Chart>('SELECT * FROM chart WHERE id = ?', chartId)!;
  db.run('UPDATE report SET content = ?, isRead = 0 WHERE chartId = ?', JSON.stringify(write(db, chart)), chartId);
  const target = {page: 'exclusiveReportClassify', data: {paipanId: chartId}};
  tell(context, 'reportWritten', {to: chart.userId, paipanId: chartId, target});
}
