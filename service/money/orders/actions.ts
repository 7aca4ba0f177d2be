import {action, refuse, slowUserAction, text, type UserContext, whole} from '../../ground/action.ts';
import {wantedShape} from './goods.ts';
import {askLater, end, orderOf, type Outcome, placeOrder, settle} from './orders.ts';
import {COINS, providerOf, type Verdict} from './providers.ts';

const PAY_STATE: Record<Verdict, number> = {paid: 1000, open: 2000, failed: 3000, cancelled: 6001};
const CANCELLED = '6001';
const words: Partial<Record<Verdict, string>> = {paid: '支付成功', failed: '支付失败', cancelled: '已取消支付'};

export const payManager = {
  /** Keeps the order, then tells the payment service of it. The reply is what the phone's kit for that service needs. */
  createOrder: slowUserAction(wantedShape, async (wanted, context) => {
    const {db, userId} = context;
    if (wanted.orderId) await closeEarlier(wanted.orderId, context);
    const order = db.transaction(() => placeOrder(db, userId, wanted));
    const {id, payType, name, cents, price} = order;
    const provider = price === 0 || payType === COINS ? undefined : providerOf(payType);
    if (!provider) return {orderId: id};
    askLater(db, order);
    const forKit = await provider.start({orderId: id, subject: name, cents});
    return {orderId: id, ...forKit, wxData: forKit} as {orderId: number; payUrl?: string; productId?: string};
  }),

  /** What has become of an order. `payState` is what the phone believes: it is asked for, and never taken as an answer. */
  queryOrder: slowUserAction(
    {orderId: whole(), payState: text(10), receipt: text(20_000)},
    async ({orderId, payState, receipt}, context) => {
      const order = orderOf(context.db, context.userId, orderId);
      let outcome: Outcome = {verdict: 'open'};
      // Coins are taken when the buyer says so, and not because somebody looks.
      if (order.state !== 'open' || order.payType !== COINS || payState === '1000')
        outcome = await settle(context, orderId, receipt || undefined);
      if (outcome.verdict === 'open' && payState === CANCELLED) {
        await providerOf(order.payType)?.close(orderId);
        outcome = await settle(context, orderId);
        if (outcome.verdict === 'open') {
          end(context.db, orderId, 'cancelled');
          outcome = {verdict: 'cancelled'};
        }
      }
      const {verdict, reward} = outcome;
      const unpaid = verdict === 'open' ? {} : {error_code: -1};
      return {
        payState: PAY_STATE[verdict],
        payMsg: words[verdict] ?? '支付结果确认中',
        rewardData: reward,
        ...(verdict !== 'paid' && unpaid),
      };
    },
  ),
};

/** Whoever pays an order in another way must not be able to pay it in the first one as well. */
async function closeEarlier(orderId: number, context: UserContext) {
  const {payType, state} = orderOf(context.db, context.userId, orderId);
  if (state !== 'open' || payType === COINS) return;
  await providerOf(payType)?.close(orderId);
  if ((await settle(context, orderId)).verdict === 'paid') refuse('这个订单已经支付过了');
}

export const order = {
  /** How many orders the user hasn't looked at. */
  getUserOrderData: action({}, (_, {db, userId}) => ({
    unreadNum: db.get<{count: number}>(
      'SELECT count(*) AS count FROM payOrder WHERE userId = ? AND seenAt IS NULL AND NOT isHidden',
      userId,
    )!.count,
  })),
};
