import {refuse} from '../../ground/action.ts';
import {BillKind, purseOf} from '../ledger/index.ts';
import type {Goods} from './goods.ts';

const LEAST = 1;
const MOST = 5000;

/** Coins for money, one for a yuan. How many is the buyer's choice. */
export const recharge: Goods = {
  offer({money}) {
    if (!Number.isInteger(money * 10) || money < LEAST || money > MOST) refuse(`请充值 ${LEAST} 到 ${MOST} 易币`);
    return {price: money * 10, name: `充值 ${money} 易币`};
  },
  payee: ({userId}) => purseOf(userId),
  kind: {to: BillKind.RECHARGE},
  deliver: () => {},
};
