import {askerHasLeft, emptyDeleted, forgetReader} from './leaving.ts';
import type {Feature} from '../../ground/feature.ts';
import {seedAnswers} from './seed.ts';
import {questionTables} from './tables.ts';
import {shownWords} from './shows.ts';
import {HOUR} from '../../ground/limits.ts';
import {clearAnswersOpened} from './scene.ts';

export {adviceStands} from './fateAdvice.ts';
export {readingsForSale} from './paidReadings.ts';
export {countOutcomes, outcomesAmong} from './outcomes.ts';
export {answerRemoval, outcomeRemoval, remarkRemoval, reportedReading, subRemarkRemoval} from './removing.ts';
export {rewardedAnswers} from './rewardedAnswers.ts';

export const questions: Feature = {
  tables: questionTables,
  shows: shownWords,
  seed: seedAnswers,
  leave: forgetReader,
  jobs: {askerHasLeft},
  routines: {
    clearAnswersOpened: {every: HOUR, run: ({db}) => clearAnswersOpened(db)},
    emptyDeleted: {every: 2000, run: emptyDeleted},
  },
};
