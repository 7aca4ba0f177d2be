import {addBadgeCount} from '../../entrance/home/index.ts';
import {emitter, ListenerManager} from '../../ground/shell/ListenerManager.ts';
import {initStackPages, lazyPage} from '../../ground/shell/pages.ts';
import {initPowerConfig, needsLoginFor} from '../../ground/shell/powers.ts';
import {couponRemindStore} from './CouponRemindStore.ts';

export {useCouponFor} from './useCouponFor.ts';
export {Config as CouponConfig} from './Config.ts';
export * from './coupons.ts';
export {chooseCoupon} from './CouponWindow.tsx';

/** The purpose of coupons. */
export const CouponType = {SHOP_COUPON: 0, REWARD_COUPON: 1} as const;

declare module '../../ground/shell/pages.ts' {
  interface Pages {
    couponCardPag: {couponType?: number} | void;
  }
}

export function initCoupons() {
  initStackPages({couponCardPag: {screen: lazyPage(() => import('./CouponCardPag.tsx'), 'CouponCardPag')}});
  initPowerConfig({gotoConfig: {couponCardPag: needsLoginFor('登录后查看优惠券')}});
  addBadgeCount('personal', () => couponRemindStore.getUnReadNum(), 'couponCardPag');
  emitter.addListener(ListenerManager.NAME.login, isLogged =>
    isLogged ? void couponRemindStore.load() : couponRemindStore.clean(),
  );
  emitter.addListener(ListenerManager.NAME.userDataUpdated, () => void couponRemindStore.load());
}
