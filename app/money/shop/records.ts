import type {Reply} from '../../ground/network/contract.ts';

export type Product = Reply<'productAction', 'listByListType'>['data']['products'][number];
export type Line = Reply<'v2cart', 'list'>['data'][number];
export type Address = Reply<'v2address', 'list'>['data'][number];
export type Parcel = Reply<'v2orders', 'list'>['data'][number];

/** In whole yuan: prices have no smaller part. */
export const totalOf = (lines: readonly Pick<Line, 'goodsNowPrice' | 'count'>[]) =>
  lines.reduce((sum, {goodsNowPrice, count}) => sum + goodsNowPrice * count, 0);

/** One parcel, one freight: the dearest. */
export const freightOf = (lines: readonly Pick<Line, 'productFreight'>[]) =>
  Math.max(0, ...lines.map(({productFreight}) => productFreight));

/** Told when addresses or the cart have changed. */
export const SHOP_CHANGED = 'shopChanged';
