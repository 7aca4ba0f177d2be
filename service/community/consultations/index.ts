import type {Feature} from '../../ground/feature.ts';
import {consultationLapses} from './oneToOne.ts';
import {consultationTables} from './tables.ts';

export {oneToOne} from './oneToOne.ts';

export const consultations: Feature = {tables: consultationTables, jobs: {consultationLapses}};
