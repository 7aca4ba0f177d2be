import {hasLeft} from '../../ground/account/index.ts';
import {Refusal, refuse, type Teller} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import {type JobContext, schedule, unschedule} from '../../ground/jobs.ts';
import {DAY, HOUR, MINUTE} from '../../ground/limits.ts';
import {transact} from '../../ground/transact.ts';
import {tell} from '../../ground/messages/index.ts';
import {CurrencyType, endCoupon, takeCoupon, takeCouponAgain} from '../coupons/index.ts';
import {type Account, BillKind, book, coinsOf, purseOf, SHORT_OF_COINS, tillOf} from '../../ground/ledger/index.ts';
import {goodsOf, type Order, type Wanted} from './goods.ts';
import {COINS, isStore, providerOf, type Verdict} from './providers.ts';

export type OrderRow = Omit<Order, 'wanted' | 'about'> & {
  productType: string;
  wanted: string;
  about: string;
  state: Verdict;
  reward: string | null;
  /** The money went back, since the goods could not be had any more. */
  isBack: number;
  createdAt: number;
  seenAt: number | null;
};

/** When a payment is asked about again whose answer never came: soon at first, then less and less often. */
const nextQuestion = (age: number) => Math.min(Math.max(age, MINUTE), HOUR);

export const nameOf = (orderId: number) => `order ${orderId}`;

export function orderOf(db: Database, userId: number, id: number) {
  const order = db.get<OrderRow>('SELECT * FROM payOrder WHERE id = ? AND userId = ?', id, userId);
  return order ?? refuse('没有找到这个订单');
}

/** The currency whose coupons serve when one pays in this way. Stores have prices of their own. */
const currencyOf = (payType: string) =>
  isStore(payType) ? undefined : payType === COINS ? CurrencyType.YP : CurrencyType.RMB;

const NOT_IN_STORES = '应用商店没有这个金额，请换一个';

/** They end by themselves after a day. Nobody has so many in mind. */
const MOST_OPEN = 30;

/** Keeps an order before anybody is asked to pay it. */
export function placeOrder(db: Database, userId: number, wanted: Wanted): OrderRow {
  const {payType, orderId, busType, productType, userCouponId} = wanted;
  if (orderId) return placeAgain(db, orderOf(db, userId, orderId), payType);
  const {price, name, about = {}, type1id, wares, inStores} = goodsOf(busType).offer(wanted, {db, userId});
  if (price) checkPayType(payType);
  const {open} = db.get<{open: number}>(
    "SELECT count(*) AS open FROM payOrder WHERE userId = ? AND state = 'open'",
    userId,
  )!;
  if (open >= MOST_OPEN) refuse('未支付的订单太多了，先支付或取消几个，就能再下单');
  const id = db.insert('payOrder', {
    userId,
    busType,
    productType,
    payType,
    name,
    price,
    cents: isStore(payType) && inStores !== undefined ? inStores * 100 || refuse(NOT_IN_STORES) : price * 10,
    wanted: JSON.stringify(wanted),
    about: JSON.stringify(about),
    createdAt: Date.now(),
  });
  if (userCouponId) {
    const currencyType = currencyOf(payType);
    if (currencyType === undefined || (!wares && type1id === undefined)) refuse('这张优惠券不能用于本次支付');
    const bargain = {price: price / 10, ...(wares ? {wares} : {currencyType, type1id: type1id!})};
    const off = takeCoupon(db, userId, userCouponId, bargain, nameOf(id));
    // Something is always left to pay: else the payment service would not take it.
    db.run('UPDATE payOrder SET cents = ? WHERE id = ?', Math.max(1, price * 10 - Math.round(off * 100)), id);
  }
  return orderOf(db, userId, id);
}

function checkPayType(payType: string) {
  if (payType !== COINS && !providerOf(payType)) refuse('暂不支持这种支付方式');
}

/** An unpaid order can be paid later, also in another way, as long as it would cost the same today. */
function placeAgain(db: Database, order: OrderRow, payType: string): OrderRow {
  const {id, userId, busType, price, state} = order;
  if (state === 'paid') refuse('这个订单已经支付过了');
  const goods = goodsOf(busType);
  const whyOver = goods.whyOver?.(order, {db});
  if (whyOver) refuse(whyOver);
  if (price) checkPayType(payType);
  const wanted: Wanted = JSON.parse(order.wanted);
  const now = goods.offer({...wanted, payType}, {db, userId, about: JSON.parse(order.about)});
  if (now.price !== price) refuse('价格已经变动，请重新下单');
  if (now.inStores !== undefined && isStore(payType) !== isStore(order.payType))
    refuse('这种支付方式的价格不同，请重新下单');
  if (wanted.userCouponId) {
    const isTaken = now.wares ? !isStore(payType) : currencyOf(payType) === currencyOf(order.payType);
    if (!isTaken) refuse('订单的优惠券不能用于这种支付方式，请重新下单');
    // It was given back when the order came to nothing, and still makes this price.
    if (state !== 'open') takeCouponAgain(db, userId, wanted.userCouponId, nameOf(id));
  }
  const about = JSON.stringify(now.about ?? {});
  db.run(`UPDATE payOrder SET payType = ?, about = ?, state = 'open' WHERE id = ?`, payType, about, id);
  return {...order, payType, about, state: 'open'};
}

/** Payment services tell when they know what has become of a payment. It is their answer that counts, not the notice. */
export const hearOf = (db: Database, id: number, at = Date.now()) => schedule(db, 'askPayment', id, at, {id});

/** Looks at an order again until something is known of it, or nobody will pay it any more. */
export function askLater(db: Database, {id, createdAt}: Pick<OrderRow, 'id' | 'createdAt'>) {
  const now = Date.now();
  schedule(db, 'askPayment', id, now + nextQuestion(now - createdAt), {id});
}

export type Outcome = {
  verdict: Verdict;
  reward?: {data?: object};
  word?: string;
  /** It was paid for, and could not be had any more. */
  isBack?: boolean;
};

/**
 * Finds out what has become of an order: asks the payment service, and hands over the goods that have been paid for. However
 * often it runs, and whenever it is cut off, nothing is handed over twice. Coins are taken when the buyer says so, and not
 * because somebody looks.
 */
export async function settle(context: JobContext, id: number, mayTakeCoins = false): Promise<Outcome> {
  const {db} = context;
  const order = db.get<OrderRow>('SELECT * FROM payOrder WHERE id = ?', id)!;
  if (order.state !== 'open') return outcomeOf(order);
  const isFree = order.price === 0;
  if (order.payType === COINS && !isFree && !mayTakeCoins) return {verdict: 'open'};
  const verdict = isFree || order.payType === COINS ? 'paid' : await providerOf(order.payType)!.ask(id);
  if (verdict === 'open') return {verdict};
  const outcome = transact(context, push => {
    const fresh = db.get<OrderRow>('SELECT * FROM payOrder WHERE id = ?', id)!;
    // Somebody may have asked at the same time.
    if (fresh.state !== 'open') return outcomeOf(fresh);
    if (verdict === 'paid') return paid(fresh, {db, push});
    return end(context, order, verdict);
  });
  return closedUnlessPaid(order, outcome);
}

/** Another phone may have begun to pay the order anew just before it ended: that money would be lost. */
async function closedUnlessPaid({id, payType}: Payment, outcome: Outcome) {
  if (outcome.verdict !== 'paid') await providerOf(payType)?.close(id);
  return outcome;
}

/** The money is there, or can be taken from the purse. */
export function paid(order: OrderRow, context: Teller): Outcome {
  const {db} = context;
  // Its buyer has left, and can still ask the operator for their money.
  if (hasLeft(db, order.userId)) return payBack(context, order);
  try {
    return db.transaction(() => handOver(order, context));
  } catch (error) {
    if (order.payType === COINS || !(error instanceof Refusal)) throw error;
    return payBack(context, order);
  }
}

/** Gives an unpaid order up: nobody can pay it from then on. A payment that was quicker counts. */
export async function cancel(context: JobContext, order: Payment): Promise<Outcome> {
  const {id, payType} = order;
  await providerOf(payType)?.close(id);
  const outcome = await settle(context, id);
  if (outcome.verdict !== 'open') return outcome;
  return closedUnlessPaid(
    order,
    context.db.transaction(() => end(context, order, 'cancelled')),
  );
}

/**
 * The amount for the books, which count in tenths, while payment services take hundredths. The part that a phone's store keeps
 * for itself never reaches them.
 */
export function worthOf({payType, price, cents}: Pick<OrderRow, 'payType' | 'price' | 'cents'>) {
  if (isStore(payType)) return price;
  return payType === COINS ? Math.ceil(cents / 10) : Math.round(cents / 10);
}

export const toOrder = (row: OrderRow): Order => ({
  ...row,
  wanted: JSON.parse(row.wanted),
  about: JSON.parse(row.about),
});

export const payeeOf = (order: Order): Account => goodsOf(order.busType).payee?.(order) ?? tillOf(order.id);

function handOver(row: OrderRow, context: Teller): Outcome {
  const {db} = context;
  const {id, userId, payType} = row;
  const order = toOrder(row);
  const {kind = {from: BillKind.OTHER}, deliver} = goodsOf(order.busType);
  const from: Account = payType === COINS ? purseOf(userId) : `provider:${payType}`;
  const amount = worthOf(row);
  if (payType === COINS && coinsOf(db, userId) < amount) refuse('易币余额不足', {code: SHORT_OF_COINS});
  const to = payeeOf(order);
  if (amount) book(db, {key: nameOf(id), from, to, amount, kind, about: {desc: order.name, userId, payType}});
  const {isReturned = false, ...reward} = deliver(order, context) ?? {};
  // A buyer who had put the order away as unpaid sees it again.
  db.run(
    `UPDATE payOrder SET state = 'paid', paidAt = ?, reward = ?, isBack = ?, isHidden = 0 WHERE id = ?`,
    Date.now(),
    JSON.stringify(reward),
    Number(isReturned),
    id,
  );
  if (isReturned) tellOfReturn(context, row);
  endCoupon(db, nameOf(id), !isReturned);
  unschedule(db, 'askPayment', id);
  return {verdict: 'paid', reward};
}

/** The money has been taken, and what it was for is gone meanwhile: it is the buyer's to spend. Nobody can pay for it again. */
function payBack(context: Teller, order: OrderRow): Outcome {
  const {db} = context;
  const {id} = order;
  backAsCoins(db, order, nameOf(id));
  db.run(`UPDATE payOrder SET state = 'paid', paidAt = ?, isBack = 1 WHERE id = ?`, Date.now(), id);
  forgetWanted(db, order);
  endCoupon(db, nameOf(id), false);
  unschedule(db, 'askPayment', id);
  tellOfReturn(context, order);
  return PAID_BACK;
}

/** The payment may have come long after its buyer had left. */
const tellOfReturn = (context: Teller, {userId, name}: OrderRow) =>
  tell(context, 'orderMoved', {to: userId, order: name, state: LATE, target: {page: 'bill'}});

export function backAsCoins(db: Database, order: OrderRow, key: string, amount = worthOf(order)) {
  const {userId, name, payType} = order;
  const about = {desc: `${name}未能完成，已退回易币`, userId, payType};
  const kind = {to: BillKind.LEDGER_HISTORY};
  if (amount) book(db, {key, from: `provider:${payType}`, to: purseOf(userId), amount, kind, about});
}

type Payment = Pick<OrderRow, 'id' | 'userId' | 'payType'>;

/** Its buyer left while it could still be paid. */
const forgetWanted = (db: Database, {id, userId}: Pick<OrderRow, 'id' | 'userId'>) =>
  void (hasLeft(db, userId) && db.run("UPDATE payOrder SET wanted = '{}', about = '{}' WHERE id = ?", id));

/** Another phone may have begun to pay the order in another way meanwhile: then it stays open, or that money would be lost. */
function end({db}: Pick<JobContext, 'db'>, {id, userId, payType}: Payment, verdict: Exclude<Verdict, 'open' | 'paid'>) {
  const sql = `UPDATE payOrder SET state = ? WHERE id = ? AND payType = ? AND state = 'open'`;
  if (!db.run(sql, verdict, id, payType)) return {verdict: 'open'} as const;
  forgetWanted(db, {id, userId});
  endCoupon(db, nameOf(id), false);
  unschedule(db, 'askPayment', id);
  return {verdict};
}

const LATE = '来晚了一步，款项已退回为易币';
export const PAID_BACK: Outcome = {verdict: 'failed', word: LATE, isBack: true};

export const outcomeOf = ({state, reward, isBack}: OrderRow): Outcome =>
  isBack ? PAID_BACK : {verdict: state, reward: reward ? JSON.parse(reward) : undefined};

/** The job that asks about a payment. After a day nobody will pay any more. */
export async function askPayment({id}: {id: number}, context: JobContext) {
  const {db} = context;
  const {verdict} = await settle(context, id);
  const order = db.get<OrderRow>('SELECT id, userId, payType, createdAt FROM payOrder WHERE id = ?', id)!;
  // The buyer may still be waiting, or have given up hope.
  if (verdict !== 'open') return context.push(order.userId, {pageName: 'orderEnded', orderId: id});
  if (Date.now() - order.createdAt > DAY) await cancel(context, order);
  else askLater(db, order);
}

/** The orders by which somebody has put a question to masters, and raised its reward, the latest first. */
export const ordersFor = (db: Database, userId: number, chartId: number) =>
  db
    .all<{id: number}>(
      `SELECT id FROM payOrder
       WHERE userId = ? AND busType = 'ReleasePaipanBus' AND state = 'paid' AND NOT isBack AND about ->> 'chartId' = ?
       ORDER BY id DESC`,
      userId,
      chartId,
    )
    .map(({id}) => id);

/** Nobody has answered, and the money goes back. */
export function returnCoupons(db: Database, userId: number, chartId: number) {
  for (const id of ordersFor(db, userId, chartId)) endCoupon(db, nameOf(id), false);
}
