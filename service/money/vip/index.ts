import {action, refuse} from '../../ground/action.ts';
import {DAY} from '../../ground/limits.ts';
import {pageOf, pageStart} from '../../ground/paging.ts';
import type {Database} from '../../ground/database.ts';
import {userOf} from '../../ground/account/index.ts';
import {endOf, type Membership, memberships, vipInUse, VipType} from '../../people/vip/index.ts';
import {couponNamed, CouponType, CurrencyType, DiscountType, giveCoupon, UseStatus} from '../coupons/index.ts';
import type {Goods} from '../orders/index.ts';

const {VIP, SVIP} = VipType;
const BuyType = {open: 0, renew: 1, resetRenew: 2} as const;
const MONTH = 30 * DAY;
/** Marks the coupons that a membership has brought, behind the kinds that others are given as. */
const GIVEN_WITH = 10;

/** What a month costs in coins, and the coupons that come with it. */
const kinds = {
  [VIP]: {name: 'VIP', prices: {0: 30, 1: 24, 2: 30}, coupons: 3, off: 3},
  [SVIP]: {name: 'SVIP', prices: {0: 68, 1: 56, 2: 68}, coupons: 5, off: 6},
} as const;
type Kind = keyof typeof kinds;

const isKind = (type: number): type is Kind => Object.hasOwn(kinds, type);
const isBuyType = (type: number): type is 0 | 1 | 2 => Object.values<number>(BuyType).includes(type);

/** Whether somebody has had something for nothing since then, which the membership that they still have doesn't bring. */
type Uses = (db: Database, userId: number, since: number) => boolean;
let hasUsed: Uses = () => false;
export const askWhatMembersUse = (ask: Uses) => void (hasUsed = ask);

/** A month of membership, for coins. */
export const membership: Goods = {
  offer({vipType, buyType}, {db, userId}) {
    if (!isKind(vipType) || !isBuyType(buyType)) refuse('没有这种会员');
    const {name, prices} = kinds[vipType];
    if (buyType !== BuyType.open && endOf(db, userId, vipType) <= Date.now()) refuse('请先开通会员');
    return {price: prices[buyType] * 10, name: `${name} 会员 1 个月`};
  },

  deliver({userId, wanted, price}, {db}) {
    const {vipType, buyType} = wanted as {vipType: Kind; buyType: number};
    const now = Date.now();
    const put = (type: Kind, endTime: number) =>
      db.run(
        `INSERT INTO vip (userId, type, endTime) VALUES (?, ?, ?)
         ON CONFLICT (userId, type) DO UPDATE SET endTime = excluded.endTime`,
        userId,
        type,
        endTime,
      );
    const vipEnd = endOf(db, userId, VIP);
    const svipEnd = endOf(db, userId, SVIP);
    if (vipType === SVIP) {
      put(SVIP, Math.max(svipEnd, now) + MONTH);
      // The rest of the other membership is not lost meanwhile.
      if (vipEnd > now) put(VIP, vipEnd + MONTH);
    } else put(VIP, Math.max(vipEnd, svipEnd, now) + MONTH);

    db.insert('vipPurchase', {userId, vipType, buyType, price, at: now});
    const {name, coupons, off} = kinds[vipType];
    if (buyType === BuyType.renew) return;
    const coupon = couponNamed(db, {
      name: `${name} 专享立减 ${off} 易币`,
      type: CouponType.REWARD_COUPON,
      discountType: DiscountType.VERTICAL_REDUCTION,
      amount: off,
      currencyType: CurrencyType.YP,
      expireMilliSecond: MONTH,
    });
    for (let count = 0; count < coupons; count++) giveCoupon(db, userId, coupon, GIVEN_WITH + vipType);
  },

  takeBack({userId, wanted, paidAt}, {db}) {
    const {vipType, buyType} = wanted as {vipType?: Kind; buyType: number};
    // Whoever has left has no membership any more, and nobody knows which one it was.
    if (vipType === undefined) return;
    const now = Date.now();
    const shorten = (type: Kind) =>
      db.run('UPDATE vip SET endTime = endTime - ? WHERE userId = ? AND type = ?', MONTH, userId, type);
    shorten(vipType);
    // The rest of the other membership comes after this one, and had been put off for as long.
    if (vipType === SVIP && endOf(db, userId, VIP) > now) shorten(VIP);
    if (hasUsed(db, userId, paidAt!)) refuse('会员的免费测算已经用过');
    db.run(
      `UPDATE vipPurchase SET remarks = '已退款' WHERE id =
         (SELECT max(id) FROM vipPurchase WHERE userId = ? AND vipType = ? AND buyType = ? AND at <= ?)`,
      userId,
      vipType,
      buyType,
      paidAt,
    );
    if (buyType === BuyType.renew) return;
    const {coupons} = kinds[vipType];
    const taken = db.run(
      `DELETE FROM userCoupon WHERE id IN
         (SELECT id FROM userCoupon WHERE userId = ? AND getType = ? AND useStatus = ? AND expirationTime > ?
          ORDER BY id DESC LIMIT ?)`,
      userId,
      GIVEN_WITH + vipType,
      UseStatus.NOT_USED,
      now,
      coupons,
    );
    if (taken < coupons) refuse('会员优惠券已经用过');
  },
};

function recordOf(db: Database, {id, userId, type, endTime}: Membership) {
  const {nickName = '', avatar = ''} = userOf(db, userId) ?? {};
  const held = db.all<{useStatus: number; expirationTime: number}>(
    'SELECT useStatus, expirationTime FROM userCoupon WHERE userId = ? AND getType = ?',
    userId,
    GIVEN_WITH + type,
  );
  const open = held.filter(each => each.useStatus === UseStatus.NOT_USED && each.expirationTime > Date.now());
  return {
    id,
    type,
    endTime: {time: endTime},
    user: {name: nickName, headPhotoSource: avatar},
    savedTotalPrice: held.filter(each => each.useStatus === UseStatus.USED).length * kinds[type].off,
    vrCouponSurplus: open.length,
  };
}

export const vipAction = {
  getUserVip: action({}, (_, {db, userId}) => {
    const inUse = vipInUse(db, userId);
    return {
      userVip: inUse && recordOf(db, inUse),
      vipListData: memberships(db, userId).map(row => recordOf(db, row)),
    };
  }),

  getVipBuyLogData: action(pageStart(), (asked, {db, userId}) => {
    const page = pageOf(asked);
    const rows = db.all<{id: number; vipType: number; buyType: number; price: number; at: number; remarks: string}>(
      `SELECT * FROM vipPurchase WHERE userId = ? ORDER BY id DESC ${page.sql}`,
      userId,
      ...page.values,
    );
    return {vipBuyLogData: rows.map(({at, ...row}) => ({...row, buyTime: {time: at}}))};
  }),
};
