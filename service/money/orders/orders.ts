import {Refusal, refuse} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import {type JobContext, schedule, unschedule} from '../../ground/jobs.ts';
import {transact} from '../../ground/transact.ts';
import {CurrencyType, endCoupon, takeCoupon, takeCouponAgain} from '../coupons/index.ts';
import {type Account, BillKind, book, coinsOf, purseOf, SHORT_OF_COINS} from '../ledger/index.ts';
import {goodsOf, type Order, type Wanted} from './goods.ts';
import {COINS, providerOf, type Verdict} from './providers.ts';

type OrderRow = Omit<Order, 'wanted' | 'about'> & {
  productType: string;
  cents: number;
  wanted: string;
  about: string;
  state: Verdict;
  reward: string | null;
  /** What it was for could not be had any more. */
  isBack: number;
  createdAt: number;
};

const MINUTE = 60_000;
const DAY = 24 * 60 * MINUTE;
/** When a payment is asked about again whose answer never came: soon at first, then less and less often. */
const nextQuestion = (age: number) => Math.min(Math.max(age, MINUTE), 60 * MINUTE);

const nameOf = (orderId: number) => `order ${orderId}`;

export function orderOf(db: Database, userId: number, id: number) {
  const order = db.get<OrderRow>('SELECT * FROM payOrder WHERE id = ? AND userId = ?', id, userId);
  return order ?? refuse('没有找到这个订单');
}

/** Keeps an order before anybody is asked to pay it. An unpaid one can be paid again, also in another way. */
export function placeOrder(db: Database, userId: number, wanted: Wanted): OrderRow {
  const {payType, orderId} = wanted;
  if (payType !== COINS && !providerOf(payType) && !wanted.isZeroOrder) refuse('暂不支持这种支付方式');
  if (orderId) {
    const order = orderOf(db, userId, orderId);
    if (order.state === 'paid') refuse('这个订单已经支付过了');
    const coupon = (JSON.parse(order.wanted) as Wanted).userCouponId;
    // It was given back when the order came to nothing, and still makes this price.
    if (coupon && order.state !== 'open') takeCouponAgain(db, userId, coupon, nameOf(orderId));
    db.run(`UPDATE payOrder SET payType = ?, state = 'open' WHERE id = ?`, payType, orderId);
    return {...order, payType, state: 'open'};
  }
  const {busType, productType, userCouponId} = wanted;
  const {price, name, about = {}, type1id} = goodsOf(busType).offer(wanted, {db, userId});
  const id = db.insert('payOrder', {
    userId,
    busType,
    productType,
    payType,
    name,
    price,
    cents: price * 10,
    wanted: JSON.stringify(wanted),
    about: JSON.stringify(about),
    createdAt: Date.now(),
  });
  if (userCouponId && type1id === undefined) refuse('这张优惠券不能用于本次支付');
  if (userCouponId) {
    const currencyType = payType === COINS ? CurrencyType.YP : CurrencyType.RMB;
    const bargain = {price: price / 10, currencyType, type1id: type1id!};
    const off = takeCoupon(db, userId, userCouponId, bargain, nameOf(id));
    // Something is always left to pay: else the payment service would not take it.
    db.run('UPDATE payOrder SET cents = ? WHERE id = ?', Math.max(1, price * 10 - Math.round(off * 100)), id);
  }
  return orderOf(db, userId, id);
}

/** Asks again about an order that the payment service has been told of, until something is known. */
export function askLater(db: Database, {id, createdAt}: Pick<OrderRow, 'id' | 'createdAt'>) {
  const now = Date.now();
  schedule(db, 'askPayment', id, now + nextQuestion(now - createdAt), {id});
}

export type Outcome = {verdict: Verdict; reward?: {data?: object}; word?: string};

/**
 * What has become of an order. Asks whoever takes the money, and hands over what has been paid for. However often it runs, and
 * whenever it is cut off, nothing is handed over twice.
 */
export async function settle(context: JobContext, id: number, receipt?: string): Promise<Outcome> {
  const {db} = context;
  const order = db.get<OrderRow>('SELECT * FROM payOrder WHERE id = ?', id)!;
  if (order.state !== 'open') return outcomeOf(order);
  const isFree = order.price === 0;
  const verdict = isFree || order.payType === COINS ? 'paid' : await providerOf(order.payType)!.ask(id, receipt);
  if (verdict === 'open') return {verdict};
  return transact(context, push => {
    const fresh = db.get<OrderRow>('SELECT * FROM payOrder WHERE id = ?', id)!;
    // Somebody may have asked at the same time.
    if (fresh.state !== 'open') return outcomeOf(fresh);
    if (verdict === 'paid')
      try {
        return db.transaction(() => handOver(fresh, {db, push}));
      } catch (error) {
        if (fresh.payType === COINS || !(error instanceof Refusal)) throw error;
        return payBack(db, fresh);
      }
    end(db, id, verdict);
    return {verdict};
  });
}

function handOver(row: OrderRow, context: Pick<JobContext, 'db' | 'push'>): Outcome {
  const {db} = context;
  const {id, userId, payType, cents} = row;
  const order: Order = {...row, wanted: JSON.parse(row.wanted), about: JSON.parse(row.about)};
  const {payee, kind = {from: BillKind.OTHER}, deliver} = goodsOf(order.busType);
  const from: Account = payType === COINS ? purseOf(userId) : `provider:${payType}`;
  // The books count in tenths; a payment service takes hundredths.
  const amount = payType === COINS ? Math.ceil(cents / 10) : Math.round(cents / 10);
  if (payType === COINS && coinsOf(db, userId) < amount) refuse('易币余额不足', {code: SHORT_OF_COINS});
  const to = payee?.(order) ?? 'house';
  if (amount) book(db, {key: nameOf(id), from, to, amount, kind, about: {desc: order.name, userId, payType}});
  const reward = deliver(order, context) ?? {};
  db.run(
    `UPDATE payOrder SET state = 'paid', paidAt = ?, reward = ? WHERE id = ?`,
    Date.now(),
    JSON.stringify(reward),
    id,
  );
  endCoupon(db, nameOf(id), true);
  unschedule(db, 'askPayment', id);
  return {verdict: 'paid', reward};
}

/** The money has been taken, and what it was for is gone meanwhile: it is the buyer's to spend. Nobody can pay for it again. */
function payBack(db: Database, {id, userId, name, payType, cents}: OrderRow): Outcome {
  const about = {desc: `${name}未能完成，已退回易币`, userId, payType};
  const kind = {to: BillKind.LEDGER_HISTORY};
  const amount = Math.round(cents / 10);
  if (amount) book(db, {key: nameOf(id), from: `provider:${payType}`, to: purseOf(userId), amount, kind, about});
  db.run(`UPDATE payOrder SET state = 'paid', paidAt = ?, isBack = 1 WHERE id = ?`, Date.now(), id);
  endCoupon(db, nameOf(id), false);
  unschedule(db, 'askPayment', id);
  return PAID_BACK;
}

export function end(db: Database, id: number, verdict: Exclude<Verdict, 'open' | 'paid'>) {
  if (!db.run(`UPDATE payOrder SET state = ? WHERE id = ? AND state = 'open'`, verdict, id)) return;
  endCoupon(db, nameOf(id), false);
  unschedule(db, 'askPayment', id);
}

const PAID_BACK: Outcome = {verdict: 'failed', word: '来晚了一步，款项已退回为易币'};

const outcomeOf = ({state, reward, isBack}: OrderRow): Outcome =>
  isBack ? PAID_BACK : {verdict: state, reward: reward ? JSON.parse(reward) : undefined};

/** The job that asks about a payment. After a day nobody will pay any more. */
export async function askPayment({id}: {id: number}, context: JobContext) {
  const {db} = context;
  const {verdict} = await settle(context, id);
  const order = db.get<OrderRow>('SELECT id, createdAt FROM payOrder WHERE id = ?', id)!;
  if (verdict !== 'open') return;
  if (Date.now() - order.createdAt > DAY) end(db, id, 'cancelled');
  else askLater(db, order);
}
