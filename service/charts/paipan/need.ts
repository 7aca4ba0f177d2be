import {cardFor, careFor, categoryOf, type Told} from '../../../almanac/liuyao/asked/cardFor.ts';
import {HELPS, type Need} from '../../../almanac/liuyao/asked/helps.ts';
import {refuse} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import {z} from 'zod';
import {LIUYAO} from './chartTypes.ts';
import type {Chart} from './CastChart.ts';

/** What somebody has pressed when their chart asked whether all is well. It stands apart from the chart, which others read. */
export const needShape = {
  need: z.enum(['', 'none', ...(Object.keys(HELPS) as Need[])]).default(''),
};

/** For the owners of the charts alone. */
function needsOf(db: Database, chartIds: readonly number[]) {
  const told = db.each<{chartId: number; need: Told}>(
    'chartId',
    'SELECT chartId, need FROM chartNeed WHERE chartId IN (SELECT value FROM json_each(?))',
    chartIds,
  );
  return (chartId: number): Told => told(chartId).at(0)?.need ?? '';
}

export const needOf = (db: Database, chartId: number) => needsOf(db, [chartId])(chartId);

export function keepNeed(db: Database, chartId: number, need: Told) {
  if (need) db.run('INSERT OR REPLACE INTO chartNeed (chartId, need) VALUES (?, ?)', chartId, need);
}

export const forgetNeed = (db: Database, chartId: number) =>
  void db.run('DELETE FROM chartNeed WHERE chartId = ?', chartId);

/** What a chart is about, for those who look for questions like it: births are read for a whole life. */
export const meantCategory = (chart: Chart) =>
  chart.paiPanTypeId === LIUYAO ? categoryOf(chart) : {type1: chart.type1, type2: chart.type2};

/** What stands below the chart for its owner. */
export const cardOf = (db: Database, chart: Chart) => cardFor(chart, needOf(db, chart.id));

/** Nobody in need is sold anything. */
export function refuseInNeed(db: Database, chart: Chart) {
  if (isInNeed(db, chart)) refuse('先顾好人，这一卦不用花钱请人看');
}

export const isInNeed = (db: Database, chart: Chart) => inNeedAmong(db, [chart])(chart);

/** Whose owners are in need, as a rule to ask for each of these charts. */
export function inNeedAmong(db: Database, charts: readonly Chart[]) {
  const needs = needsOf(
    db,
    charts.map(({id}) => id),
  );
  return (chart: Chart) =>
    (chart.paiPanTypeId === LIUYAO ? cardFor : careFor)(chart, needs(chart.id))?.shows === 'help';
}
