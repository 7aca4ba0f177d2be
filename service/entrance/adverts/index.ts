import type {Feature} from '../../ground/feature.ts';
import {advertPicture} from './actions.ts';
import {advertDesk} from './desk.ts';
import {advertTables} from './tables.ts';

export {advertise, advertStatistic} from './actions.ts';

export const adverts: Feature = {
  tables: advertTables,
  routes: (site, {db}) => site.broughtPictures('advert', md5 => advertPicture(db, md5)),
  desk: advertDesk,
};
