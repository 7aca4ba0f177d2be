import {action, refuse, slowUserAction, text, type UserContext, whole, reading} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import {type Kinds, orElse, whoIs} from '../../ground/desk/index.ts';
import {type JobContext, schedule} from '../../ground/jobs.ts';
import {DAY} from '../../ground/limits.ts';
import {pageNumber, pageOf} from '../../ground/paging.ts';
import {tell} from '../../ground/messages/index.ts';
import {CouponType, heldCoupons} from '../coupons/index.ts';
import {
  cameBackFor,
  cancelOrder,
  COINS,
  noteSentBack,
  orderOf,
  refundOrder,
  refundsOf,
  saleStands,
  waysBackOf,
} from '../orders/index.ts';
import {type Address, placeOf} from './addresses.ts';
import {type Item, picturesOfGoods} from './catalogue.ts';
import {reply} from './reply.ts';

type Parcel = {
  orderId: number;
  userId: number;
  items: string;
  address: string;
  /** `lost` only while its money goes back. */
  state: 'paid' | 'sent' | 'received' | 'lost';
  note: string;
  at: number;
};
type Row = {
  id: number;
  busType: string;
  payType: string;
  price: number;
  paidAt: number | null;
  cents: number;
  isBack: number;
  isOpen: number;
  isSoldOut: number;
  about: string;
  createdAt: number;
  parcelState: 'paid' | 'sent' | 'received' | null;
  note: string | null;
};
type Sale = {id: number; orderId: number; goodsId: number; isCommented: number};

/** Which orders a list shows, by the number that the app asks with. */
const ORDERS = {ALL: 0, UNPAID: 1, PAID: 2, PENDING_FEEDBACK: 3, FINISHED: 4} as const;
const UNSAID =
  'EXISTS (SELECT 1 FROM sale WHERE orderId = payOrder.id AND id NOT IN (SELECT saleId FROM productComment))';
/** For a day after it was made, however its payment went; the service asks no longer than that either. */
const OPEN_FOR = DAY;
const IS_OPEN = `payOrder.state <> 'paid' AND createdAt > unixepoch('subsec') * 1000 - ${OPEN_FOR}
  AND payOrder.id NOT IN (SELECT orderId FROM givenUpOrder)`;
const conditions: Record<number, string> = {
  [ORDERS.UNPAID]: IS_OPEN,
  [ORDERS.PAID]: `parcel.state IN ('paid', 'sent')`,
  [ORDERS.PENDING_FEEDBACK]: `parcel.state = 'received' AND ${UNSAID}`,
  [ORDERS.FINISHED]: `parcel.state = 'received' AND NOT ${UNSAID}`,
};
/** An order that was put away can still have a parcel on its way. */
const OF_USER = `FROM payOrder LEFT JOIN parcel ON orderId = payOrder.id
  WHERE payOrder.userId = ? AND busType = 'ShopBus' AND (NOT isHidden OR parcel.state IN ('paid', 'sent'))`;

/** How far an order has come, from the cart to the buyer's hands. */
function stateOf({isOpen, isBack, parcelState}: Row) {
  if (isBack) return 'back';
  if (parcelState) return parcelState;
  return isOpen ? 'open' : 'cancelled';
}

const ON_THE_WAY = 15 * DAY;

/** The parcel has come, and the masters who recommended its goods get their share. */
function receive(db: Database, orderId: number) {
  const isSent = db.run(`UPDATE parcel SET state = 'received' WHERE orderId = ? AND state = 'sent'`, orderId);
  if (!isSent) return false;
  db.run('UPDATE recommendedSale SET isSettled = 1 WHERE saleId IN (SELECT id FROM sale WHERE orderId = ?)', orderId);
  saleStands(db, orderId);
  return true;
}

/** Whether an unpaid order can still be paid. */
export const isPayable = (db: Database, orderId: number) =>
  db.get(`SELECT 1 FROM payOrder WHERE id = ? AND ${IS_OPEN}`, orderId) !== undefined;

export const isSent = (db: Database, orderId: number) =>
  db.get(`SELECT 1 FROM parcel WHERE orderId = ? AND state = 'sent'`, orderId) !== undefined;

/** Until the buyer has it in their hands they may do without it. */
export const parcelsOnTheirWay = (db: Database, orderIds: readonly number[]) =>
  db.each<{orderId: number}>(
    'orderId',
    `SELECT orderId FROM parcel WHERE orderId IN (SELECT value FROM json_each(?)) AND state <> 'received'`,
    orderIds,
  );

/**
 * The money goes back: others may buy what was in the parcel unless it is lost, and nobody earns by it. Once it has arrived the operator alone decides
 * that, such as for something broken, which nobody else will buy.
 */
export function takeParcelBack(db: Database, orderId: number, isAsked: boolean) {
  const hasArrived = !parcelsOnTheirWay(db, [orderId])(orderId).length;
  if (hasArrived && isAsked) refuse('买家已经收货，不能退款');
  const isLost = db.get("SELECT 1 FROM parcel WHERE orderId = ? AND state = 'lost'", orderId) !== undefined;
  const sales = db.all<{id: number; goodsId: number; count: number}>('SELECT * FROM sale WHERE orderId = ?', orderId);
  for (const {id, goodsId, count} of sales) {
    db.run(
      `INSERT INTO cancelledShare SELECT saleId, recommendedSale.userId, productId, sale.userId, share, at
       FROM recommendedSale JOIN sale ON sale.id = saleId WHERE saleId = ?`,
      id,
    );
    db.run('DELETE FROM recommendedSale WHERE saleId = ?', id);
    // What its buyer has said of it stays.
    if (hasArrived) continue;
    db.run('UPDATE goods SET stock = stock + ?, sold = sold - ? WHERE id = ?', isLost ? 0 : count, count, goodsId);
    db.run('DELETE FROM sale WHERE id = ?', id);
  }
  db.run('DELETE FROM parcel WHERE orderId = ?', orderId);
}

/**
 * Takes a parcel as received, since many buyers never say so. If the buyer has asked for their money meanwhile, it waits for
 * that.
 */
export function parcelArrives({orderId}: {orderId: number}, {db}: Pick<JobContext, 'db'>) {
  const isAskedBack = db.get(`SELECT 1 FROM refund WHERE orderId = ? AND state = 'waiting'`, orderId);
  if (isAskedBack) schedule(db, 'parcelArrives', orderId, Date.now() + DAY, {orderId});
  else receive(db, orderId);
}

export const v2orders = {
  list: action({queryType: whole(ORDERS.ALL), ...pageNumber()}, ({queryType, ...asked}, {db, userId}) => {
    const page = pageOf(asked);
    const rows = db.all<Row>(
      `SELECT payOrder.*, parcel.state AS parcelState, note, ${IS_OPEN} AS isOpen,
         isBack AND payOrder.id NOT IN (SELECT orderId FROM refund) AS isSoldOut
       ${OF_USER} AND ${conditions[queryType] ?? '1'} ORDER BY payOrder.id DESC ${page.sql}`,
      userId,
      ...page.values,
    );
    const ids = rows.map(({id}) => id);
    const sales = db.each<Sale>(
      'orderId',
      `SELECT id, orderId, goodsId, id IN (SELECT saleId FROM productComment) AS isCommented FROM sale
       WHERE orderId IN (SELECT value FROM json_each(?))`,
      ids,
    );
    const refunds = refundsOf(db, ids);
    const waysBack = waysBackOf(db, ids);
    const cameBack = cameBackFor(db, ids);
    const bought = rows.map(row => ({row, ...(JSON.parse(row.about) as {items: Item[]; address: Address})}));
    const pictures = picturesOfGoods(
      db,
      bought.flatMap(({items}) => items.map(({goodsId}) => goodsId)),
    );
    return reply(
      bought.map(({row, items, address}) => ({
        ordersId: row.id,
        items: items.map(item => {
          const sale = sales(row.id).find(({goodsId}) => goodsId === item.goodsId);
          const productLogo = pictures(item.goodsId) ?? item.productLogo;
          return {...item, productLogo, saleId: sale?.id ?? 0, alreadyComment: sale?.isCommented === 1};
        }),
        address,
        state: stateOf(row),
        note: row.note ?? '',
        refund: refunds(row.id),
        wayBack: waysBack(row.id),
        cameBack: cameBack(row.id),
        /** Others were quicker while it was being paid. */
        isSoldOut: row.isSoldOut === 1,
        ordersAddTime: row.createdAt,
        payBefore: row.createdAt + OPEN_FOR,
        ordersPayPrice: row.cents / 100,
        isCoins: row.payType === COINS,
      })),
    );
  }),

  /** The buyer doesn't want it any more. A paid order comes all the same. */
  cancel: slowUserAction({ordersId: whole()}, async ({ordersId}, context) => {
    const {db, userId} = context;
    // No payment page may be left that still takes money for it.
    const {verdict} = await cancelOrder(context, orderOf(db, userId, ordersId));
    if (verdict === 'paid') refuse('这个订单已经支付过了');
    db.run('INSERT OR IGNORE INTO givenUpOrder (orderId) VALUES (?)', ordersId);
    return reply(undefined);
  }),

  /** The buyer returns a parcel, and names the courier and the number. */
  sendBack: action({ordersId: whole(), note: text(100)}, ({ordersId, note}, {db, userId}) => {
    orderOf(db, userId, ordersId);
    noteSentBack(db, ordersId, note.trim() || refuse('请填写快递单号'));
    return reply(undefined);
  }),

  /** The buyer has it in their hands. */
  confirm: action({ordersId: whole()}, ({ordersId}, {db, userId}) => {
    if (!db.get('SELECT 1 FROM parcel WHERE orderId = ? AND userId = ?', ordersId, userId)) refuse('没有这个订单');
    // A page that was open before would end the refund for which the parcel is on its way back.
    if (waysBackOf(db, [ordersId])(ordersId)?.sentBack) refuse('包裹正在退回，收到后就退款');
    if (!receive(db, ordersId)) refuse('这个订单还没有发货');
    return reply(undefined);
  }),
};

export const v2shopuser = {
  /** The numbers of orders that wait for the buyer. */
  userCenter: reading(
    action({}, (_, {db, userId}) => {
      const count = (queryType: number) =>
        db.get<{n: number}>(`SELECT count(*) AS n ${OF_USER} AND ${conditions[queryType]}`, userId)!.n;
      return reply({
        notPayCount: count(ORDERS.UNPAID),
        waitDeliverCount: count(ORDERS.PAID),
        commentEnableCount: count(ORDERS.PENDING_FEEDBACK),
        couponCount: heldCoupons(db, userId, CouponType.SHOP_COUPON),
      });
    }),
  ),
};

export const parcelTie = ({db, userId}: Pick<UserContext, 'db' | 'userId'>) =>
  db.get("SELECT 1 FROM parcel WHERE userId = ? AND state <> 'received'", userId)
    ? {text: '还有包裹没有收到，确认收货后再注销', page: 'AllOrderPage', pageData: {tab: 2}}
    : undefined;

/** The books keep what was sent, but not where it went. */
export function forgetUser({db, userId}: UserContext) {
  for (const table of ['address', 'cartItem', 'recommendation', 'masterVisit'])
    db.run(`DELETE FROM ${table} WHERE userId = ?`, userId);
  db.run("UPDATE parcel SET address = '{}', note = '' WHERE userId = ?", userId);
}

/** Nobody sends what its buyer wants no more, before that is decided. */
const TO_BE_SENT = `parcel.state = 'paid' AND orderId NOT IN (SELECT orderId FROM refund WHERE state = 'waiting')`;

const orderAgain = orElse('买家可以重新下单');

export const shopDesk: Kinds = {
  parcels: {
    title: '商城包裹',
    waiting: `SELECT *, orderId AS id, at AS since FROM parcel WHERE ${TO_BE_SENT} ORDER BY orderId`,
    done: `SELECT *, orderId AS id, at AS since FROM parcel WHERE parcel.state <> 'paid' ORDER BY orderId DESC`,
    answers: {
      sent: {does: '已发货', adds: '快递单号，买家会看到', undo: {never: '写错的单号可以用 renumber 更正'}},
      renumber: {
        does: '更正快递单号',
        note: 'SF1234567890',
        when: ({state}: Parcel) => state !== 'paid',
        undo: {never: '可以再更正一次'},
      },
      cancel: {
        does: '发不了货，或包裹已经退回：取消订单并退款，货回到库存；买家会看到原因',
        note: '原因',
        when: ({state}: Parcel) => state !== 'received',
        undo: orderAgain,
      },
      lost: {
        does: '丢失，或到货时已损坏：取消订单并退款，货不回到库存；买家会看到原因',
        note: '原因',
        when: ({state}: Parcel) => state !== 'paid',
        undo: orderAgain,
      },
    },
    describe({userId, items, address, note}: Parcel, {db}) {
      const to: Address = JSON.parse(address);
      const what = (JSON.parse(items) as Item[]).map(each => `${each.productName}（${each.goodsDesc}）×${each.count}`);
      const where = `${placeOf(to)} ${to.addressUserName} ${to.addressTel}`;
      return `${whoIs(db, userId)}：${what.join('、')}，寄 ${where}${note && `，单号 ${note}`}`;
    },
    settle({orderId, userId, items}: Parcel, answer, note, context) {
      const {db} = context;
      if (answer === 'lost') db.run("UPDATE parcel SET state = 'lost' WHERE orderId = ? AND state = 'sent'", orderId);
      if (answer === 'cancel' || answer === 'lost')
        return refundOrder(context, orderId, `订单已取消，款项已退回：${note}`);
      if (answer === 'renumber') db.run('UPDATE parcel SET note = ? WHERE orderId = ?', note, orderId);
      else {
        db.run(`UPDATE parcel SET state = 'sent', note = ? WHERE orderId = ?`, note, orderId);
        schedule(db, 'parcelArrives', orderId, Date.now() + ON_THE_WAY, {orderId});
      }
      const [first] = JSON.parse(items) as Item[];
      const state = answer === 'renumber' ? `快递单号更正为 ${note}` : `已发货${note ? `，${note}` : ''}`;
      tell(context, 'orderMoved', {to: userId, order: first.productName, state, target: {page: 'AllOrderPage'}});
    },
  },
};
