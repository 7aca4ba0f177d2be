import type {Feature} from '../../ground/feature.ts';
import {advertDesk} from './desk.ts';
import {advertTables} from './tables.ts';

export {readPicture} from './desk.ts';
export {advertise, advertPicture, advertStatistic} from './actions.ts';

export const adverts: Feature = {tables: advertTables, desk: advertDesk};
