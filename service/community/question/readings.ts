import {readBirth} from '../../../almanac/fortune/index.ts';
import {cardFor, isForReaders} from '../../../almanac/liuyao/asked/cardFor.ts';
import {type Interpretation, interpret} from '../../../almanac/liuyao/interpretation/interpret.ts';
import type {Database} from '../../ground/database.ts';
import {stands} from '../../ground/desk/index.ts';
import {peopleIn, rewardsOf, shownReward} from '../../money/rewards/index.ts';
import {
  baziOf,
  cardOf,
  type Chart,
  chartPage,
  FOUR_PILLARS,
  LIUYAO,
  MOST_OPEN_LEVEL,
} from '../../charts/paipan/index.ts';
import {refuse} from '../../ground/action.ts';
import {dayOf} from '../../ground/beijing.ts';
import {Evaluation} from './kinds.ts';
import {moment} from './moment.ts';
import {peopleOf, READER, type Who} from './people.ts';
import {openReadings} from './readingLock.ts';
import {exprReply, namedIn, type RemarkRow, remarksBelow} from './remarks.ts';
import type {Scene} from './scene.ts';

type ReadingRow = {
  id: number;
  chartId: number;
  exprId: number;
  content: string;
  yingQi: string;
  resolve: string;
  level: number;
  label: string;
  at: number;
};

const MAN = 1;

/** By the type of the chart. Its readings stay as they were made: years are counted from its own. */
const readers: Record<number, (db: Database, chart: Chart) => Interpretation[]> = {
  [LIUYAO](db, chart) {
    const card = readCard(db, chart);
    if (card.shows !== 'reading') return [];
    return interpret(chartPage(db, chart, chart.userId).guaxiang, {...card.asked, theTime: chart.theTime});
  },
  [FOUR_PILLARS](_, chart) {
    const {hePan, ...birth} = baziOf(chart);
    // Two people are compared by those who know them.
    if (hePan) return [];
    const year = Number(dayOf(chart.saveTime).slice(0, 4));
    return readBirth(birth, {isMan: chart.sex === MAN, type1: chart.type1, year});
  },
};

/** The service's readings of a chart. They are worked out when somebody first asks for them, and kept. */
function rowsOf({db, chart, isAsker}: Scene) {
  keepReadings(db, chart);
  const isRead = isAsker ? cardOf(db, chart).shows === 'reading' : isForReaders(chart);
  if (chart.paiPanTypeId === LIUYAO && !isRead) return [];
  return db.all<ReadingRow>('SELECT * FROM reading WHERE chartId = ? ORDER BY level DESC, id', chart.id);
}

/** The readings that lie open to the viewer, and the subjects of those that they would have to pay for. */
export function sortedReadings(scene: Scene) {
  const rows = rowsOf(scene);
  const free = rows.length ? openReadings(scene) : 0;
  return {open: rows.slice(0, free), locked: rows.slice(free).map(({label}) => label)};
}

export const readableReading = (scene: Scene, id: number) =>
  sortedReadings(scene).open.find(row => row.id === id) ?? refuse('没有找到这条解读');

/** Readings that lie open to the viewer, with what is said below them. */
export function readingsOf(scene: Scene, extraLimit = 0, rows = sortedReadings(scene).open) {
  const {db} = scene;
  const ids = rows.map(({id}) => id);
  const rules = rows.map(({exprId}) => exprId);
  const remarks = remarksBelow(scene, 'readingId', ids);
  const counters = countersOf(db, rules);
  const elsewhere = judgementsElsewhere(scene, rules, extraLimit);
  const thanks = rewardsOf(db, ids.map(thanked));
  const who = peopleOf(scene, [
    ...remarks.people,
    ...elsewhere.people,
    ...ids.flatMap(id => peopleIn(thanks(thanked(id)))),
  ]);
  return rows.map(row => ({
    id: row.id,
    dataType: 1 as const,
    exprId: row.exprId,
    srcTrueResult: row.content,
    yingQi: row.yingQi,
    resolve: row.resolve,
    level: row.level,
    labels: [{labelName: row.label, labId: row.exprId, parentId: 0}],
    userId: READER.id,
    user: READER,
    creationDate: row.at,
    rewards: thanks(thanked(row.id)).map(reward => shownReward(reward, who, READING, scene.viewer)),
    ...counters(row.exprId),
    ...remarks.of(row.id, who),
    extraReplys: elsewhere.of(row.exprId, who),
  }));
}

/** The app's number for what was thanked for. */
const READING = 1;
const thanked = (id: number) => `reading ${id}`;

/**
 * Another question asks for another use god, and a birth is read for a man or a woman. Readings that people have talked about by
 * then stay as they were.
 */
export function keepReadings(db: Database, chart: Chart) {
  const read = readers[chart.paiPanTypeId];
  if (!read || chart.id <= 0) return;
  const isBirth = chart.paiPanTypeId === FOUR_PILLARS;
  const question = isBirth ? `${chart.type1} ${chart.sex}` : questionOf(db, chart);
  const before = db.get<{question: string}>('SELECT question FROM readFor WHERE chartId = ?', chart.id);
  if (before?.question === question) return;
  if (before && hasBeenTalkedAbout(db, chart.id)) return;
  db.run('INSERT OR REPLACE INTO readFor (chartId, type1, question) VALUES (?, ?, ?)', chart.id, chart.type1, question);
  db.run('DELETE FROM reading WHERE chartId = ?', chart.id);
  const at = moment();
  for (const reading of read(db, chart)) db.insert('reading', {...rowOf(reading), chartId: chart.id, at});
}

/** What others read as well says nothing of what its asker has pressed. */
const readCard = (db: Database, chart: Chart) => (isForReaders(chart) ? cardFor(chart) : cardOf(db, chart));

/** What is read. It names no need, since it may outlive its asker. */
function questionOf(db: Database, chart: Chart) {
  const card = readCard(db, chart);
  return card.shows === 'reading' ? `${card.asked.type1} ${card.asked.type2} ${card.asked.desc}` : HELD;
}

/** No question begins like this: a category comes first. */
const HELD = '-';

const hasBeenTalkedAbout = (db: Database, chartId: number) =>
  db.get('SELECT 1 FROM remark WHERE chartId = ? AND readingId IS NOT NULL', chartId) ??
  db.get('SELECT 1 FROM readersVote JOIN reading ON reading.id = readingId WHERE chartId = ?', chartId);

const rowOf = ({rule, label, text, yingQi, advice, level}: Interpretation) => ({
  exprId: rule,
  label,
  content: text,
  yingQi,
  resolve: advice,
  level,
});

/** How askers have judged the readings of each of these rules. */
export function countersOf(db: Database, rules: readonly number[]) {
  const rows = db.each<{exprId: number; evaluation: number; n: number}>(
    'exprId',
    'SELECT * FROM ruleTally WHERE exprId IN (SELECT value FROM json_each(?))',
    rules,
  );
  return (rule: number) => {
    const counted = (evaluation: number) => rows(rule).find(row => row.evaluation === evaluation)?.n ?? 0;
    return {
      accuracyNum: counted(Evaluation.accurate),
      inaccuracyNum: counted(Evaluation.inaccurate),
      toVerifyNum: counted(Evaluation.toVerify),
      insentienceNum: counted(Evaluation.noSense),
      uncertainNum: counted(Evaluation.uncertain),
    };
  };
}

/** To be called before a new judgement is kept: it takes the place of the asker's last one. */
export function tally(db: Database, readingId: number, exprId: number, evaluation: number) {
  const last = db.get<{evaluation: number}>(
    'SELECT evaluation FROM remark WHERE readingId = ? AND evaluation > 0 ORDER BY id DESC LIMIT 1',
    readingId,
  );
  const add = (to: number, n: number) =>
    db.run('INSERT INTO ruleTally VALUES (?, ?, ?) ON CONFLICT DO UPDATE SET n = n + excluded.n', exprId, to, n);
  if (last) add(last.evaluation, -1);
  add(evaluation, 1);
}

/** Everybody may read the question with its talk. Asks the time as its value. */
export const TALK_IS_OPEN = `paipantype = 0 AND paipanState = 0 AND chart.isRemoved = 0 AND priceLevel <= ${MOST_OPEN_LEVEL}
  AND coalesce(offerStopTime, 0) < ?`;

/** How readings by the same rules did on other charts, as far as their talks are open to everybody: the latest of each rule. */
function judgementsElsewhere(scene: Scene, rules: readonly number[], limit: number) {
  const latest = scene.db.each<RemarkRow>(
    'exprId',
    `SELECT remark.*, ${READER.id} AS authorId FROM json_each(?) AS rule JOIN remark ON remark.id IN (
       SELECT said.id FROM remark AS said JOIN chart ON chart.id = said.chartId
       WHERE exprId = rule.value AND evaluation > ${Evaluation.none} AND ${stands('said.content')} AND chart.id <> ?
         AND ${TALK_IS_OPEN}
       ORDER BY said.id DESC LIMIT ?)
     ORDER BY remark.id DESC`,
    limit > 0 ? rules : [],
    scene.chart.id,
    Date.now(),
    Math.min(limit, 20),
  );
  const of = (rule: number) => (limit > 0 ? latest(rule) : []);
  return {
    people: namedIn(rules.flatMap(of)),
    of: (rule: number, who: Who) => of(rule).map(row => exprReply({...scene, isOffering: false}, who, row)),
  };
}
