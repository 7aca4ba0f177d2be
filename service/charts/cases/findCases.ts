import {RELATIONS} from '../../../almanac/liuyao/features.ts';
import {MEN, WOMEN} from '../../../almanac/liuyao/categories.ts';
import {divineNameData} from '../../../almanac/liuyao/index.ts';
import type {Database} from '../../ground/database.ts';
import {pageOf} from '../../ground/paging.ts';
import {ACCURATE, bitsOf} from './readCharts.ts';
import type {Search, Found} from './Search.ts';

const ANY = -1;
/** More than anybody picks. */
const MOST_TERMS = 40;
const HEXAGRAMS = new Set(divineNameData.flatMap(({gongValue}) => gongValue.map(({name}) => name)));

export const termsOf = (features: string) => [...new Set(features.split(/\s+/).filter(Boolean))].slice(0, MOST_TERMS);

/** The words of the vocabulary that stand for what somebody has written: books say 化进神 for 动化进. */
export function featuresFor(term: string): string[] {
  const word = term.replace(/(?<!动)化(回头)?/, '动化').replace(/([进退])神$/, '$1');
  // Without a relation it may be any of them.
  return [word, ...RELATIONS.map(relation => relation + word)];
}

/** The condition is written from our own words and numbers alone: of what was asked only bound values get into it. */
function conditionOf(term: string): {sql: string; values: string[]} {
  const name = term.replace(/^[主变]卦/, '');
  if (HEXAGRAMS.has(name)) return {sql: `${term.startsWith('变卦') ? 'changed' : 'main'} = ?`, values: [name]};
  const bits = Array.from(bitsOf(featuresFor(term)), ([column, mask]) => `f${column} & ${mask}`);
  return {sql: bits.length ? `((${bits.join(') | (')})) <> 0` : '0', values: []};
}

/** Charts of the category that have at least half of the features, the most similar first. With a `kind` all of them. */
export function findCases(db: Database, {features, selectedType2, kind, paipanId, ...asked}: Search) {
  const type1 = kind ? Math.floor(kind / 100) : asked.selectedType1;
  // Men and women ask the same things about love, under two categories.
  const alike = (kind && {[MEN]: WOMEN, [WOMEN]: MEN}[type1]) || type1;
  const conditions = termsOf(features).map(conditionOf);
  const hits = conditions.map(({sql}) => `(${sql})`).join(' + ') || '0';
  // Nobody needs to know how many there are of a category, and counting them would take longest.
  const total = kind ? '0' : 'count(*) OVER ()';
  const page = pageOf(asked);
  return db.allOnce<Found>(
    `SELECT chartId, hits, ${total} AS total FROM
     (SELECT chartId, type2, at, ${hits} AS hits FROM caseChart
      WHERE type1 IN (?, ?) AND (? = ${ANY} OR type2 = ?) AND opensAt <= ? AND chartId <> ?)
     WHERE hits >= ? ORDER BY type2 % 100 = ? DESC, hits DESC, at DESC ${page.sql}`,
    ...conditions.flatMap(({values}) => values),
    type1,
    alike,
    selectedType2,
    selectedType2,
    Date.now(),
    paipanId,
    kind ? 0 : Math.ceil(conditions.length / 2),
    kind ? kind % 100 : ANY,
    ...page.values,
  );
}

/** Questions of every category that a master has read right, by their askers' own words, the latest first. */
export function goodCases(db: Database, asked: Search) {
  const page = pageOf(asked);
  return db.all<Found>(
    `SELECT chartId, 0 AS hits, 0 AS total FROM caseChart WHERE opensAt <= ? AND EXISTS
       (SELECT 1 FROM chart JOIN remark ON remark.userId = chart.userId AND remark.chartId = chart.id
        WHERE chart.id = caseChart.chartId AND evaluation = ${ACCURATE} AND remark.content <> '')
     ORDER BY opensAt DESC ${page.sql}`,
    Date.now(),
    ...page.values,
  );
}
