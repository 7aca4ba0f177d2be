import {AccessType, initStackPages, lazyPage} from '../../ground/shell/pages.ts';
import {findShop} from './askShop.ts';
import type {ProductPickerProps} from './ProductPicker.tsx';
import type {Wanted} from './records.ts';

export {ChartGoods} from './ChartGoods.tsx';
export {ProductRecommendView} from './ProductRecommendView.tsx';
export {openShop} from './openShop.ts';

/** Opens the sheet with all ways to whoever answers for the shop. */
export const showCustomerService = async () => (await import('./customerService.tsx')).showCustomerService();

/** The shop on a sheet: somebody chooses a product that goes with what they advise. */
export const pickProduct = async (props: ProductPickerProps) =>
  (await import('./ProductPicker.tsx')).showProductPicker(props);

declare module '../../ground/shell/pages.ts' {
  interface Pages {
    ShopHomePage: void;
    ProductListPage: {title?: string; listType?: number; productTypeId?: number; tagId?: number} | void;
    SearchResultsPage: {keyword?: string; hotSearch?: readonly string[]} | void;
    /** `replyId` is the answer in which it was recommended. */
    ProductDetailPage: {productId: number; replyId?: number};
    CommentPage: {productId: number};
    TransactionRecordPage: {productId: number};
    ShoppingCartPage: void;
    ConfirmOrderPage: {lines: Wanted; replyId?: number};
    /** `picks` where one is chosen for an order. */
    AddressPage: {picks?: boolean} | void;
    AddressEditPage: {addressId?: number} | void;
    /** `tab` is the list that shows first: all, to be paid, on their way, to be commented on, done. */
    AllOrderPage: {tab?: number} | void;
  }
}

export function initShop() {
  const access = AccessType.ANON;
  findShop();
  initStackPages({
    ShopHomePage: {access, screen: lazyPage(() => import('./ShopHomePage.tsx'), 'ShopHomePage')},
    ProductListPage: {access, screen: lazyPage(() => import('./ProductListPage.tsx'), 'ProductListPage')},
    SearchResultsPage: {access, screen: lazyPage(() => import('./SearchResultsPage.tsx'), 'SearchResultsPage')},
    ProductDetailPage: {access, screen: lazyPage(() => import('./ProductDetailPage.tsx'), 'ProductDetailPage')},
    CommentPage: {access, screen: lazyPage(() => import('./CommentPage.tsx'), 'CommentPage')},
    TransactionRecordPage: {
      access,
      screen: lazyPage(() => import('./TransactionRecordPage.tsx'), 'TransactionRecordPage'),
    },
    ShoppingCartPage: {screen: lazyPage(() => import('./ShoppingCartPage.tsx'), 'ShoppingCartPage')},
    ConfirmOrderPage: {screen: lazyPage(() => import('./ConfirmOrderPage.tsx'), 'ConfirmOrderPage')},
    AddressPage: {screen: lazyPage(() => import('./AddressPage.tsx'), 'AddressPage')},
    AddressEditPage: {screen: lazyPage(() => import('./AddressEditPage.tsx'), 'AddressEditPage')},
    AllOrderPage: {screen: lazyPage(() => import('./AllOrderPage.tsx'), 'AllOrderPage')},
  });
}
