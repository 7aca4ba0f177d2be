import {AccessType, initStackPages, lazyPage} from '../../ground/shell/pages.ts';
import type {Line} from './records.ts';

export {ChartGoods} from './ChartGoods.tsx';

declare module '../../ground/shell/pages.ts' {
  interface Pages {
    ShopHomePage: void;
    /** `replyId` is the answer in which it was recommended. */
    ProductDetailPage: {productId: number; replyId?: number};
    ShoppingCartPage: void;
    ConfirmOrderPage: {lines: readonly Pick<Line, 'goodsId' | 'count'>[]; replyId?: number};
    AddressEditPage: {addressId?: number} | void;
    AllOrderPage: void;
  }
}

export function initShop() {
  const access = AccessType.ANON;
  initStackPages({
    ShopHomePage: {access, screen: lazyPage(() => import('./ShopHomePage.tsx'), 'ShopHomePage')},
    ProductDetailPage: {access, screen: lazyPage(() => import('./ProductDetailPage.tsx'), 'ProductDetailPage')},
    ShoppingCartPage: {screen: lazyPage(() => import('./ShoppingCartPage.tsx'), 'ShoppingCartPage')},
    ConfirmOrderPage: {screen: lazyPage(() => import('./ConfirmOrderPage.tsx'), 'ConfirmOrderPage')},
    AddressEditPage: {screen: lazyPage(() => import('./AddressEditPage.tsx'), 'AddressEditPage')},
    AllOrderPage: {screen: lazyPage(() => import('./AllOrderPage.tsx'), 'AllOrderPage')},
  });
}
