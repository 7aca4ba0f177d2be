import type {Feature} from '../../ground/feature.ts';
import {placeJobs} from './places.ts';
import {seedHall} from './seed.ts';
import {hallTables} from './tables.ts';

export {whyNoGrab} from './grab.ts';

export const hall: Feature = {tables: hallTables, seed: seedHall, jobs: placeJobs};
