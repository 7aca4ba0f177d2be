/*
 * Stores the four pillars of a birth as numbers and finds births by terms such as 日干辛. keepBirth
 * writes the rows that findBirths reads. Both rely on the sixty pairs being counted from 0, so
 * that % 10 gives the stem and % 12 the branch. The search and matchedPillars read a term through
 * the same wantedBy, so they agree on what it means.
 */
import {pairOf} from '../../../almanac/bazi/index.ts';
import {BRANCHES, STEMS} from '../../../almanac/calendar/index.ts';
import type {Database} from '../../ground/database.ts';
import {pageOf} from '../../ground/paging.ts';
import {type BaziFigure, type Chart, figureOf} from '../paipan/index.ts';
import type {Found, Search} from './Search.ts';

const COLUMNS = {年: 'year', 月: 'month', 日: 'day', 时: 'hour'} as const;
type Pillar = keyof typeof COLUMNS;
/**
 * In the order of sizhuGan and sizhuZhi, whose places are matched with these by index.
 */
const PILLARS = Object.keys(COLUMNS) as Pillar[];

/**
 * The cast checks nothing: charts of other types must be sorted out before, as foundCharts does by
 * paiPanTypeId.
 */
export const birthFigure = (chart: Chart) => figureOf(chart) as BaziFigure;

export function keepBirth(db: Database, chart: Chart, answers: number) {
  const {sizhuGan, sizhuZhi} = birthFigure(chart);
  const {id: chartId, sex, offerStopTime, saveTime: at} = chart;
  const [year, month, day, hour] = sizhuGan.map((gan, place) => pairOf(gan, sizhuZhi[place]));
  // Without an offerStopTime opensAt is 0, which lies before any present time, so the case is open
  // at once.
  db.insert('caseBirth', {chartId, sex, year, month, day, hour, opensAt: offerStopTime ?? 0, at, answers});
}

/** 年柱甲子, 日干甲 or 月支子 */
const TERM = new RegExp(
  `^([年月日时])(?:柱([${STEMS.join('')}])([${BRANCHES.join('')}])|干([${STEMS.join('')}])|支([${BRANCHES.join('')}]))$`,
);

type Wanted = {column: string; stem?: number; branch?: number};

function wantedBy(term: string): Wanted | undefined {
  // 柱 fills gan and zhi, which then serve as defaults; 干 fills only stem and 支 only branch. An
  // unknown term leaves all of them undefined.
  const [, pillar, gan, zhi, stem = gan, branch = zhi] = TERM.exec(term) ?? [];
  if (!pillar) return undefined;
  // The characters are tested, not their indexes, since 甲 and 子 have index 0. 日干辛 becomes column
  // day with stem 7, 年柱甲子 column year with stem 0 and branch 0.
  return {
    column: COLUMNS[pillar as Pillar],
    ...(stem && {stem: STEMS.indexOf(stem)}),
    ...(branch && {branch: BRANCHES.indexOf(branch)}),
  };
}

const conditionOf = ({column, stem, branch}: Wanted) =>
  [stem !== undefined && `${column} % 10 = ${stem}`, branch !== undefined && `${column} % 12 = ${branch}`]
    .filter(Boolean)
    .join(' AND ');

export const pillarWords = ({sizhuGan, sizhuZhi}: BaziFigure) =>
  PILLARS.map((name, place) => `${name}柱${sizhuGan[place]}${sizhuZhi[place]}`);

/** The terms of a search that a chart has. */
export const matchedPillars = ({sizhuGan, sizhuZhi}: BaziFigure, terms: string[]) =>
  terms.filter(term => {
    const wanted = wantedBy(term);
    if (!wanted) return false;
    const place = Object.values(COLUMNS).indexOf(wanted.column as 'year');
    // A part that the term leaves open takes the chart's own sign and so always agrees.
    const {stem = STEMS.indexOf(sizhuGan[place]), branch = BRANCHES.indexOf(sizhuZhi[place])} = wanted;
    return STEMS[stem] === sizhuGan[place] && BRANCHES[branch] === sizhuZhi[place];
  });

/** The second-level type of such a search is a sex. */
const SEXES: Record<number, number> = {1001: 1, 1002: 2};

/** Charts that have at least half of what was asked for, the most similar first. */
export function findBirths(db: Database, terms: string[], {selectedType2, paipanId, ...asked}: Search) {
  const conditions = terms.flatMap(term => wantedBy(term) ?? []).map(conditionOf);
  // Without conditions the sum in the SQL would be empty and the statement broken.
  if (!conditions.length) return [];
  const page = pageOf(asked);
  const sex = SEXES[selectedType2] ?? 0;
  // Each condition counts 1 or 0, a whole pillar only once. Three terms need Math.ceil(1.5) = 2
  // hits. The total is counted before the page is cut, and the values must stay in the order of
  // the question marks.
  return db.allOnce<Found>(
    `SELECT chartId, hits, count(*) OVER () AS total FROM
     (SELECT chartId, at, ${conditions.map(sql => `(${sql})`).join(' + ')} AS hits FROM caseBirth
      WHERE (? = 0 OR sex = ?) AND opensAt <= ? AND chartId <> ?)
     WHERE hits >= ? ORDER BY hits DESC, at DESC ${page.sql}`,
    sex,
    sex,
    Date.now(),
    paipanId,
    Math.ceil(conditions.length / 2),
    ...page.values,
  );
}
