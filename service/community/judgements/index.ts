import type {Feature} from '../../ground/feature.ts';
import {seedJudgements} from './seed.ts';
import {judgementTables} from './tables.ts';

export {judgementsOf, labelsOf} from './judgementsOf.ts';
export {keepJudgements, textOf} from './keepJudgements.ts';

export const judgements: Feature = {tables: judgementTables, seed: seedJudgements};
