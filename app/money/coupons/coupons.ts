import {ask} from '../../ground/network/ask.ts';
import type {Reply} from '../../ground/network/contract.ts';

export type UserCoupon = Reply<'userCoupon', 'listCouponWindowCoupons'>['userCoupons'][number];
export type Coupon = UserCoupon['coupon'];

/** The purpose of coupons. */
export const CouponType = {SHOP_COUPON: 0, REWARD_COUPON: 1} as const;
export const CurrencyType = {YP: 0, RMB: 1} as const;
export const DiscountType = {FULL_REDUCTION: 0, VERTICAL_REDUCTION: 1, DISCOUNT: 2} as const;

const NOT_USED = 0;
/** It can still be used, if not here and now. */
export const isOpen = ({useStatus, isExpired}: UserCoupon) => useStatus === NOT_USED && !isExpired;

/** What a coupon takes off a price, in yuan or 易币. */
export const calcCouponAmount = ({discountType, discountRate, amount}: Coupon, price: number) =>
  discountType === DiscountType.DISCOUNT ? Math.round((price - price * discountRate) * 100) / 100 : amount;

/** The coupon that takes the most off; of equal ones the first. */
export const getMaxCouponAmount = (price: number, coupons: readonly UserCoupon[]): UserCoupon | undefined =>
  coupons.toSorted((a, b) => calcCouponAmount(b.coupon, price) - calcCouponAmount(a.coupon, price))[0];

/** Those for the shop, of which some lower the price of these goods. */
export const requestShopCouponList = async (orderProducts: string) =>
  (await ask('userCoupon', 'listShopCouponWindowCoupons', {orderProducts})).shopCouponResult;

export const requestOfferCouponList = (payMoney: number, currencyType: number, type1id: number) =>
  ask('userCoupon', 'listCouponWindowCoupons', {payMoney, currencyType, type1id});

/** The coupon that the user has taken into use in their list: the next payment that it fits takes it. */
let currentUseCoupon: UserCoupon | undefined;
export const couponHolder = {
  get: () => currentUseCoupon,
  use: (coupon: UserCoupon) => void (currentUseCoupon = coupon),
  cleanUseCoupon: () => void (currentUseCoupon = undefined),
};
