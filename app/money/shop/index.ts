import {AccessType, initStackPages, lazyPage} from '../../ground/shell/pages.ts';
import {initPowerConfig, needsLoginFor, setShopPageCheck} from '../../ground/shell/powers.ts';
import {findShop} from './askShop.ts';
import {isShopName, openShopName} from './names.ts';
import type {ProductPickerProps} from './ProductPicker.tsx';
import type {Led, Recommended, Wanted} from './records.ts';

export {favourableFor} from './favourableFor.tsx';
export {RecommendedGoods} from './RecommendedGoods.tsx';
export {insertVisitRecord, VisitType} from './insertVisitRecord.ts';
export {openShop} from './openShop.ts';

/** Opens the sheet with all ways to the people who answer for the shop. */
export const showCustomerService = async () => (await import('./customerService.tsx')).showCustomerService();

/** The shop on a sheet: somebody chooses a product that goes with what they advise. */
export const pickProduct = async (props: ProductPickerProps) =>
  (await import('./ProductPicker.tsx')).showProductPicker(props);

declare module '../../ground/shell/pages.ts' {
  interface Pages {
    /** `tab` is what shows first: the shop's own first page, the kinds of goods, the cart, the user's corner. */
    ShopHomePage: {tab?: number} | void;
    ProductListPage: {title?: string; listType?: number; productTypeId?: number; tagId?: number} | void;
    SearchResultsPage: {keyword?: string; hotSearch?: readonly string[]} | void;
    ProductDetailPage: {productId: number} & Led;
    /** `kind` is one of those that buyers tell apart: all, praise, with pictures, what they don't like. */
    CommentPage: {productId: number; kind?: number};
    TransactionRecordPage: {productId: number};
    ShoppingCartPage: void;
    ConfirmOrderPage: {lines: Wanted} & Led;
    /** `picks` where one is chosen for an order. */
    AddressPage: {picks?: boolean} | void;
    AddressEditPage: {addressId?: number} | void;
    /** `tab` is the list that shows first: all, to be paid, on their way, to be commented on, done. */
    AllOrderPage: {tab?: number} | void;
    goodsListPage: {userId: number};
    goodsEditPage: {goods?: Recommended} | void;
    masterProfitPage: void;
    recommendExplainPage: void;
  }
}

export function initShop() {
  const access = AccessType.ANON;
  findShop();
  setShopPageCheck(isShopName, openShopName);
  initPowerConfig({
    gotoConfig: {
      ShoppingCartPage: needsLoginFor('登录后查看购物车'),
      ConfirmOrderPage: needsLoginFor('登录后购买'),
      AddressPage: needsLoginFor('登录后管理收货地址'),
      AddressEditPage: needsLoginFor('登录后填写收货地址'),
      AllOrderPage: needsLoginFor('登录后查看订单'),
      CommentPage: needsLoginFor('登录后查看全部评价'),
    },
  });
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
    goodsListPage: {access, screen: lazyPage(() => import('./GoodsListPage.tsx'), 'GoodsListPage')},
    goodsEditPage: {screen: lazyPage(() => import('./GoodsEditPage.tsx'), 'GoodsEditPage')},
    masterProfitPage: {screen: lazyPage(() => import('./MasterProfitPage.tsx'), 'MasterProfitPage')},
    recommendExplainPage: {screen: lazyPage(() => import('./RecommendExplainPage.tsx'), 'RecommendExplainPage')},
    AllOrderPage: {screen: lazyPage(() => import('./AllOrderPage.tsx'), 'AllOrderPage')},
  });
}
