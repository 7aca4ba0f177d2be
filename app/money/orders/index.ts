/*
 * Registers the order pages and gives other modules Refund and payCheck, so that they needn't
 * reach into this folder.
 */
import {initStackPages, lazyPage} from '../../ground/shell/pages.ts';
import {initPowerConfig, needsLoginFor} from '../../ground/shell/powers.ts';

export {Refund} from './Refund.tsx';
export {payCheck} from './UserOrderUtil.ts';

/**
 * Adds the pages to the shared type; verifyOrderPage alone takes data, the id of the order.
 */
declare module '../../ground/shell/pages.ts' {
  interface Pages {
    userOrder: void;
    searchOrderPage: void;
    verifyOrderPage: {userOrderId: number};
  }
}

export function initOrders() {
  initStackPages({
    userOrder: {
      screen: lazyPage(() => import('./UserOrderPage.tsx'), 'UserOrderPage'),
      formerNames: ['releaseFailPage'],
    },
    searchOrderPage: {screen: lazyPage(() => import('./UserOrderSearchPage.tsx'), 'UserOrderSearchPage')},
    verifyOrderPage: {screen: lazyPage(() => import('./VerifyOrderPage.tsx'), 'VerifyOrderPage')},
  });
  // All three pages share one login requirement, with the words that it gives as the reason.
  const needed = needsLoginFor('登录后查看订单');
  initPowerConfig({gotoConfig: {userOrder: needed, searchOrderPage: needed, verifyOrderPage: needed}});
}
