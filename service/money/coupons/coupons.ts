import {refuse} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import {DAY, HOUR} from '../../ground/limits.ts';

export const CouponType = {SHOP_COUPON: 0, REWARD_COUPON: 1} as const;
export const CurrencyType = {YP: 0, RMB: 1} as const;
export const DiscountType = {FULL_REDUCTION: 0, VERTICAL_REDUCTION: 1, DISCOUNT: 2} as const;
export const UseStatus = {NOT_USED: 0, USED: 1, IN_USE: 2} as const;

export const couponTables = [
  `CREATE TABLE coupon (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    name TEXT NOT NULL,
    type INTEGER NOT NULL,
    discountType INTEGER NOT NULL,
    -- In yuan or 易币, as currencyType says.
    amount REAL NOT NULL DEFAULT 0,
    discountRate REAL NOT NULL DEFAULT 1,
    fullReductionAmount REAL NOT NULL DEFAULT 0,
    currencyType INTEGER NOT NULL,
    isGeneric INTEGER NOT NULL DEFAULT 1,
    -- JSON lists of what it is limited to.
    paiPanTypes TEXT NOT NULL DEFAULT '[]',
    products TEXT NOT NULL DEFAULT '[]',
    productTypes TEXT NOT NULL DEFAULT '[]',
    startTime INTEGER,
    endTime INTEGER,
    expireMilliSecond INTEGER NOT NULL DEFAULT -1
  ) STRICT;

  CREATE TABLE userCoupon (
    id INTEGER PRIMARY KEY AUTOINCREMENT,
    userId INTEGER NOT NULL REFERENCES user,
    couponId INTEGER NOT NULL REFERENCES coupon,
    useStatus INTEGER NOT NULL DEFAULT 0,
    getType INTEGER NOT NULL DEFAULT 0,
    availableTime INTEGER NOT NULL,
    expirationTime INTEGER,
    usedFor TEXT,
    seenAt INTEGER
  ) STRICT;
  CREATE INDEX couponsOfUser ON userCoupon (userId, useStatus)`,

  `ALTER TABLE userCoupon ADD COLUMN remindedAt INTEGER`,
];

type CouponRow = {
  id: number;
  name: string;
  type: number;
  discountType: number;
  amount: number;
  discountRate: number;
  fullReductionAmount: number;
  currencyType: number;
  isGeneric: number;
  paiPanTypes: string;
  products: string;
  productTypes: string;
  startTime: number | null;
  endTime: number | null;
  expireMilliSecond: number;
};
type HeldRow = {
  id: number;
  couponId: number;
  useStatus: number;
  getType: number;
  availableTime: number;
  expirationTime: number | null;
};

const SOON = 3 * DAY;

function toCoupon(row: CouponRow, now: number) {
  const isExpired = row.endTime !== null && row.endTime < now;
  return {
    ...row,
    isGeneric: row.isGeneric === 1,
    paiPanTypes: JSON.parse(row.paiPanTypes) as {type1id: number; type1: string}[],
    products: JSON.parse(row.products) as number[],
    productTypes: JSON.parse(row.productTypes) as {typeId: number; typeName: string}[],
    startTime: row.startTime ?? undefined,
    endTime: row.endTime ?? undefined,
    isExpired,
    restTime: row.endTime === null || isExpired ? 0 : Math.ceil((row.endTime - now) / HOUR),
  };
}
type Coupon = ReturnType<typeof toCoupon>;

/** A user's coupons, those that end first in front. */
export function couponsOf(db: Database, userId: number, type?: number, now = Date.now()) {
  const held = db.all<HeldRow>(
    `SELECT id, couponId, useStatus, getType, availableTime, expirationTime FROM userCoupon WHERE userId = ?
     ORDER BY useStatus, coalesce(expirationTime, 9e15), id`,
    userId,
  );
  return held
    .map(({couponId, expirationTime, ...row}) => {
      const coupon = toCoupon(db.get<CouponRow>('SELECT * FROM coupon WHERE id = ?', couponId)!, now);
      const end = Math.min(expirationTime ?? Infinity, coupon.endTime ?? Infinity);
      return {
        ...row,
        expirationTime: expirationTime ?? undefined,
        isExpired: end < now,
        isSoonExpire: end >= now && end - now < SOON,
        isDateRange: row.availableTime <= now && (coupon.startTime ?? 0) <= now && now <= end,
        coupon,
      };
    })
    .filter(({coupon}) => type === undefined || coupon.type === type);
}
export type UserCoupon = ReturnType<typeof couponsOf>[number];

/** How many the user could pay with today. */
export const heldCoupons = (db: Database, userId: number, type: number) =>
  couponsOf(db, userId, type).filter(({useStatus, isDateRange}) => useStatus === UseStatus.NOT_USED && isDateRange)
    .length;

/** Something from the shop, as coupons name it. */
export type Ware = {productId: number; typeId: number; goodsNowPrice: number; count: number};

/** Something to pay for, in yuan or 易币: the reward of a question, or things from the shop. */
type Bargain = {price: number} & ({currencyType: number; type1id: number} | {wares: readonly Ware[]});

/** Whether a coupon may lower a price. */
export const fits = ({useStatus, isDateRange, coupon}: UserCoupon, bargain: Bargain) =>
  useStatus === UseStatus.NOT_USED &&
  isDateRange &&
  isFor(coupon, bargain) &&
  (coupon.discountType !== DiscountType.FULL_REDUCTION || coupon.fullReductionAmount <= priceFor(coupon, bargain));

const isNamed = ({products, productTypes}: Coupon, {productId, typeId}: Ware) =>
  products.includes(productId) || productTypes.some(each => each.typeId === typeId);

/** The sum that must reach the least amount of a coupon: one for tea doesn't count the brush beside it. */
const priceFor = (coupon: Coupon, bargain: Bargain) =>
  'wares' in bargain && !coupon.isGeneric
    ? bargain.wares
        .filter(ware => isNamed(coupon, ware))
        .reduce((sum, {goodsNowPrice, count}) => sum + goodsNowPrice * count, 0)
    : bargain.price;

function isFor(coupon: Coupon, bargain: Bargain) {
  const {type, currencyType, isGeneric, paiPanTypes} = coupon;
  // In the shop a coin is worth a yuan, so its coupons serve whichever way somebody pays.
  if ('wares' in bargain)
    return type === CouponType.SHOP_COUPON && (isGeneric || bargain.wares.some(ware => isNamed(coupon, ware)));
  return (
    type === CouponType.REWARD_COUPON &&
    currencyType === bargain.currencyType &&
    (isGeneric || paiPanTypes.some(({type1id}) => type1id === bargain.type1id))
  );
}

/** The user's coupons for the shop, and those that lower the price of these things. */
export function shopCouponsOf(db: Database, userId: number, price: number, wares: readonly Ware[]) {
  const userCoupons = couponsOf(db, userId, CouponType.SHOP_COUPON);
  return {userCoupons, usableUserCoupons: userCoupons.filter(each => fits(each, {price, wares}))};
}

const takesOff = ({discountType, discountRate, amount}: Coupon, price: number) =>
  discountType === DiscountType.DISCOUNT ? Math.round((price - price * discountRate) * 100) / 100 : amount;

/** Sets a coupon aside for an order, or says why it can't serve there. Answers what it takes off. */
export function takeCoupon(db: Database, userId: number, id: number, bargain: Bargain, usedFor: string) {
  const coupon = couponsOf(db, userId).find(each => each.id === id);
  if (!coupon || !fits(coupon, bargain)) refuse('这张优惠券不能用于本次支付');
  db.run('UPDATE userCoupon SET useStatus = ?, usedFor = ? WHERE id = ?', UseStatus.IN_USE, usedFor, id);
  return takesOff(coupon.coupon, bargain.price);
}

/** For an order that is paid after all, at the price that this coupon once made. */
export function takeCouponAgain(db: Database, userId: number, id: number, usedFor: string) {
  const coupon = couponsOf(db, userId).find(each => each.id === id);
  if (coupon?.useStatus !== UseStatus.NOT_USED || !coupon.isDateRange) refuse('订单的优惠券已失效，请重新下单');
  db.run('UPDATE userCoupon SET useStatus = ?, usedFor = ? WHERE id = ?', UseStatus.IN_USE, usedFor, id);
}

/**
 * An order that came to nothing, or whose money went back, returns its coupon; a paid one has used it up. One that comes back late serves
 * for some days more.
 */
export const endCoupon = (db: Database, usedFor: string, isUsed: boolean) =>
  db.run(
    `UPDATE userCoupon SET useStatus = ?, usedFor = ?,
       expirationTime = iif(useStatus = ${UseStatus.USED}, max(expirationTime, ?), expirationTime)
     WHERE usedFor = ?`,
    isUsed ? UseStatus.USED : UseStatus.NOT_USED,
    isUsed ? usedFor : null,
    Date.now() + SOON,
    usedFor,
  );

/** Gives a user a coupon for as long as it says of itself. */
export function giveCoupon(db: Database, userId: number, couponId: number, getType = 0) {
  const now = Date.now();
  const {expireMilliSecond} = db.get<CouponRow>('SELECT * FROM coupon WHERE id = ?', couponId)!;
  const expirationTime = expireMilliSecond < 0 ? undefined : now + expireMilliSecond;
  return db.insert('userCoupon', {userId, couponId, getType, availableTime: now, expirationTime});
}

/** The coupon of this kind, which is made when it is first given. */
export const couponNamed = (db: Database, coupon: Partial<CouponRow> & Pick<CouponRow, 'name'>) =>
  db.get<{id: number}>('SELECT id FROM coupon WHERE name = ?', coupon.name)?.id ?? db.insert('coupon', coupon);
