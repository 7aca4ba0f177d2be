import {vendorKit} from './vendorKit';

/** What the phone's store has sold for an order of ours. */
export type StoreSale = {orderId: number; receipt: string};

export type StoreProduct = {productId: string; title: string; localizedPrice: string; description: string};

type Kit = {
  products(ids: readonly string[]): Promise<StoreProduct[]>;
  buy(product: {productId: string; orderId: number}): Promise<boolean>;
  unfinished(): Promise<StoreSale[]>;
  finish(receipt: string): Promise<void>;
};

const withKit = vendorKit<Kit>('InAppPurchases');

export const appStore = {
  /** What the store offers under these ids. */
  products: (ids: readonly string[]) => withKit(kit => kit.products(ids)),

  /** Lets the user buy in the store's own sheet; false when they have left it. The store notes for which order. */
  buy: (product: {productId: string; orderId: number}) => withKit(kit => kit.buy(product)),

  /** The store keeps each sale until it is finished, also over a restart: so long the money may not have reached the service. */
  unfinished: () => withKit(kit => kit.unfinished()).catch((): StoreSale[] => []),
  finish: (receipt: string) => withKit(kit => kit.finish(receipt)),
};
