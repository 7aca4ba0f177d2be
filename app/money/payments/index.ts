import {addBadgeCount} from '../../entrance/home/index.ts';
import {pageLeft} from '../../ground/shell/pageLeft.ts';
import {initStackPages, lazyPage} from '../../ground/shell/pages.ts';
import {gotoCheck} from '../../ground/shell/powers.ts';
import type {PayPageData} from './PayPageStore.ts';
import type {PayEnd} from './purchase.ts';
import {followPayments} from './followPayments.ts';
import {UserOrderStore} from './UserOrderStore.ts';

export {Config as PaymentConfig} from './Config.ts';
export {buyHere} from './BuySheet.tsx';
export {lastChoice} from './lastChoice.ts';
export {laterEnd} from './laterEnd.ts';
export {PayManager} from './PayManager.ts';
export {isStore, payMethods, usualMethod} from './payMethods.ts';
export {PaySign} from './PaySign.tsx';
export {type PayPageData, PayPageStore} from './PayPageStore.ts';
export {CouponRow, PayButton, PayWays} from './PayWays.tsx';
export {Unclear} from './Unclear.tsx';
export {COINS, type PayEnd, payOrder, purchase, queryPayOrder} from './purchase.ts';
export type {PayData} from './PayData.ts';
export {type Order, UserOrderStore} from './UserOrderStore.ts';
export {waitForPayment} from './waitForPayment.tsx';

declare module '../../ground/shell/pages.ts' {
  interface Pages {
    payPage: PayPageData;
    /** In developers' editions alone. */
    googlePayPage: void;
  }
}

/**
 * Opens the pay page and tells how it ended: `const {end} = await payFor({busType: 'VipBus', payData: {orderName, orderPrice}})` is
 * `paid`, `cancelled`, `failed`, or `open` while nobody knows yet.
 *
 * `buyHere` sells something on the page that shows it, in a sheet: a course while it is watched.
 *
 * A page that shows an order itself, as the shop's do, keeps a `PayPageStore` and draws `CouponRow`, `PayWays`, `PayButton` and
 * `Unclear` from it. To try a phone's store in the browser, set `payMethods.IAPPay.isShown`.
 */
export const payFor = (order: Omit<PayPageData, 'onEnd'>) =>
  new Promise<PayEnd>(resolve => {
    const page = {...order, onEnd: resolve};
    const left = gotoCheck('payPage', undefined, page).then(() => pageLeft(page));
    // A page whose code never came tells nothing. Any other has told by now: it is taken down before the navigator reports that.
    const end = () => resolve({end: 'cancelled'});
    void left.then(end, end);
  });

export function initPayments() {
  initStackPages({payPage: {screen: lazyPage(() => import('./PayPage.tsx'), 'PayPage')}});
  if (__DEV__)
    initStackPages({googlePayPage: {screen: lazyPage(() => import('./GooglePayPage.tsx'), 'GooglePayPage')}});
  UserOrderStore.addLoginListener();
  followPayments();
  addBadgeCount('personal', () => UserOrderStore.unreadNum, 'userOrder');
}
