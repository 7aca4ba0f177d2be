import type {Feature} from '../../ground/feature.ts';
import {HOUR, MINUTE} from '../../ground/limits.ts';
import {countAll, countAnswers} from './figures.ts';
import {seedRankings} from './seed.ts';
import {rankingTables} from './tables.ts';
import {drawRankings} from './weekly.ts';

export {type Figures, figuresOf, RELIABILITY, sumOf} from './figures.ts';
export {placeOf} from './weekly.ts';
export {getProfileRank, LEAST_CHARTS, rank, typeAccRateAction} from './actions.ts';

export const rankings: Feature = {
  tables: rankingTables,
  seed: seedRankings,
  leave: ({db, userId}) => void db.run('DELETE FROM ranking WHERE userId = ?', userId),
  routines: {
    answerCount: {every: MINUTE, run: ({db}) => countAnswers(db)},
    wholeCount: {every: 24 * HOUR, run: ({db}) => countAll(db)},
    weeklyRankings: {every: 5 * MINUTE, run: ({db}) => drawRankings(db)},
  },
};
