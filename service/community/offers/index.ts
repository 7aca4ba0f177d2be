import type {Feature} from '../../ground/feature.ts';
import {offerEnds} from './ending.ts';
import {offerTies} from './leaving.ts';
import {feedbackDue} from './feedback.ts';
import {offerAnnounced, offerOpens} from './publishing.ts';
import {seedOffers} from './seed.ts';
import {offerTables} from './tables.ts';

export {mustTakeOrders, tellWhoWaits} from './appointing.ts';
export {endIfForOne, restoreReward, rewardLate, rewardOf, returnReward} from './ending.ts';
export {askedRemoval} from './removing.ts';
export {tellOfSeats} from './seats.ts';
export {appointedUntil, askOneMaster, publishForNothing, releasePaipan} from './publishing.ts';
export {
  noteAnswer,
  type Offer,
  offerOf,
  type Place,
  placesOf,
  ReleaseMode,
  RUNNING,
  RUNNING_OFFERS,
  type RunningOffer,
  takePlace,
} from './offers.ts';

export const offers: Feature = {
  tables: offerTables,
  seed: seedOffers,
  jobs: {offerEnds, offerOpens, offerAnnounced, feedbackDue},
  ties: offerTies,
};
