import {makeAutoObservable, observableRef, runInAction} from 'mobx';
import {Platform} from 'react-native';
import {ask} from '../../ground/network/ask.ts';
import {currentLogin} from '../../ground/shell/login.ts';
import type {UserCoupon} from './coupons.ts';

/** Coupons that the user has got and not seen yet. */
class CouponRemindStore {
  userCoupons: readonly UserCoupon[] = [];

  constructor() {
    makeAutoObservable(this, {userCoupons: observableRef});
  }

  /** There is something new, however much: the list says how many. */
  getUnReadNum = () => Number(this.userCoupons.length > 0);

  async load() {
    const userId = currentLogin.userId();
    void ask('userCoupon', 'expireRemind').catch(() => {});
    const reply = await ask('userCoupon', 'listUnreadCoupons', {os: Platform.OS}).catch(() => undefined);
    // The next user must not see what the former one has got.
    if (reply && currentLogin.userId() === userId) runInAction(() => (this.userCoupons = reply.userCoupons));
  }

  /** Coupons that a list has shown are no news any more. */
  seen(shown: readonly UserCoupon[]) {
    const ids = new Set(shown.map(({id}) => id));
    this.userCoupons = this.userCoupons.filter(({id}) => !ids.has(id));
  }

  clean() {
    this.userCoupons = [];
  }
}

export const couponRemindStore = new CouponRemindStore();
