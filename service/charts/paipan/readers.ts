import {randomBytes} from 'node:crypto';
import {refuse} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import {DELETED, IS_PUBLIC, isDeleted, MOST_OPEN_LEVEL} from './chart.ts';
import type {Chart} from './CastChart.ts';
import {checkNotRemoved} from './removing.ts';

/**
 * Which charts a user may read, as a condition on `chart` that takes the user's id: published ones, their own, and those that
 * others have shared with them, or below which they have bought something. A query for a list contains it, and everything else goes
 * through `readableChart`. Nothing else decides who may read a chart.
 */
export const READABLE = `(${IS_PUBLIC} OR ? IN (SELECT chart.userId WHERE chart.paipanState <> 2
  UNION ALL SELECT userId FROM chartReader WHERE chartId = chart.id AND (hasBought = 1 OR chart.paipanState <> 2)))`;

/** The chart, if this user may read it. A shared link brings its key. */
export function readableChart(db: Database, id: number, userId: number | undefined, shareKey = ''): Chart {
  const chart = db.get<Chart>(`SELECT * FROM chart WHERE id = ? AND ${READABLE}`, id, userId);
  const isGone = chart && isDeleted(chart) && !isConcerned(db, chart, userId);
  if (chart && !isGone && mayReadDear(db, chart, userId)) return chart;
  const shared = db.get<Chart>('SELECT * FROM chart WHERE id = ? AND shareKey = ? AND paipanState <> 2', id, shareKey);
  if (!shared) {
    const why = chart && !isGone ? '高额悬赏的占问，通过入门考核后才能看' : '没有找到这个排盘';
    // A guest may be its owner.
    refuse(why, userId === undefined ? {code: 403} : undefined);
  }
  // From now on the chart is open to them wherever they meet it, without the link.
  if (userId !== undefined) letRead(db, id, userId);
  return shared;
}

/** Who has answered a question or has bought something below it, as a condition on `chart`. */
export const hasPart = (
  userId: string,
) => `(EXISTS (SELECT 1 FROM tookPart WHERE userId = ${userId} AND chartId = chart.id)
  OR EXISTS (SELECT 1 FROM chartReader WHERE userId = ${userId} AND chartId = chart.id AND hasBought = 1))`;

/**
 * Who has asked or answered a question or has bought something below it still reads it when its owner has taken it back. It is gone
 * for all others, also for those who keep it among their favourites. A condition on `chart` for the viewer `?2`, like the next one.
 */
const CONCERNED = `(chart.userId = ?2 OR ${hasPart('?2')})`;

/** A dear question can be read by masters who can answer it, and by people to whom its owner has shown it. */
const OPEN_IF_DEAR = `(priceLevel <= ${MOST_OPEN_LEVEL} OR chart.userId = ?2
  OR EXISTS (SELECT 1 FROM standing WHERE userId = ?2 AND isNewEnterState = 1)
  OR EXISTS (SELECT 1 FROM chartReader WHERE userId = ?2 AND chartId = chart.id))`;

const holds = (condition: string) => {
  const sql = `SELECT 1 FROM chart WHERE id = ?1 AND ${condition}`;
  return (db: Database, {id}: Pick<Chart, 'id'>, viewer: number | undefined) => db.get(sql, id, viewer) !== undefined;
};
const isConcerned = holds(CONCERNED);
const isOpen = holds(OPEN_IF_DEAR);
/** Lists ask this of each row, and few are dear. */
export const mayReadDear = (db: Database, chart: Chart, viewer: number | undefined) =>
  chart.priceLevel <= MOST_OPEN_LEVEL || isOpen(db, chart, viewer);

/** For many charts: finds those in the JSON list `?1` that the viewer `?2` may read. */
export const READABLE_AMONG = `SELECT chart.id FROM json_each(?1) JOIN chart ON chart.id = value
  WHERE ${READABLE.replace('?', '?2')} AND (paipanState <> ${DELETED} OR ${CONCERNED}) AND ${OPEN_IF_DEAR}`;

/** Opens a chart to somebody. */
export const letRead = (db: Database, chartId: number, userId: number) =>
  db.run('INSERT OR IGNORE INTO chartReader (chartId, userId) VALUES (?, ?)', chartId, userId);

/** Keeps a chart open to somebody who has bought something below it. Its owner may still delete it for themselves. */
export const keepOpenTo = (db: Database, chartId: number, buyer: number) =>
  db.run(
    `INSERT INTO chartReader (chartId, userId, hasBought) SELECT id, ?1, 1 FROM chart WHERE id = ?2 AND userId <> ?1
     ON CONFLICT DO UPDATE SET hasBought = 1`,
    buyer,
    chartId,
  );

/** The key in the links that the owner shares. Everybody who has one may read the chart. */
export function shareKeyOf(db: Database, {id, shareKey}: Chart) {
  checkNotRemoved(db, id);
  if (shareKey) return shareKey;
  const fresh = randomBytes(16).toString('base64url');
  db.update('chart', id, {shareKey: fresh});
  return fresh;
}
