/*
 * Gathers the tables, the seeds and the clearing up for a user's lists and groups into one
 * feature.
 */
import {type Feature, forgetRows} from '../../ground/feature.ts';
import {seedGroups} from './seed.ts';
import {mineTables} from './tables.ts';

export {chartsWith, GroupType, searchShape} from './lists.ts';
export {standingsOf} from './standing.ts';

export const mine: Feature = {
  tables: mineTables,
  seed: seedGroups,
  leave: forgetRows('chartInGroup', 'chartGroup', 'tookPart'),
};
