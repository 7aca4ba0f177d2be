/*
 * Tells a component whether the user holds a coupon for a category, and asks again when the
 * category changes.
 */
import {useEffect, useState} from 'react';
import {ask} from '../../ground/network/ask.ts';
import {currentLogin} from '../../ground/shell/login.ts';
import {Config} from './Config.ts';

/** Whether the user holds a coupon for questions of this category. */
export function useCouponFor(type1id: number) {
  const [foundFor, find] = useState<number>();
  useEffect(() => {
    if (!currentLogin.isLogged() || !Config.coupon.enable) return;
    ask('userCoupon', 'listUserCouponByPaiPanType1Id', {type1id}).then(
      ({userCoupons}) => find(userCoupons.length ? type1id : undefined),
      () => {},
    );
  }, [type1id]);
  // False until coupons are found for this very category: an answer for 3 doesn't count once 5 is
  // asked for.
  return foundFor === type1id;
}
