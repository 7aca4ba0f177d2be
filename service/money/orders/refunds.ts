import {action, refuse, type Teller, text, type UserContext, whole} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import {heed, type Kinds, orElse, whoIs} from '../../ground/desk/index.ts';
import {type JobContext, schedule, unschedule} from '../../ground/jobs.ts';
import {DAY} from '../../ground/limits.ts';
import {tell} from '../../ground/messages/index.ts';
import {endCoupon} from '../coupons/index.ts';
import {
  BillKind,
  book,
  cancelOwed,
  earnAgain,
  isRecent,
  owe,
  payOwed,
  purseOf,
  takeBack,
  tillOf,
} from '../../ground/ledger/index.ts';
import {goodsOf, type Order, returnable} from './goods.ts';
import {COINS} from './providers.ts';
import {nameOf, orderOf, type OrderRow, payeeOf, toOrder, worthOf} from './orders.ts';

type Refund = {
  orderId: number;
  reason: string;
  state: 'waiting' | 'refused' | 'paid';
  returnTo: string;
  sentBack: string;
  at: number;
};

const STATUS: Record<Refund['state'], number> = {waiting: 0, refused: 1, paid: 2};

const refundOf = (db: Database, orderId: number) => db.get<Refund>('SELECT * FROM refund WHERE orderId = ?', orderId);

type Asking = Pick<OrderRow, 'id' | 'busType' | 'payType' | 'price' | 'cents' | 'isBack' | 'paidAt'> & {
  refund: Refund['state'] | null;
};

/** The state of each paid order's refund: `open` as long as its buyer may ask for the money. */
export function refundsOf(db: Database, orderIds: readonly number[]) {
  const orders = db.each<Asking>(
    'id',
    `SELECT id, busType, payType, price, cents, isBack, paidAt, refund.state AS refund
     FROM payOrder LEFT JOIN refund ON orderId = id WHERE id IN (SELECT value FROM json_each(?))`,
    orderIds,
  );
  const unasked = orderIds.flatMap(orders).filter(order => !order.isBack && !order.refund && worthOf(order) > 0);
  const open = returnable(db, unasked);
  return (orderId: number) => {
    const [{isBack, refund}] = orders(orderId);
    if (isBack) return 'paid';
    return refund ?? (open.has(orderId) ? 'open' : undefined);
  };
}

/** The coins, in tenths, that came back for each order; 0 for none. */
export function cameBackFor(db: Database, orderIds: readonly number[]) {
  const sums = db.each<{id: number; amount: number}>(
    'id',
    `SELECT payOrder.id, sum(amount) AS amount FROM payOrder
     JOIN transfer ON key IN ('order ' || payOrder.id, 'refund ' || payOrder.id, 'twice ' || payOrder.id)
     WHERE payOrder.id IN (SELECT value FROM json_each(?)) AND isBack AND toAccount GLOB 'user:*' GROUP BY payOrder.id`,
    orderIds,
  );
  return (orderId: number) => sums(orderId)[0]?.amount ?? 0;
}

/** How far each parcel is on its way back, for its buyer. */
export function waysBackOf(db: Database, orderIds: readonly number[]) {
  const asked = db.each<Pick<Refund, 'orderId' | 'returnTo' | 'sentBack'>>(
    'orderId',
    `SELECT orderId, returnTo, sentBack FROM refund
     WHERE orderId IN (SELECT value FROM json_each(?)) AND state = 'waiting' AND returnTo <> ''`,
    orderIds,
  );
  return (orderId: number) => asked(orderId).map(({returnTo, sentBack}) => ({returnTo, sentBack}))[0];
}

/** The buyer has sent a parcel back, and says how it can be found. */
export function noteSentBack(db: Database, orderId: number, sentBack: string) {
  const sql = "UPDATE refund SET sentBack = ? WHERE orderId = ? AND state = 'waiting' AND returnTo <> ''";
  if (!db.run(sql, sentBack, orderId)) refuse('这个订单不用寄回');
}

/** A second request changes nothing. */
export const applyRefund = action({orderId: whole(), reason: text(200)}, ({orderId, reason}, context) => {
  const {db, userId} = context;
  const {id} = orderOf(db, userId, orderId);
  const state = refundsOf(db, [id])(id) ?? refuse('这个订单不能申请退款');
  if (state !== 'open') return {id: orderId, status: STATUS[state]};
  if (!reason.trim()) refuse('请写明退款原因');
  db.insert('refund', {orderId, reason: reason.trim(), at: Date.now()});
  heed(context, {kind: 'refunds', thing: orderId, words: reason, userId});
  return {id: orderId, status: STATUS.waiting};
});

/**
 * Gives somebody their share of a sale once it stands: at `until`, or when `saleStands` says so before. The buyer must not be able
 * to ask for their money any longer than that. It waits for a decision on what they have asked by then.
 */
export function earnLater(
  db: Database,
  {id, userId: buyer, name, busType}: Order,
  earned: {userId: number; share: number; until: number},
) {
  const {userId, share: amount, until} = earned;
  const kind = goodsOf(busType).kind?.to ?? BillKind.LEDGER_HISTORY;
  const about = {desc: name, userId: buyer};
  owe(db, {name: `share of order ${id}`, from: tillOf(id), userId, amount, kind, about});
  schedule(db, 'refundEnds', id, until, {orderId: id});
}

export function refundEnds({orderId}: {orderId: number}, {db}: Pick<JobContext, 'db'>) {
  if (refundOf(db, orderId)?.state === 'waiting') schedule(db, 'refundEnds', orderId, Date.now() + DAY, {orderId});
  else saleStands(db, orderId);
}

/** The buyer keeps what they have bought, also if they have asked for their money. */
export function saleStands(db: Database, orderId: number) {
  db.run("DELETE FROM refund WHERE orderId = ? AND state = 'waiting'", orderId);
  unschedule(db, 'refundEnds', orderId);
  payOwed(db, tillOf(orderId));
}

/** What others have got out of an order already. */
const sharesOf = (db: Database, orderId: number) =>
  db.all<{key: string}>(
    `SELECT key FROM transfer
     WHERE fromAccount = ? AND toAccount GLOB 'user:*' AND key NOT GLOB 'refund *' AND key NOT GLOB '* restored*'`,
    tillOf(orderId),
  );

export const refreshRefundOrder = action({id: whole()}, ({id}, {db, userId}) => {
  orderOf(db, userId, id);
  return {id, status: STATUS[(refundOf(db, id) ?? refuse('没有申请过退款')).state]};
});

export function refundTie({db, userId}: Pick<UserContext, 'db' | 'userId'>) {
  const sql = `SELECT 1 FROM refund JOIN payOrder ON id = orderId WHERE userId = ? AND refund.state = 'waiting'`;
  return db.get(sql, userId) ? {text: '还有退款申请没有处理，处理后再注销', page: 'userOrder'} : undefined;
}

/** Forgets a buyer who leaves. The books keep what was paid for, when and how, but not where it was sent or what else was noted. */
export function forgetBuyer({db, userId}: UserContext) {
  db.run(
    "UPDATE refund SET reason = '', returnTo = '', sentBack = '' WHERE orderId IN (SELECT id FROM payOrder WHERE userId = ?)",
    userId,
  );
  db.run("UPDATE payOrder SET wanted = '{}', about = '{}' WHERE userId = ? AND state <> 'open'", userId);
}

type Asked = Refund & {userId: number; name: string; busType: string; amount: number};

const LISTED = `SELECT refund.*, orderId AS id, refund.at AS since, name, userId, busType, amount
  FROM refund JOIN payOrder ON payOrder.id = orderId JOIN transfer ON key = 'order ' || orderId`;

function stepOf({orderId: id, busType, state, returnTo, sentBack}: Asked, {db}: Pick<JobContext, 'db'>) {
  if (state !== 'waiting') return state === 'paid' ? '（已退款）' : '（没有退）';
  if (sentBack) return `（买家已寄回：${sentBack}）`;
  if (returnTo) return `（等买家寄回 ${returnTo}）`;
  const {isSentOut, returnNote} = goodsOf(busType);
  if (isSentOut?.({id}, {db})) return `（包裹已经寄出，收到退件后再退款；没有送到就用 parcels-${id} lost）`;
  return returnNote?.({id}, {db}) ?? '';
}

type Paid = Pick<OrderRow, 'id' | 'userId' | 'name' | 'busType' | 'cents' | 'payType' | 'isBack'>;

const PAID = `SELECT id, userId, name, busType, cents, payType, isBack, paidAt AS since FROM payOrder WHERE state = 'paid'`;

const noteOn = ({id, busType, isBack}: Pick<Paid, 'id' | 'busType' | 'isBack'>, db: Database) =>
  isBack ? '（已退款）' : (goodsOf(busType).returnNote?.({id}, {db}) ?? '');

const whyNot = (order: Paid, db: Database) =>
  `这种订单的内容收不回来${noteOn(order, db)}，可以用 people-${order.userId} credit 补偿，没用掉的易币可以用 payout 退成钱`;

const buyAgain = orElse('买家可以重新购买');

export const refundDesk: Kinds = {
  orders: {
    title: '付过款的订单（后面写订单号或用户编号）',
    done: `${PAID} ORDER BY id DESC`,
    find: `${PAID} AND (id = ?1 OR userId = ?1) ORDER BY id DESC`,
    answers: {
      refund: {
        does: '没有申请也退款，买家会看到原因',
        note: '原因',
        when: (order: Paid, {db}) =>
          order.isBack ? '已经退款' : goodsOf(order.busType).takeBack ? true : whyNot(order, db),
        undo: buyAgain,
      },
    },
    describe: ({userId, name, cents, payType, ...order}: Paid, {db}) =>
      `${whoIs(db, userId)}：${name}，${cents / 100} ${payType === COINS ? '易币' : '元'}${noteOn(order, db)}`,
    settle: ({id}: Paid, _answer, note, context) => refundOrder(context, id, `款项已退回：${note}`),
  },

  refunds: {
    title: '退款申请',
    // Last what waits for its buyer.
    waiting: `${LISTED} WHERE refund.state = 'waiting' ORDER BY returnTo <> '' AND sentBack = '', refund.at`,
    done: `${LISTED} WHERE refund.state <> 'waiting' ORDER BY refund.at DESC`,
    answers: {
      paid: {does: '退款，退回为易币，并收回所购内容', undo: buyAgain},
      return: {
        does: '请买家先寄回包裹',
        note: '收件人、电话和地址',
        when: ({orderId: id, busType, state}: Asked, {db}) =>
          state === 'waiting' && (goodsOf(busType).isSentOut?.({id}, {db}) || '没有要寄回的包裹，可以直接退款'),
        undo: {never: '可以再写一个地址，也可以直接退款或不退'},
      },
      refused: {does: '不退', adds: '原因，买家会看到', undo: 'reopen'},
      reopen: {does: '重新处理', when: ({state}: Asked) => state === 'refused', undo: 'refused'},
    },
    describe(row: Asked, context) {
      const {userId, name, amount, reason} = row;
      return `${whoIs(context.db, userId)}申请退回“${name}”的 ${amount / 10} 易币：${reason}${stepOf(row, context)}`;
    },
    settle({orderId, userId, name, busType, sentBack}: Asked, answer, note, context) {
      const {db} = context;
      const tellBuyer = (words: string) =>
        tell(context, 'orderMoved', {
          to: userId,
          order: name,
          state: words,
          target: {page: goodsOf(busType).page ?? 'userOrder'},
        });
      switch (answer) {
        case 'paid':
          return refundOrder(context, orderId, sentBack ? '退件已收到，退款已到账' : '退款已到账', true);
        case 'return':
          db.run('UPDATE refund SET returnTo = ? WHERE orderId = ?', note, orderId);
          return tellBuyer(`请把包裹寄回：${note}`);
        case 'refused':
          db.run("UPDATE refund SET state = 'refused' WHERE orderId = ?", orderId);
          return tellBuyer(`退款申请没有通过${note ? `：${note}` : ''}`);
        default:
          db.run("UPDATE refund SET state = 'waiting' WHERE orderId = ?", orderId);
          return tellBuyer('退款申请正在重新处理');
      }
    },
  },
};

/** Gives a buyer their money and says why, also if they haven't asked for it. */
export function refundOrder(context: Teller, orderId: number, why: string, isAsked = false) {
  const {db} = context;
  const order = db.get<OrderRow>('SELECT * FROM payOrder WHERE id = ?', orderId)!;
  db.run(
    `INSERT INTO refund (orderId, reason, state, at) VALUES (?, '', 'paid', ?)
     ON CONFLICT (orderId) DO UPDATE SET state = 'paid'`,
    orderId,
    Date.now(),
  );
  returnMoney(db, order, isAsked);
  const {page = 'bill'} = goodsOf(order.busType);
  // Something can be removed again that has come back since: its buyers have had their money.
  if (!order.isBack) tell(context, 'orderMoved', {to: order.userId, order: order.name, state: why, target: {page}});
}

/**
 * Gives buyers their money for what is taken away from them. Who has had it for long keeps what can still be had of it, and the
 * sale stands. `cause` names the removal, for `restoreSales`.
 */
export function returnSales(context: Teller, orderIds: readonly number[], why: string, cause?: string) {
  const {db} = context;
  const orders = db.all<{id: number; paidAt: number; isOwed: number}>(
    `SELECT id, paidAt, EXISTS (SELECT 1 FROM owed WHERE fromAccount = 'order:' || payOrder.id) AS isOwed
     FROM payOrder WHERE id IN (SELECT value FROM json_each(?))`,
    JSON.stringify(orderIds),
  );
  for (const {id, paidAt, isOwed} of orders) {
    if (!isOwed && !isRecent(paidAt)) continue;
    // What is still owed goes the same way as what was paid already, so that both can come back.
    payOwed(db, tillOf(id));
    refundOrder(context, id, why);
    db.run('UPDATE refund SET cause = ? WHERE orderId = ?', cause, id);
  }
}

/**
 * The removal was a mistake: who has earned by these sales does so again. The house pays for that, since buyers keep the money that
 * they got. Answers the orders.
 */
export function restoreSales(db: Database, cause: string) {
  const orders = db.all<Pick<OrderRow, 'id' | 'userId' | 'name'>>(
    'SELECT id, userId, name FROM refund JOIN payOrder ON id = orderId WHERE cause = ?',
    cause,
  );
  for (const {id, name} of orders) for (const {key} of sharesOf(db, id)) earnAgain(db, key, `${name}恢复，退回易币`);
  forgetCause(db, cause);
  return orders;
}

/** From now on these sales stay undone. */
export const forgetCause = (db: Database, cause: string) =>
  db.run('UPDATE refund SET cause = NULL WHERE cause = ?', cause);

/**
 * Takes the money back from its receiver, and from those who were to earn by it. A payment service takes nothing back: the money
 * comes as coins, which can be paid out. Coins come back as they were, bought or given.
 */
function returnMoney(db: Database, row: OrderRow, isAsked: boolean) {
  const {id, userId, busType, name, payType} = row;
  const order = toOrder(row);
  goodsOf(busType).takeBack!(order, {db, isAsked});
  for (const {key} of sharesOf(db, id)) takeBack(db, key, tillOf(id), `${name}退款`);
  unschedule(db, 'refundEnds', id);
  cancelOwed(db, tillOf(id));
  // A coupon may have paid all but a hundredth, which the books don't count.
  const amount = db.get<{amount: number}>('SELECT amount FROM transfer WHERE key = ?', nameOf(id))?.amount;
  const from = payeeOf(order);
  const about = {desc: `${name}退款`, userId, payType};
  const kind = {to: BillKind.LEDGER_HISTORY};
  if (amount) book(db, {key: `refund ${id}`, from, to: purseOf(userId), amount, kind, about, undoes: nameOf(id)});
  db.run('UPDATE payOrder SET isBack = 1 WHERE id = ?', id);
  endCoupon(db, nameOf(id), false);
}
