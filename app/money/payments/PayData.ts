import type {Params} from '../../ground/network/contract.ts';

/** The goods, as their feature describes them. The service sets the price. */
export type PayData = Omit<Params<'payManager', 'createOrder'>, 'payType' | 'busType' | 'productType'> & {
  /** Shows what was bought, for a buyer who has left the payment before it was confirmed. Without it their orders do. */
  gotoPageName?: string;
  gotoPageData?: object;
};
