import type {Reply} from '../../ground/network/contract.ts';

export type Product = Reply<'productAction', 'listByListType'>['data']['products'][number];
export type Tag = Product['tags'][number];
export type Detail = Reply<'productAction', 'detail'>['data'];
export type Goods = Detail['product']['goodsList'][number];
export type Comment = Reply<'productComment', 'list'>['data'][number];
/** The order by which the service knows them. */
export const COMMENT_KINDS = ['全部', '好评', '有图', '中差评'];
export type Sale = Reply<'paymentRecord', 'list'>['data'][number];
export type Line = Reply<'v2cart', 'list'>['data'][number];
export type Address = Reply<'v2address', 'list'>['data'][number];
export type Order = Reply<'v2orders', 'list'>['data'][number];
export type Item = Order['items'][number];

export type Window = Reply<'masterRecommendGoods', 'selectProductWindow'>;
export type Recommended = Window['masterRecommendGoods'][number];

/** The way that has led a buyer to a product: an answer, or a master's recommendation. */
export type Led = {replyId?: number; recommendId?: number};

/** What somebody wants to buy. */
export type Wanted = readonly (Pick<Line, 'goodsId' | 'count'> & Partial<Pick<Line, 'cart_goods_id'>>)[];

/** In whole yuan: prices have no smaller part. */
export const totalOf = (lines: readonly Pick<Line, 'goodsNowPrice' | 'count'>[]) =>
  lines.reduce((sum, {goodsNowPrice, count}) => sum + goodsNowPrice * count, 0);

/** One parcel, one freight: the dearest. */
export const freightOf = (lines: readonly Pick<Line, 'productFreight'>[]) =>
  Math.max(0, ...lines.map(({productFreight}) => productFreight));

export const placeOf = ({province, city, area, street}: Pick<Address, 'province' | 'city' | 'area' | 'street'>) =>
  [province, city, area, street].filter(Boolean).join(' ');
