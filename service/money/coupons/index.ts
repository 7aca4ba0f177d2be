import {action, decimal, openAction, reading, text, whole} from '../../ground/action.ts';
import type {Database} from '../../ground/database.ts';
import {tell} from '../../ground/messages/index.ts';
import type {Feature} from '../../ground/feature.ts';
import {CouponType, couponsOf, couponTables, fits, UseStatus} from './coupons.ts';
import type {UserCoupon} from './coupons.ts';
import {seedCoupons} from './seed.ts';

export {
  couponNamed,
  CouponType,
  CurrencyType,
  DiscountType,
  UseStatus,
  endCoupon,
  giveCoupon,
  heldCoupons,
  shopCouponsOf,
  takeCoupon,
  takeCouponAgain,
  type Ware,
} from './coupons.ts';

export const coupons: Feature = {tables: couponTables, seed: seedCoupons};

export const userCoupon = {
  /** The user's coupons for questions, and those among them that serve for this price and category. */
  listCouponWindowCoupons: openAction(
    {payMoney: decimal(0), type1id: whole(0), currencyType: whole(0)},
    ({payMoney: price, type1id, currencyType}, {db, userId}) => {
      const userCoupons = userId ? couponsOf(db, userId, CouponType.REWARD_COUPON) : [];
      return {userCoupons, usableUserCoupons: userCoupons.filter(each => fits(each, {price, currencyType, type1id}))};
    },
  ),

  /** One list of the user's coupons. Once listed, a coupon is no news any more. */
  listUserCoupon: reading(
    action({couponType: whole(1), tabStatus: whole(0)}, ({couponType, tabStatus}, {db, userId}) => {
      const userCoupons = couponsOf(db, userId, couponType).filter(each => tabOf(each) === tabStatus);
      const unread = unreadOf(db, userId);
      // Writes only to coupons that are new, since each write has to wait for its turn.
      for (const {id} of userCoupons)
        if (unread.has(id)) db.run('UPDATE userCoupon SET seenAt = ? WHERE id = ?', Date.now(), id);
      return {userCoupons};
    }),
  ),

  /** Those that could lower the reward of a question of this category. */
  listUserCouponByPaiPanType1Id: action({type1id: whole(0)}, ({type1id}, {db, userId}) => ({
    userCoupons: couponsOf(db, userId, CouponType.REWARD_COUPON).filter(
      ({useStatus, isDateRange, coupon}) =>
        useStatus === UseStatus.NOT_USED &&
        isDateRange &&
        (coupon.isGeneric || coupon.paiPanTypes.some(each => each.type1id === type1id)),
    ),
  })),

  listUnreadCoupons: action({os: text(20)}, (_, {db, userId}) => {
    const unread = unreadOf(db, userId);
    return {userCoupons: couponsOf(db, userId).filter(each => unread.has(each.id) && tabOf(each) === TAB.unused)};
  }),

  /** Tells the user, once, of each coupon that ends soon. */
  expireRemind: action({}, (_, {db, push, userId}) => {
    for (const {id, isSoonExpire, useStatus, coupon} of couponsOf(db, userId)) {
      if (!isSoonExpire || useStatus !== UseStatus.NOT_USED) continue;
      const isNews = db.run('UPDATE userCoupon SET remindedAt = ? WHERE id = ? AND remindedAt IS NULL', Date.now(), id);
      if (isNews) tell({db, push}, 'couponEnding', {to: userId, coupon: coupon.name, target: {page: 'couponCardPag'}});
    }
    return {};
  }),
};

const unreadOf = (db: Database, userId: number) =>
  new Set(
    db.all<{id: number}>('SELECT id FROM userCoupon WHERE userId = ? AND seenAt IS NULL', userId).map(({id}) => id),
  );

const TAB = {expired: -1, unused: 0, used: 1} as const;

/** The list in which a coupon stands. One that an unpaid order holds can be used again when that ends. */
function tabOf({useStatus, isExpired}: UserCoupon) {
  if (useStatus === UseStatus.USED) return TAB.used;
  return isExpired ? TAB.expired : TAB.unused;
}
