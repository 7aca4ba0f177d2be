import type {Feature} from '../../ground/feature.ts';
import {readCharts, readChartsOf} from './readCharts.ts';
import {seedCases} from './seed.ts';
import {caseTables} from './tables.ts';

export {readCharts, WORDS_OF_OWNER, WORDS_OF_READERS} from './readCharts.ts';
export {toldName, toldOf} from './told.ts';

export const cases: Feature = {
  tables: caseTables,
  seed: seedCases,
  // The charts have lost their words by now, and the search loses them, too.
  leave: ({db, userId}) => readChartsOf(db, userId),
  // Searches read what is new themselves. This is for a service that comes to many charts at once, as after an update.
  routines: {readCharts: {every: 5000, run: ({db}) => readCharts(db, 500)}},
};
