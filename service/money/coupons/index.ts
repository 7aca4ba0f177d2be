import {decimal, openAction, whole} from '../../ground/action.ts';
import type {Feature} from '../../ground/feature.ts';
import {CouponType, couponsOf, couponTables, fits} from './coupons.ts';
import {seedCoupons} from './seed.ts';

export {
  type Bargain,
  type Coupon,
  CurrencyType,
  endCoupon,
  giveCoupon,
  takeCoupon,
  type UserCoupon,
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
};
