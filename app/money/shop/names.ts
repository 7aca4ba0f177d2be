import {gotoCheck} from '../../ground/shell/powers.ts';
import {openShop} from './openShop.ts';

const shop = (tab: number) => () => gotoCheck('ShopHomePage', undefined, {tab});
const orders = (tab: number) => () => gotoCheck('AllOrderPage', undefined, {tab});
const cart = () => gotoCheck('ShoppingCartPage');

/** Links, adverts and the service know more names than the shop has pages. */
const names: Readonly<Record<string, (data: any) => unknown>> = {
  HomePage: shop(0),
  ProductCategoryPage: shop(1),
  PersonalCenterPage: shop(3),
  WaitingForPaymentPage: orders(1),
  WaitingForDeliveryPage: orders(2),
  WaitingCommentPage: orders(3),
  pages_shopHome: shop(0),
  pages_shopWebHome: ({urlPath}) => openShop(targetOf(String(urlPath ?? ''))),
  page_productDetails: ({productId}) => openShop({type: 'PRODUCT_ID', value: productId}),
  page_confirmOrders: cart,
  page_payResult: orders(0),
  pages_userOrder: orders(0),
  pages_userCart: cart,
  pages_contactUs: async () => (await import('./customerService.tsx')).showCustomerService(),
};

export const isShopName = (name: string) => Object.hasOwn(names, name);
export const openShopName = (name: string, data: unknown) => void names[name](data ?? {});

/** The shop's web pages have numbers for their lists. */
const lists: Record<string, string> = {1: 'ALL_LIST', 2: 'HOT_PRODUCT_LIST', 3: 'NEW_PRODUCT_LIST'};

/** The target of a web page of the shop, such as "/product/goPay/11/7.html". */
function targetOf(path: string) {
  const [, page, value, tagId] =
    /^\/product\/(goPay|index|productList)\/\d+\/(\d+)\.html(?:\?tagId=(\d+))?$/.exec(path) ?? [];
  if (page === 'goPay') return {type: 'PRODUCT_ID', value};
  if (page === 'index') return {type: 'PRODUCT_TYPE_ID', value};
  if (tagId) return {type: 'TAG', value: tagId};
  return page ? {type: 'PRODUCT_TYPE', value: lists[value]} : {type: 'HOME'};
}
