/*
 * Connects the adverts to the launch module by handing it functions to list, count and open them,
 * so that it need not import this one.
 */
import {provideAdverts, uncounted} from '../launch/index.ts';
import {ADVERTISING_LOCATION, AdvertiseController} from './AdvertiseController.ts';
import {AdvertStatisticManager} from './AdvertStatisticManager.ts';

export type {Advert} from './Advert.ts';
export {AdvertiseSwiper} from './AdvertiseSwiper.tsx';
export {ADVERTISING_LOCATION, AdvertiseController} from './AdvertiseController.ts';
export {AdvertStatisticManager} from './AdvertStatisticManager.ts';

export function initAdverts() {
  // `splice(0)` empties the shared array while passing on its entries, so adverts shown before
  // this point are reported once and not again.
  AdvertStatisticManager.addShowOrdinaryAdvEvent(uncounted.splice(0));
  provideAdverts({
    listForCasting: () => AdvertiseController.getAdvertisesByLocationId(ADVERTISING_LOCATION.LY_HOME_BOTTOM),
    countShown: AdvertStatisticManager.addShowOrdinaryAdvEvent,
    jumpAdvertise: AdvertiseController.jumpAdvertise,
  });
}
