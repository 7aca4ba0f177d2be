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
const RETURNED = '已退款';

/** What a month costs in coins, and the coupons that come with it. */
const kinds = {
  [VIP]: {name: 'VIP', prices: {0: 30, 1: 24, 2: 30}, coupons: 3, off: 3},
  [SVIP]: {name: 'SVIP', prices: {0: 68, 1: 56, 2: 68}, coupons: 5, off: 6},
} as const;
type Kind = keyof typeof kinds;

const isKind = (type: number): type is Kind => Object.hasOwn(kinds, type);
const isBuyType = (type: number): type is 0 | 1 | 2 => Object.values<number>(BuyType).includes(type);

type Ends = Record<Kind, number>;
/** Until when somebody is a member of each kind once they have bought a month more. */
const prolonged = ({[VIP]: vipEnd, [SVIP]: svipEnd}: Ends, bought: Kind, at: number): Ends =>
  bought === VIP
    ? {[VIP]: Math.max(vipEnd, svipEnd, at) + MONTH, [SVIP]: svipEnd}
    : // The rest of the other membership is not lost meanwhile.
      {[VIP]: vipEnd > at ? vipEnd + MONTH : vipEnd, [SVIP]: Math.max(svipEnd, at) + MONTH};

function keep(db: Database, userId: number, ends: Ends) {
  db.run('DELETE FROM vip WHERE userId = ?', userId);
  for (const type of [VIP, SVIP]) if (ends[type]) db.insert('vip', {userId, type, endTime: ends[type]});
}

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
    const ends = {[VIP]: endOf(db, userId, VIP), [SVIP]: endOf(db, userId, SVIP)};
    keep(db, userId, prolonged(ends, vipType, now));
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
    db.run(
      `UPDATE vipPurchase SET remarks = '${RETURNED}' WHERE id =
         (SELECT max(id) FROM vipPurchase WHERE userId = ? AND vipType = ? AND buyType = ? AND at <= ?)`,
      userId,
      vipType,
      buyType,
      paidAt,
    );
    // As if it had never been bought: a month that is long over takes nothing from the one that runs now.
    const others = db.all<{vipType: Kind; at: number}>(
      `SELECT vipType, at FROM vipPurchase WHERE userId = ? AND remarks <> '${RETURNED}' ORDER BY id`,
      userId,
    );
    keep(
      db,
      userId,
      others.reduce((ends, {vipType, at}) => prolonged(ends, vipType, at), {[VIP]: 0, [SVIP]: 0}),
    );
    if (hasUsed(db, userId, paidAt!)) refuse('会员的免费测算已经用过');
    if (buyType === BuyType.renew) return;
    const {coupons} = kinds[vipType];
    // Its own ones first. That they have ended since doesn't mean that they were used.
    const taken = db.run(
      `DELETE FROM userCoupon WHERE id IN
         (SELECT id FROM userCoupon WHERE userId = ? AND getType = ? AND useStatus = ? AND expirationTime > ?
          ORDER BY availableTime > ?, id DESC LIMIT ?)`,
      userId,
      GIVEN_WITH + vipType,
      UseStatus.NOT_USED,
      paidAt,
      paidAt,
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
