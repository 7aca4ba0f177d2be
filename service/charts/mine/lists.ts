import {text, whole} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import {REMOVED} from '../../ground/desk/index.ts';
import {pageOf} from '../../ground/paging.ts';
import {find} from '../../ground/search.ts';
import {
  type Chart,
  type ChartRow,
  chartRow,
  glimpseOf,
  isOfBirth,
  personsOf,
  inNeedAmong,
  isDeleted,
  hasPart,
  READABLE,
} from '../paipan/index.ts';
import {WORDS_OF_OWNER, WORDS_OF_READERS} from '../cases/index.ts';
import {standingsOf} from './standing.ts';

export const GroupType = {MY_PAI_PAN: 1, MY_LUN_GUA: 2, MY_COLLECT: 3} as const;
export type GroupType = (typeof GroupType)[keyof typeof GroupType];

/** The charts of each list, and when they came into it. All take the user's id. */
const MEMBERS: Record<GroupType, string> = {
  [GroupType.MY_PAI_PAN]: 'SELECT id AS chartId, saveTime AS at FROM chart WHERE userId = ? AND paipanState <> 2',
  [GroupType.MY_LUN_GUA]: 'SELECT chartId, at FROM tookPart WHERE userId = ?',
  [GroupType.MY_COLLECT]: `SELECT chartId, at FROM chartAttention JOIN chart ON chart.id = chartId
    WHERE chartAttention.userId = ? AND (paipanState <> 2 OR ${hasPart('chartAttention.userId')})`,
};

/** What a search in these lists is asked with. */
export const searchShape = {
  type1: whole(-1),
  searchText: text(100),
  start: whole(0),
  type: whole(0),
  currentPage: whole(1),
};

/** Without a group the list is flat. */
export type Wanted = {list: GroupType; userId: number; type: number; groupId?: number; type1?: number};
type Page = {start: number; limit?: number};

/** The menus name the charts without a category by their last place: 0 stands there for "not chosen". */
const UNCATEGORISED = 23;
const ALL = -1;

/** Everything that a list is taken from, with the values for it. The group is 0 for charts that stand in none. */
function source({list, userId, type, groupId, type1 = ALL}: Wanted) {
  const conditions = [READABLE];
  const values = [userId, userId, list, userId];
  // Six-line charts have no number of their own here: a request without a type gets all of them.
  if (type) {
    conditions.push('paiPanTypeId = ?');
    values.push(type);
  }
  if (groupId !== undefined) {
    conditions.push('coalesce(groupId, 0) = ?');
    values.push(groupId);
  }
  if (type1 !== ALL) {
    conditions.push('type1 = ?');
    values.push(type1 === UNCATEGORISED ? 0 : type1);
  }
  const sql = `FROM (${MEMBERS[list]}) AS member JOIN chart ON chart.id = member.chartId
    LEFT JOIN chartInGroup AS place ON place.userId = ? AND place.groupType = ? AND place.chartId = chart.id
    WHERE ${conditions.join(' AND ')}`;
  return {sql, values};
}

/** One page of a list, what came last first. */
export function chartsOf(db: Database, wanted: Wanted, {start, limit = 10}: Page) {
  const {sql, values} = source(wanted);
  const page = pageOf({start, limit});
  const charts = db.all<Chart>(
    `SELECT chart.* ${sql} ORDER BY member.at DESC, chart.id DESC ${page.sql}`,
    ...values,
    ...page.values,
  );
  return rowsOf(db, charts, wanted.userId);
}

/** How many charts a list holds. */
export function countOf(db: Database, wanted: Wanted) {
  const {sql, values} = source(wanted);
  return db.get<{n: number}>(`SELECT count(*) AS n ${sql}`, ...values)!.n;
}

/** How many charts each group holds, by its id; 0 is the default group. */
export function countsOf(db: Database, wanted: Wanted) {
  const {sql, values} = source(wanted);
  const counts = db.all<{id: number; n: number}>(
    `SELECT coalesce(groupId, 0) AS id, count(*) AS n ${sql} GROUP BY 1`,
    ...values,
  );
  return new Map(counts.map(({id, n}) => [id, n]));
}

/** The charts of a list in which all these words stand. Notes and names are for their owner alone. */
export function chartsWith(db: Database, {list, userId, type}: Wanted, words: string, {start, limit = 10}: Page) {
  const kind = list === GroupType.MY_PAI_PAN ? WORDS_OF_OWNER : WORDS_OF_READERS;
  const {sql, values} = source({list, userId, type});
  const ids = find(db, kind, words, {start, limit, among: {sql: `SELECT chart.id ${sql}`, values}});
  const charts = db.each<Chart>('id', 'SELECT * FROM chart WHERE id IN (SELECT value FROM json_each(?))', ids);
  return rowsOf(
    db,
    ids.map(id => charts(id)[0]),
    userId,
  );
}

type Standing = ReturnType<ReturnType<typeof standingsOf>>;

/** `isOwner` tells whether it is up to the viewer to say how things turned out, and `isForSale` whether they can ask masters for money. */
export type OwnRow = ChartRow & Standing & {isOwner: boolean; isForSale: boolean};

export function rowsOf(db: Database, charts: readonly Chart[], viewer: number): OwnRow[] {
  const standings = standingsOf(
    db,
    charts.map(({id}) => id),
  );
  const isInNeed = inNeedAmong(
    db,
    charts.filter(({userId}) => userId === viewer),
  );
  return charts.map(chart => {
    const isForSale = chart.userId === viewer && !isInNeed(chart) && !chart.isRemoved;
    const row = {...rowOf(db, chart, viewer, standings(chart.id)), isForSale};
    if (row.isOwner) return row;
    if (chart.isRemoved) return {...row, desc: REMOVED, picture: undefined};
    return isDeleted(chart) ? {...row, picture: undefined} : row;
  });
}

function rowOf(db: Database, chart: Chart, viewer: number, {isVerification, ...counts}: Standing) {
  const isOwner = chart.userId === viewer;
  const row = chartRow(chart);
  // Others don't learn how a plain chart turned out, nor a question whose reward still runs: they could write it as their answer.
  const isKept = !isOwner && (row.offerState === 1 || !row.isOpen);
  return {
    ...row,
    ...glimpseOf(db, chart),
    ...(isOwner && isOfBirth(chart) && {born: personsOf(chart)}),
    ...counts,
    isVerification: isKept ? 0 : isVerification,
    isOwner,
  };
}
