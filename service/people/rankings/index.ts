import {type Feature, forgetRows} from '../../ground/feature.ts';
import {HOUR, MINUTE} from '../../ground/limits.ts';
import {countAnew, countSome} from './figures.ts';
import {seedRankings} from './seed.ts';
import {rankingTables} from './tables.ts';
import {drawRankings} from './weekly.ts';

export {type Figures, figuresOf, RELIABILITY, sumOf} from './figures.ts';
export {placeOf} from './weekly.ts';
export {LEAST_CHARTS} from '../../ground/account/index.ts';
export {getProfileRank, rank, strongPoints, typeAccRateAction} from './actions.ts';

export const rankings: Feature = {
  tables: rankingTables,
  seed: seedRankings,
  leave: forgetRows('ranking', 'toCount'),
  routines: {
    answerCount: {every: MINUTE, run: ({db}) => countSome(db)},
    wholeCount: {every: 24 * HOUR, run: ({db}) => void countAnew(db)},
    weeklyRankings: {every: 5 * MINUTE, run: ({db}) => drawRankings(db)},
  },
};
