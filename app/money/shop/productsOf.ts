/*
 * Makes paged lists of the shop's products, either by list type, product type or tag, or as
 * suggestions beside another product. `PagedList` passes the page to load to the fetching
 * function, and `productId` tells the entries apart.
 */
import {type NextPage, PagedList} from '../../ground/kit/PagedList.ts';
import {askShop} from './askShop.ts';
import type {Product} from './records.ts';

export const ListType = {ALL: 0, NEW: 1, HOT: 2} as const;
export type Which = {listType?: number; productTypeId?: number; tagId?: number};

export const productsOf = (which: Which) =>
  new PagedList<Product>(next => fetchProducts(which, next), {id: ({productId}) => productId});

/**
 * The keys of `which` go to the service as they are; `page` is renamed to `pageNum`.
 */
export const fetchProducts = async (which: Which, {page: pageNum, limit}: NextPage) =>
  (await askShop('productAction', 'listByListType', {...which, pageNum, limit})).products;

/** Other products that somebody who looks at this one, or at none, may like. */
export const moreThan = (productId = 0) =>
  new PagedList<Product>(
    async ({page: pageNum, limit}) => (await askShop('productAction', 'list', {productId, pageNum, limit})).products,
    {id: product => product.productId},
  );
