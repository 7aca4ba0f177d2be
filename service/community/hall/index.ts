import {type Feature, forgetRows} from '../../ground/feature.ts';
import {giveBackPlaces} from './appointments.ts';
import {placeJobs} from './places.ts';
import {seedHall} from './seed.ts';
import {hallTables} from './tables.ts';

export {whyNoGrab} from './grab.ts';
export {losePlace, regainPlace, whyNotAgain} from './places.ts';

export const hall: Feature = {
  tables: hallTables,
  seed: seedHall,
  jobs: placeJobs,
  stop: giveBackPlaces,
  leave(context) {
    forgetRows('appointSwitch')(context);
    for (const table of ['masterInvite', 'placeLeft'])
      context.db.run(`DELETE FROM ${table} WHERE masterId = ?`, context.userId);
  },
};
