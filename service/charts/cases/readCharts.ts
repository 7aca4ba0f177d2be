import type {LyGuaxiang} from '../../../almanac/liuyao/index.ts';
import {FEATURES, featuresOf} from '../../../almanac/liuyao/features.ts';
import {typeNames} from '../../../almanac/liuyao/typeData.ts';
import type {Database} from '../../ground/database.ts';
import {some} from '../../ground/some.ts';
import {makeFindable} from '../../ground/search.ts';
import {
  type Chart,
  DELETED,
  FOUR_PILLARS,
  isDeleted,
  isOpenToAll,
  isPersonal,
  LIUYAO,
  liuyaoOf,
  meantCategory,
} from '../paipan/index.ts';
import {keepBirth} from './births.ts';
import {BITS, COLUMNS} from './tables.ts';

/** Words that every reader of the chart can find it by, and those that only its owner can. */
export const WORDS_OF_READERS = 'chart';
export const WORDS_OF_OWNER = 'ownChart';

/** How it turned out has shown, in the asker's words. */
const SHOWN = 3;

const PLACES = new Map(FEATURES.map((feature, place) => [feature, place]));

/** Columns of the case table in which a feature stands, with its bits in them. */
export function bitsOf(features: Iterable<string>): Map<number, number> {
  const bits = new Map<number, number>();
  for (const feature of features) {
    const place = PLACES.get(feature);
    if (place === undefined) continue;
    const column = Math.floor(place / BITS);
    bits.set(column, (bits.get(column) ?? 0) + 2 ** (place % BITS));
  }
  return bits;
}

const MOST = 100;

/** Works out what can be found of charts that are new or have changed, the oldest first. Answers whether some may be left. */
export const readCharts = (db: Database) =>
  some(db.all<Chart>(`${TO_READ} ORDER BY id LIMIT ${MOST}`), MOST, chart => read(db, chart));

/** Those that are still there. */
export function readChartsOf(db: Database, userId: number) {
  for (const chart of db.all<Chart>(`${TO_READ} WHERE userId = ? AND paipanState <> ${DELETED}`, userId))
    read(db, chart);
}

export function readChart(db: Database, id: number) {
  for (const chart of db.all<Chart>(`${TO_READ} WHERE id = ?`, id)) read(db, chart);
}

const TO_READ = 'SELECT chart.* FROM chartToRead JOIN chart ON id = chartId';

function read(db: Database, chart: Chart) {
  try {
    db.transaction(() => makeFound(db, chart));
  } catch (error) {
    // One chart with a fault must not keep everybody from searching.
    console.error(`Chart ${chart.id} can't be read:`, error);
  }
  db.run('DELETE FROM chartToRead WHERE chartId = ?', chart.id);
}

function makeFound(db: Database, chart: Chart) {
  const {id, paiPanTypeId, desc, myDescribe, name, type1, type2} = chart;
  const guaxiang = paiPanTypeId === LIUYAO ? liuyaoOf(chart) : undefined;
  const {type1Name, type2Name} = typeNames(type1, type2);
  const hexagrams = [guaxiang?.zhugua.name, guaxiang?.biangua.name];
  const open = [desc, ...(type1 ? [type1Name, type2Name] : []), ...hexagrams].filter(Boolean).join('\n');
  makeFindable(db, WORDS_OF_READERS, id, open);
  makeFindable(db, WORDS_OF_OWNER, id, isDeleted(chart) ? '' : [open, name, myDescribe].join('\n'));
  db.run('DELETE FROM caseChart WHERE chartId = ?', id);
  db.run('DELETE FROM caseBirth WHERE chartId = ?', id);
  if (!isCase(db, chart)) return;
  const {answers} = db.get<{answers: number}>(
    'SELECT count(*) AS answers FROM answer WHERE chartId = ? AND isRemoved = 0',
    id,
  )!;
  if (guaxiang) keepCase(db, {...chart, ...meantCategory(chart)}, guaxiang, answers);
  if (paiPanTypeId === FOUR_PILLARS) keepBirth(db, chart, answers);
}

/** Published, and its end is known. */
function isCase(db: Database, chart: Chart) {
  const {id, userId} = chart;
  // What was asked of certain masters, or for so much that only examined ones get to read it, is no case for everybody.
  if (!isOpenToAll(chart) || isPersonal(chart) || isDeleted(chart)) return false;
  return Boolean(
    db.get(
      `SELECT 1 FROM remark WHERE chartId = ? AND userId = ? AND ${JUDGED}
       UNION ALL SELECT 1 FROM unifyFb WHERE chartId = ? AND isVerification = ${SHOWN}`,
      id,
      userId,
      id,
    ),
  );
}

function keepCase(db: Database, chart: Chart, guaxiang: LyGuaxiang, answers: number) {
  const {id, type1, type2, offerStopTime, saveTime} = chart;
  if (!type1) return;
  const features = Object.fromEntries(
    Array.from(bitsOf(featuresOf(guaxiang)), ([column, bits]) => [`f${column}`, bits]),
  );
  db.insert('caseChart', {
    type1,
    chartId: id,
    type2,
    opensAt: offerStopTime ?? 0,
    at: saveTime,
    answers,
    main: guaxiang.zhugua.name,
    changed: guaxiang.biangua.name,
    ...NONE,
    ...features,
  });
}

/** The asker has said of an answer, once the matter was over, that it was accurate or that it was not. */
export const JUDGED = 'evaluation IN (1, 2)';
export const ACCURATE = 1;

const NONE = Object.fromEntries(Array.from({length: COLUMNS}, (_, column) => [`f${column}`, 0]));
