import {action, refuse, whole} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import {DAY} from '../../ground/limits.ts';
import {pageOf, pageStart} from '../../ground/paging.ts';
import {type Chart, chartRow} from '../../charts/paipan/index.ts';
import {figuresOn, mastersFor, talksOn} from './figures.ts';
import {
  chartWithReport,
  PRICE,
  type ReportContent,
  reportRow,
  type ReportRow,
  ReportStatus,
  statusOf,
  WITH_REPORT,
  write,
} from './report.ts';

const {done, wait, buy} = ReportStatus;
const STATUS = `CASE WHEN content IS NOT NULL THEN ${done} WHEN boughtAt IS NOT NULL THEN ${wait} ELSE ${buy} END`;
const OWN_REPORTS = `FROM chart LEFT JOIN report ON chartId = chart.id
  WHERE chart.userId = ? AND (boughtAt IS NOT NULL OR (${WITH_REPORT})) AND coalesce(isHidden, 0) = 0`;

/** An offer is news for so long; a report that was bought until it has been read. */
const NEWS = 7 * DAY;

type ListedRow = Chart & Omit<ReportRow, 'chartId'>;

function entriesOf(db: Database, rows: readonly ListedRow[]) {
  const talks = talksOn(
    db,
    rows.map(({id}) => id),
  );
  return rows.map(row => {
    const reportStatus = statusOf(row);
    return {
      id: row.id,
      paiPanId: row.id,
      reportStatus,
      isRead: Boolean(row.isRead) || (reportStatus === ReportStatus.buy && !isNews(row)),
      paiPan: {...chartRow(row), ...talks(row.id)},
    };
  });
}

const isNews = ({offerStopTime, saveTime}: Chart) => (offerStopTime ?? saveTime) > Date.now() - NEWS;

export const exclusiveReport = {
  /** The reports on the caller's questions: those to read, those being written, those for sale. */
  listUserReport: action({reportStatus: whole(), ...pageStart()}, ({reportStatus, ...asked}, {db, userId}) => {
    const page = pageOf(asked);
    const rows = db.all<ListedRow>(
      `SELECT chart.*, boughtAt, content, isRead, isHidden ${OWN_REPORTS} AND ${STATUS} = ?
       ORDER BY coalesce(boughtAt, offerStopTime, saveTime) DESC, chart.id DESC ${page.sql}`,
      userId,
      Date.now(),
      reportStatus,
      ...page.values,
    );
    return {reportList: entriesOf(db, rows)};
  }),

  /** Reports that can be had for a little while now, and that the caller hasn't looked at. */
  listAvailableUnread: action({}, (_, {db, userId}) => {
    const rows = db.all<ListedRow>(
      `SELECT chart.*, boughtAt, content, isRead, isHidden ${OWN_REPORTS} AND ${STATUS} = ${buy}
         AND coalesce(isRead, 0) = 0 AND coalesce(offerStopTime, saveTime) > ?
       ORDER BY coalesce(offerStopTime, saveTime) DESC LIMIT 20`,
      userId,
      Date.now(),
      Date.now() - NEWS,
    );
    return {reportList: entriesOf(db, rows)};
  }),

  getUserUnReadNumList: action({}, (_, {db, userId}) => ({unReadNumList: unreadOf(db, userId)})),

  /** The number of unread reports that have been written. */
  queryUserReadDone: action({}, (_, {db, userId}) => ({num: unreadOf(db, userId)[done]})),

  updateRead: action({paiPanId: whole()}, ({paiPanId}, {db, userId}) => {
    chartWithReport(db, paiPanId, userId);
    mark(db, paiPanId, 'isRead');
    return {updateSuccess: true};
  }),

  deleteReport: action({paiPanId: whole()}, ({paiPanId}, {db, userId}) => {
    chartWithReport(db, paiPanId, userId);
    if (statusOf(reportRow(db, paiPanId)) === ReportStatus.wait) refuse('报告正在撰写，写好后才能删除');
    mark(db, paiPanId, 'isHidden');
    return {message: ''};
  }),
};

/** How many of each status the user hasn't looked at. */
function unreadOf(db: Database, userId: number) {
  const rows = db.all<{status: number; n: number}>(
    `SELECT ${STATUS} AS status, count(*) AS n ${OWN_REPORTS} AND coalesce(isRead, 0) = 0
       AND (boughtAt IS NOT NULL OR coalesce(offerStopTime, saveTime) > ?) GROUP BY status`,
    userId,
    Date.now(),
    Date.now() - NEWS,
  );
  return [done, wait, buy].map(status => rows.find(row => row.status === status)?.n ?? 0);
}

const mark = (db: Database, chartId: number, column: 'isRead' | 'isHidden') =>
  db.run(`INSERT INTO report (chartId, ${column}) VALUES (?, 1) ON CONFLICT DO UPDATE SET ${column} = 1`, chartId);

/** The chapters that only some reports have, for people who think of buying one. */
const chaptersOf = ({viewPoints, change, improves}: ReportContent) => ({
  hasOpinions: viewPoints.length > 0,
  /** The ways to do something about it, or none where nobody can change it. The element to add is part of what is sold. */
  ways: change ? improves.map(({title, element}) => (element ? '添一点什么' : title)) : [],
});

export const ExclusiveReportAction = {
  /** The report as far as its reader has paid for it. Until then they learn how much was said, and what it would tell them. */
  queryReport: action({paipanId: whole()}, ({paipanId}, {db, userId}) => {
    const chart = chartWithReport(db, paipanId, userId);
    const row = reportRow(db, paipanId);
    const report: ReportContent = row?.content ? JSON.parse(row.content) : write(db, chart);
    const free = {desc: chart.desc, price: PRICE, master: mastersFor(db, chart), ...chaptersOf(report)};
    if (row?.content) {
      if (!row.openedAt) db.run('UPDATE report SET openedAt = ? WHERE chartId = ?', Date.now(), paipanId);
      return {...free, status: ReportStatus.done, ...report};
    }
    const status = row?.boughtAt ? ReportStatus.wait : ReportStatus.buy;
    return {...free, status, ...figuresOn(db, chart)};
  }),
};
