/*
 * Joins the coupons to the app and passes on what other features use of them. `initCoupons`
 * registers the page, which is imported only when needed, asks for a login before it, and adds a
 * badge that reads `newCoupons`.
 */
import {addBadgeCount} from '../../entrance/home/index.ts';
import {emitter, ListenerManager} from '../../ground/shell/ListenerManager.ts';
import {initStackPages, lazyPage} from '../../ground/shell/pages.ts';
import {initPowerConfig, needsLoginFor} from '../../ground/shell/powers.ts';
import {newCoupons} from './newCoupons.ts';

export {useCouponFor} from './useCouponFor.ts';
export {Config as CouponConfig} from './Config.ts';
export * from './coupons.ts';
export {chooseCoupon} from './CouponWindow.tsx';

/**
 * Adds the page to the typed list of pages; its data may be left out, and so may the kind in it.
 */
declare module '../../ground/shell/pages.ts' {
  interface Pages {
    couponCardPag: {couponType?: number} | void;
  }
}

export function initCoupons() {
  initStackPages({couponCardPag: {screen: lazyPage(() => import('./CouponsPage.tsx'), 'CouponsPage')}});
  initPowerConfig({gotoConfig: {couponCardPag: needsLoginFor('登录后查看优惠券')}});
  // There is something new, however much: the list says how many.
  addBadgeCount('personal', () => Number(!!newCoupons.value?.length), 'couponCardPag');
  // The login event also comes with a falsy value, and then nothing is loaded.
  emitter.addListener(ListenerManager.NAME.login, isLogged => void (isLogged && newCoupons.load()));
  emitter.addListener(ListenerManager.NAME.userDataUpdated, () => void newCoupons.load());
}
