import type {Params} from '../../ground/network/contract.ts';

/** The goods, as their feature describes them. The service sets the price. */
export type PayData = Omit<Params<'payManager', 'createOrder'>, 'payType' | 'busType' | 'productType'> & {
  /** Opened when the payment is confirmed only after a restart. */
  gotoPageName?: string;
  gotoPageData?: object;
};
