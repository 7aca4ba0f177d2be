/*
 * Holds the logged user's memberships as observable state and buys new ones with coins. `init`
 * fills the one in use and the list from a single reply, `clean` empties both, and `goPayManager`
 * runs `init` again after a payment so that observers see the result.
 */
import {makeAutoObservable, observableRef, runInAction} from 'mobx';
import {Toast} from '../../ground/kit/Toast.tsx';
import {ask} from '../../ground/network/ask.ts';
import type {Reply} from '../../ground/network/contract.ts';
import {currentLogin} from '../../ground/shell/login.ts';
import {COINS, payFor} from '../payments/index.ts';
import {Config} from './Config.ts';

export type Membership = Reply<'vipAction', 'getUserVip'>['vipListData'][number];

export const VIP_TYPE = {vip: 0, svip: 1} as const;
export const VIP_BUY_TYPE = {open: 0, renew: 1, resetRenew: 2} as const;

/** The logged user's memberships. */
class VipStore {
  userVip: Membership | undefined = undefined;
  vipArr: readonly Membership[] = [];

  constructor() {
    // Both fields are replaced as a whole, so tracking the reference is enough; a change inside a
    // record would notify nobody.
    makeAutoObservable(this, {userVip: observableRef, vipArr: observableRef});
  }

  getVip = (type: number) => this.vipArr.find(record => record.type === type);
  /**
   * Without the first check, a user with no membership would compare undefined with undefined and
   * seem to use every type.
   */
  isUsingVip = (type: number) => this.userVip !== undefined && this.userVip.id === this.getVip(type)?.id;

  async init() {
    if (!Config.vip.enable) return;
    const userId = currentLogin.userId();
    // A failed request leaves what was known before in place.
    const reply = await ask('vipAction', 'getUserVip').catch(() => undefined);
    // The next user must not read the former one's.
    if (!reply || currentLogin.userId() !== userId) return;
    // After an await the code is no longer inside the action, and this makes both fields change in
    // one step.
    runInAction(() => {
      this.userVip = reply.userVip;
      this.vipArr = reply.vipListData;
    });
  }

  clean() {
    this.userVip = undefined;
    this.vipArr = [];
  }

  /** Memberships are paid with coins. */
  async goPayManager(vipType: number, buyType: number, price: number) {
    if (!Config.vip.enable) return Toast.show('会员暂未开放');
    const orderName = `${vipType === VIP_TYPE.svip ? 'SVIP' : 'VIP'} 会员 1 个月`;
    const {end} = await payFor({
      busType: 'VipBus',
      payData: {vipType, buyType, orderName, subject: orderName, body: orderName, orderPrice: price, money: price},
      appointPayMethodKeys: [COINS],
    });
    if (end !== 'paid') return;
    Toast.show('会员已开通');
    await this.init();
  }
}

export const VipVm = new VipStore();
