import {timestampFormatDateStr as dateText} from '../../ground/shell/timeTexts.ts';
import {I18n} from '../../ground/shell/I18n.ts';
import {type Coupon, CouponType, CurrencyType, DiscountType, type UserCoupon} from './coupons.ts';

const INFINITE_EXPIRE = -1;

/** Without the digits that arithmetic leaves behind: 5.7, not 5.699999999999999. */
const figure = (amount: number) => String(Math.round(amount * 100) / 100);
const isChinese = () => I18n.getLanguage().startsWith('zh');
const quoted = (names: readonly string[]) => `“${names.join(', ')}”`;

/** The large figure, and what stands around it. */
export function worthOf({discountType, discountRate, amount, currencyType}: Coupon) {
  // Chinese counts what is left to pay, in tenths; others what is taken off.
  if (discountType === DiscountType.DISCOUNT)
    return isChinese()
      ? {figure: figure(discountRate * 10), unit: '折'}
      : {figure: `${figure((1 - discountRate) * 100)}%`, unit: ''};
  return {figure: figure(amount), unit: currencyType === CurrencyType.RMB ? '元' : '易币'};
}

export const kindOf = ({discountType}: Coupon) =>
  ({
    [DiscountType.FULL_REDUCTION]: '满减券',
    [DiscountType.DISCOUNT]: '折扣券',
    [DiscountType.VERTICAL_REDUCTION]: '立减券',
  })[discountType] ?? '';

/** The price from which on it serves. */
export function thresholdOf({type, discountType, fullReductionAmount, currencyType}: Coupon) {
  const category = type === CouponType.REWARD_COUPON ? '悬赏' : '商品';
  if (discountType !== DiscountType.FULL_REDUCTION) return `${category}任意金额可用`;
  return `${category}满 ${figure(fullReductionAmount)} ${currencyType === CurrencyType.RMB ? '元' : '易币'}可用`;
}

const isInfiniteExpire = ({expireMilliSecond, startTime, endTime}: Coupon) =>
  expireMilliSecond === INFINITE_EXPIRE && !startTime && !endTime;

/** Until when it serves. */
export function validityOf({coupon, availableTime, expirationTime}: UserCoupon) {
  if (isInfiniteExpire(coupon)) return '长期有效';
  if (coupon.endTime && !coupon.startTime) return `限 ${dateText(coupon.endTime)} 当日使用`;
  if (expirationTime) return `${dateText(availableTime)} – ${dateText(expirationTime)}`;
  return coupon.isExpired ? '已过期' : `${coupon.restTime}小时后到期`;
}

/** The last day on which it serves. */
export const lastDayOf = ({coupon, expirationTime}: UserCoupon) => {
  const ends = [expirationTime, coupon.endTime].filter(time => !!time) as number[];
  return ends.length ? dateText(Math.min(...ends)) : '';
};

/** The sum to be paid, in yuan or 易币. In the shop coupons serve whichever way somebody pays. */
export type Payment = {price: number; currencyType?: number};

/** Why a coupon that the user holds doesn't lower this price. */
export function whyNot({isDateRange, availableTime, coupon}: UserCoupon, {price, currencyType}: Payment) {
  const {discountType, fullReductionAmount: least} = coupon;
  const isCoins = coupon.currencyType === CurrencyType.YP;
  if (!isDateRange) return `${dateText(Math.max(availableTime, coupon.startTime ?? 0))} 起可用`;
  if (currencyType !== undefined && coupon.currencyType !== currencyType)
    return isCoins ? '用易币支付时可用' : '用支付宝或微信支付时可用';
  if (discountType === DiscountType.FULL_REDUCTION && least > price)
    return `还差 ${figure(least - price)} ${isCoins ? '易币' : '元'}可用`;
  return `仅限${scopeOf(coupon)}`;
}

/** The things that it serves for. */
export function scopeOf({type, isGeneric, products, productTypes, paiPanTypes}: Coupon) {
  if (isGeneric) return type === CouponType.REWARD_COUPON ? '全部悬赏求测' : '全部商城商品';
  if (products.length) return '指定商城商品';
  if (productTypes.length) return quoted(productTypes.map(({typeName}) => typeName));
  return paiPanTypes.length ? `${quoted(paiPanTypes.map(({type1}) => type1))}测算` : '';
}
