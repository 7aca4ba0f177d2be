import {z} from 'zod';
import {decimal, flag, refuse, text, whole} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import type {JobContext} from '../../ground/jobs.ts';
import type {Ware} from '../coupons/index.ts';
import type {Account, BillKind} from '../../ground/ledger/index.ts';

/** What the app says when it orders something. No price is taken from it but where the buyer is free to choose one. */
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
  /** Of courses and videos. */
  topicId: whole(0),
  albumId: whole(0),
  phoneNumber: text(20),
  /** The answer whose author has recommended it. */
  replyId: whole(0),
  /** By which a master has led the buyer to something of the shop. */
  recommendId: whole(0),
  /** Of the link by which the buyer has come to a chart. */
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
  /** What was paid after any coupon, in hundredths. */
  cents: number;
  wanted: Wanted;
  about: any;
  paidAt: number | null;
};

type Buyer = Pick<JobContext, 'db'> & {
  userId: number;
  /** What was noted with the order, when it is paid later. */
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
  /** Where it is sent, for the buyer to see before they pay. */
  goesTo?: string;
};

/** Something that can be bought, by its business type. */
export type Goods = {
  /**
   * What it costs this buyer now, in tenths, by the service's own tables; refuses what isn't for sale. `about` is kept with the
   * order. With `type1id`, coupons for questions of that category serve; with `wares`, those of the shop for such things.
   */
  offer(wanted: Wanted, buyer: Buyer): Offer;
  /** Says why an unpaid order can't be paid any more. Without it people may pay as long as it would cost the same. */
  whyOver?(order: Pick<Order, 'id'>, context: Pick<JobContext, 'db'>): string | undefined;
  /** Whom the money goes to. Where nothing else is said it stays in the order's till, from which `deliver` pays others. */
  payee?(order: Order): Account;
  /** What it is in the bill of who pays with coins, and of who is paid. */
  kind?: {from?: BillKind; to?: BillKind};
  /**
   * Runs exactly once, in the transaction that takes the money. `data` reaches the buyer's app as part of `rewardData`. With
   * `isReturned` it has had no use for the money and given it back: the coupon follows.
   */
  deliver(order: Order, context: Pick<JobContext, 'db' | 'push'>): {data?: object; isReturned?: boolean} | void;
  /**
   * Undoes `deliver` when the money goes back, and refuses when it is too late. Buyers can ask for a refund only where this exists,
   * and the operator decides.
   */
  takeBack?(order: Order, context: Pick<JobContext, 'db'>): void;
  /** Whether it isn't too late for that. Where it doesn't say, people may ask for a week. */
  isReturnable?(order: Pick<Order, 'id'>, context: Pick<JobContext, 'db'>): boolean | undefined;
  /** What the operator has to know before that. */
  returnNote?(order: Pick<Order, 'id'>, context: Pick<JobContext, 'db'>): string;
};

let known: Readonly<Record<string, Goods>> = {};
/**
 * Puts something up for sale, in `service/features.ts`: `provideGoods({VipBus: {offer, deliver}})`. An order that is paid later is
 * offered again, and has to be ordered anew if the price has changed. Only the code that takes the money marks an order as paid.
 */
export const provideGoods = (goods: Readonly<Record<string, Goods>>) => void (known = {...known, ...goods});

export const goodsOf = (busType: string) => (Object.hasOwn(known, busType) ? known[busType] : refuse('没有这种商品'));

const WEEK = 7 * 86_400_000;

/** Whether the buyer of a paid order may ask for their money. */
export function isReturnable(db: Database, order: Pick<Order, 'id' | 'busType' | 'paidAt'>) {
  const goods = Object.hasOwn(known, order.busType) ? known[order.busType] : undefined;
  if (!goods?.takeBack || order.paidAt === null) return false;
  return goods.isReturnable?.(order, {db}) ?? Date.now() - order.paidAt < WEEK;
}
