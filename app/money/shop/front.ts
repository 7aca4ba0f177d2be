import {makeAutoObservable, observableRef, runInAction} from 'mobx';
import {PagedList} from '../../ground/kit/PagedList.ts';
import type {Reply} from '../../ground/network/contract.ts';
import {askShop} from './askShop.ts';
import {fetchProducts} from './productsOf.ts';
import type {Product} from './records.ts';

export type Home = Reply<'homePage', 'list'>['data'];

/** The first page of the shop. It stays while the app runs, so a user who comes back sees it at once. */
class Front {
  home: Home | undefined = undefined;
  /** All products; with the first of them comes what stands above them. */
  readonly products = new PagedList<Product>(
    async next => {
      const home = next.page === 1 ? askShop('homePage', 'list') : undefined;
      const [products, fresh] = await Promise.all([fetchProducts({}, next), home]);
      if (fresh) runInAction(() => (this.home = fresh));
      return products;
    },
    {id: ({productId}) => productId},
  );

  constructor() {
    makeAutoObservable(this, {home: observableRef, products: false});
  }

  /** Asks anew what was there before. */
  enter() {
    if (this.products.page > 0) void this.products.refresh();
  }
}

export const front = new Front();
