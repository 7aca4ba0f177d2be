import {Platform} from 'react-native';
import {ask} from '../../ground/network/ask.ts';
import {Kept} from '../../ground/shell/Kept.ts';
import type {UserCoupon} from './coupons.ts';

/** Coupons that the user has got and not seen yet. */
export const newCoupons = new Kept<readonly UserCoupon[]>(async () => {
  void ask('userCoupon', 'expireRemind').catch(() => {});
  return (await ask('userCoupon', 'listUnreadCoupons', {os: Platform.OS})).userCoupons;
});

/** Coupons that a list has shown are no news any more. */
export function noteSeen(shown: readonly UserCoupon[]) {
  const ids = new Set(shown.map(({id}) => id));
  newCoupons.set(newCoupons.value?.filter(({id}) => !ids.has(id)) ?? []);
}
