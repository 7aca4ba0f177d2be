import type {Feature} from '../../ground/feature.ts';
import {askPayment} from './orders.ts';
import {forgetBuyer, refundDesk, refundEnds, refundTie} from './refunds.ts';
import {addStandInPages} from './standIn.ts';
import {orderTables} from './tables.ts';

export {type Goods, type Order, provideGoods} from './goods.ts';
export {cancel as cancelOrder, nameOf, orderOf, ordersFor, returnCoupons, worthOf} from './orders.ts';
export {
  cameBackFor,
  earnLater,
  forgetCause,
  noteSentBack,
  refundOrder,
  refundsOf,
  restoreSales,
  returnSales,
  saleStands,
  waysBackOf,
} from './refunds.ts';
export {COINS, providePayments} from './providers.ts';
export {recharge} from './recharge.ts';
export {standIn, standInStore} from './standIn.ts';

export const orders: Feature = {
  tables: orderTables,
  routes: (site, {db}) => addStandInPages(site.open, db),
  jobs: {refundEnds},
  slowJobs: {askPayment},
  desk: refundDesk,
  ties: refundTie,
  leave: forgetBuyer,
};
