import {initStackPages, lazyPage} from '../../ground/shell/pages.ts';

export {Refund} from './Refund.tsx';
export {payCheck} from './UserOrderUtil.ts';

declare module '../../ground/shell/pages.ts' {
  interface Pages {
    userOrder: void;
    searchOrderPage: void;
    verifyOrderPage: {userOrderId: number};
  }
}

export function initOrders() {
  initStackPages({
    userOrder: {screen: lazyPage(() => import('./UserOrderPage.tsx'), 'UserOrderPage')},
    searchOrderPage: {screen: lazyPage(() => import('./UserOrderSearchPage.tsx'), 'UserOrderSearchPage')},
    verifyOrderPage: {screen: lazyPage(() => import('./VerifyOrderPage.tsx'), 'VerifyOrderPage')},
  });
}
