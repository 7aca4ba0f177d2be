import type {Database} from '../../ground/database.ts';
import {memberId, seedEach} from '../../ground/account/index.ts';
import {DAY} from '../../ground/limits.ts';
import {CouponType, CurrencyType, DiscountType, giveCoupon} from './coupons.ts';

const MONTH = 30 * DAY;
const {REWARD_COUPON, SHOP_COUPON} = CouponType;
const {FULL_REDUCTION, VERTICAL_REDUCTION, DISCOUNT} = DiscountType;

const coupons = [
  {name: '新人立减 3 元', discountType: VERTICAL_REDUCTION, amount: 3, currencyType: CurrencyType.RMB},
  {
    name: '满 30 减 8',
    discountType: FULL_REDUCTION,
    amount: 8,
    fullReductionAmount: 30,
    currencyType: CurrencyType.RMB,
  },
  {name: '悬赏八折', discountType: DISCOUNT, discountRate: 0.8, currencyType: CurrencyType.YP},
  {
    name: '商城满 100 减 15',
    type: SHOP_COUPON,
    discountType: FULL_REDUCTION,
    amount: 15,
    fullReductionAmount: 100,
    currencyType: CurrencyType.RMB,
  },
];

export function seedCoupons(db: Database) {
  const ids = coupons.map(coupon => db.insert('coupon', {type: REWARD_COUPON, ...coupon, expireMilliSecond: MONTH}));
  seedEach(db, ['林小满', '赵一鸣', '何以宁', '方大有'] as const, name => {
    for (const id of ids) giveCoupon(db, memberId(db, name), id);
  });
}
