import type {Feature} from '../../ground/feature.ts';
import {readCharts, readChartsOf} from './readCharts.ts';
import {seedCases} from './seed.ts';
import {caseTables} from './tables.ts';
import {shownTold} from './told.ts';

export {readCharts, readChart, WORDS_OF_OWNER, WORDS_OF_READERS} from './readCharts.ts';
export {forgetTold, forgetToldPictures, toldName, toldOf} from './told.ts';

export const cases: Feature = {
  tables: caseTables,
  shows: shownTold,
  seed: seedCases,
  // Public questions have lost their person by now, and the search loses those words, too.
  leave: ({db, userId}) => readChartsOf(db, userId),
  // A search finds what was saved two seconds ago, and writes nothing itself.
  routines: {readCharts: {every: 2000, run: ({db}) => readCharts(db)}},
};
