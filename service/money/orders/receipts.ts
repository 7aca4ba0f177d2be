import {refuse} from '../../ground/action.ts';
import type {JobContext} from '../../ground/jobs.ts';
import {transact} from '../../ground/transact.ts';
import {backAsCoins, orderOf, type OrderRow, type Outcome, outcomeOf, PAID_BACK, paid} from './orders.ts';
import {isStore, saleOf} from './providers.ts';
import {soldFor} from './recharge.ts';

/**
 * A sale of a phone's store counts once, for the order that it was made for. The phone brings the receipt until it has heard our
 * answer. That may be often, and after the order was given up or paid in another way. Then the buyer gets the money in coins.
 */
export async function takeReceipt(context: JobContext, {id, userId}: OrderRow, receipt: string): Promise<Outcome> {
  const sale = await saleOf(receipt);
  if (sale?.orderId !== id) refuse('没有找到这笔购买');
  return transact(context, push => {
    const {db} = context;
    const order = orderOf(db, userId, id);
    const isNew = db.run('INSERT OR IGNORE INTO storeSale (id, orderId) VALUES (?, ?)', sale.id, id) > 0;
    // A buyer chooses the product in the phone's store, so a cheap one must not pay for something dear.
    const isFor = order.state !== 'paid' && isStore(order.payType) && order.cents === sale.cents;
    if (isNew && isFor) return paid(order, {db, push});
    // The order may be meant to be paid in another way by now.
    if (isNew) backAsCoins(db, {...order, payType: sale.payType}, `sale ${sale.id}`, soldFor(sale.cents));
    return order.state === 'paid' ? outcomeOf(order) : PAID_BACK;
  });
}
