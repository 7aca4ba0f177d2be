import {refuse} from '../../ground/action.ts';
import {BillKind, purseOf} from '../../ground/ledger/index.ts';
import type {Goods} from './goods.ts';
import {COINS} from './providers.ts';

const LEAST = 1;
const MOST = 5000;

/** The coins that phones' stores sell, with the yuan that they take for them. The stores keep a part of that. */
const IN_STORES: Readonly<Record<number, number>> = {20: 30, 48: 68, 98: 128, 218: 288, 368: 488, 768: 998};

/** The coins, in tenths, that a product of a store brings by itself, whatever it was ordered for. */
export function soldFor(cents: number) {
  const coins = Object.keys(IN_STORES).find(each => IN_STORES[Number(each)] * 100 === cents);
  return coins ? Number(coins) * 10 : Math.floor(cents / 10);
}

/** Coins for money, one for a yuan. How many is the buyer's choice. */
export const recharge: Goods = {
  offer({money, payType}) {
    if (payType === COINS) refuse('易币不能用来充值');
    if (!Number.isInteger(money * 10) || money < LEAST || money > MOST) refuse(`请充值 ${LEAST} 到 ${MOST} 易币`);
    return {price: money * 10, name: `充值 ${money} 易币`, inStores: IN_STORES[money] ?? 0};
  },
  payee: ({userId}) => purseOf(userId),
  kind: {to: BillKind.RECHARGE},
  deliver: () => {},
};
