import {z} from 'zod';
import {decimal, flag, refuse, type Teller, text, whole} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import type {JobContext} from '../../ground/jobs.ts';
import type {Ware} from '../coupons/index.ts';
import type {Account, BillKind} from '../../ground/ledger/index.ts';
import {DAY} from '../../ground/limits.ts';

/** The app's order. No price is taken from it unless the buyer is free to choose one. */
export const wantedShape = {
  payType: text(40),
  busType: text(40),
  productType: text(40),
  orderId: whole(0),
  money: decimal(0),
  orderPrice: decimal(0),
  orderName: text(200),
  subject: text(200),
  body: text(500),
  chargeType: whole(0),
  goodsType: text(10),
  paipanId: whole(0),
  type1id: whole(0),
  level: whole(0),
  userCouponId: whole(0),
  autoChoiceMode: flag(),
  isZeroOrder: flag(),
  giftID: whole(0),
  strategyID: whole(0),
  giftNum: whole(0),
  moneyType: whole(0),
  orderProducts: text(4000),
  orderPayType: text(40),
  addressId: whole(0),
  payKey: text(100),
  vipType: whole(0),
  buyType: whole(0),
  rewardType: whole(0),
  rewardReplyId: whole(0),
  paiPanId: whole(0),
  exprId: whole(0),
  desc: text(200),
  /** For courses and videos. */
  topicId: whole(0),
  albumId: whole(0),
  phoneNumber: text(20),
  /** The answer whose author has recommended it. */
  replyId: whole(0),
  /** The recommendation by which a master has led the buyer to something of the shop. */
  recommendId: whole(0),
  /** The key of the link by which the buyer has come to a chart. */
  shareKey: text(),
  /** Names the thing where the fields above don't. */
  goodsId: whole(0),
};
export type Wanted = z.output<z.ZodObject<typeof wantedShape>>;

export type Order = {
  id: number;
  userId: number;
  busType: string;
  payType: string;
  name: string;
  /** In tenths. */
  price: number;
  /** The payment after any coupon, in hundredths. */
  cents: number;
  wanted: Wanted;
  about: any;
  paidAt: number | null;
};

type Buyer = Pick<JobContext, 'db'> & {
  userId: number;
  /** The details that were noted with the order, when it is paid later. */
  about?: any;
};

type Offer = {
  price: number;
  name: string;
  about?: object;
  type1id?: number;
  wares?: readonly Ware[];
  /** The yuan that phones' stores take for it, where that isn't its price; 0 when they don't sell it. */
  inStores?: number;
  /** The address that it is sent to. The buyer sees it before they pay. */
  goesTo?: string;
};

/** Something that can be bought, by its business type. */
export type Goods = {
  /**
   * Says what the goods cost this buyer now, in tenths, by the service's own tables, and refuses if they aren't for sale. `about`
   * is kept with the order. With `type1id`, coupons for questions of that category serve; with `wares`, those of the shop for
   * such things.
   */
  offer(wanted: Wanted, buyer: Buyer): Offer;
  /** Says why an unpaid order can't be paid any more. Without it people may pay as long as it would cost the same. */
  whyOver?(order: Pick<Order, 'id'>, context: Pick<JobContext, 'db'>): string | undefined;
  /** The account that gets the money. Without it the money stays in the order's till, from which `deliver` pays others. */
  payee?(order: Order): Account;
  /** The kind of the movement in the bill of a buyer who pays with coins, and of the receiver. */
  kind?: {from?: BillKind; to?: BillKind};
  /**
   * Runs exactly once, in the transaction that takes the money. Who earns by goods that can be returned gets their share with
   * `earnLater`. `data` reaches the buyer's app as part of `rewardData`. With `isReturned` it has had no use for the money and given
   * it back: the coupon follows.
   */
  deliver(order: Order, context: Teller): {data?: object; isReturned?: boolean} | void;
  /**
   * Undoes `deliver` when the money goes back, and refuses when it is too late. Buyers can ask for a refund only where this exists,
   * and the operator decides. `isAsked` tells that from what the operator does unasked, such as for something broken.
   */
  takeBack?(order: Order, context: Pick<JobContext, 'db'> & {isAsked: boolean}): void;
  /** Whether the goods of each of these orders can still be returned. If it doesn't say, people may ask for a week. */
  returnable?(orderIds: readonly number[], context: Pick<JobContext, 'db'>): (orderId: number) => boolean | undefined;
  /** Tells the operator what they have to know before they return anything, such as that coins have come back already. */
  returnNote?(order: Pick<Order, 'id'>, context: Pick<JobContext, 'db'>): string;
  /** Where buyers follow such an order, if it isn't on the list of all. */
  page?: string;
  /** Whether the buyer has something in their hands, or soon will, which has to come back first. */
  isSentOut?(order: Pick<Order, 'id'>, context: Pick<JobContext, 'db'>): boolean;
};

let known: Readonly<Record<string, Goods>> = {};
/**
 * Puts something up for sale, in `service/features.ts`: `provideGoods({VipBus: {offer, deliver}})`. An order that is paid later is
 * offered again, and has to be ordered anew if the price has changed. Only the code that takes the money marks an order as paid.
 */
export const provideGoods = (goods: Readonly<Record<string, Goods>>) => void (known = {...known, ...goods});

export const goodsOf = (busType: string) => (Object.hasOwn(known, busType) ? known[busType] : refuse('没有这种商品'));

const WEEK = 7 * DAY;

/** The orders whose buyers may ask for their money. */
export function returnable(db: Database, orders: readonly Pick<Order, 'id' | 'busType' | 'paidAt'>[]) {
  const paid = orders.filter(({busType, paidAt}) => paidAt && Object.hasOwn(known, busType) && known[busType].takeBack);
  const open = [...Map.groupBy(paid, ({busType}) => busType)].flatMap(([busType, alike]) => {
    const ids = alike.map(({id}) => id);
    const isReturnable = known[busType].returnable?.(ids, {db});
    return alike.filter(({id, paidAt}) => isReturnable?.(id) ?? Date.now() - paidAt! < WEEK);
  });
  return new Set(open.map(({id}) => id));
}
