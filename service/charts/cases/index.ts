import type {Feature} from '../../ground/feature.ts';
import {unreadOf} from '../paipan/index.ts';
import {readCharts, readChartsOf} from './readCharts.ts';
import {seedCases} from './seed.ts';
import {caseTables} from './tables.ts';
import {forgetTold, shownTold} from './told.ts';

export {readCharts, WORDS_OF_OWNER, WORDS_OF_READERS} from './readCharts.ts';
export {forgetTold, forgetToldPictures, toldName, toldOf} from './told.ts';

export const cases: Feature = {
  tables: caseTables,
  shows: shownTold,
  seed: seedCases,
  leave(context) {
    const {db, userId} = context;
    forgetTold(context, unreadOf(db, userId));
    // The charts have lost their words by now, and the search loses them, too.
    readChartsOf(db, userId);
  },
  // A search finds what was saved two seconds ago, and writes nothing itself.
  routines: {readCharts: {every: 2000, run: ({db}) => readCharts(db)}},
};
