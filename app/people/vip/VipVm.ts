/*
 * Holds the logged user's memberships in one shared MobX store. `load` fills it from the service
 * unless the feature is switched off, and `clean` empties it.
 */
import {makeAutoObservable, observableRef, runInAction} from 'mobx';
import {ask} from '../../ground/network/ask.ts';
import type {Reply} from '../../ground/network/contract.ts';
import {currentLogin} from '../../ground/shell/login.ts';
import {Config} from '../../ground/kit/person/Config.ts';

export type Membership = Reply<'vipAction', 'getUserVip'>['vipListData'][number];

/** The logged user's memberships. */
class VipStore {
  userVip: Membership | undefined = undefined;
  vipArr: readonly Membership[] = [];

  constructor() {
    makeAutoObservable(this, {userVip: observableRef, vipArr: observableRef});
  }

  getVip = (type: number) => this.vipArr.find(record => record.type === type);
  /**
   * Looks up the record of that type and compares ids. Without the check for undefined, a user
   * with no membership would seem to use an unlisted type, as undefined equals undefined.
   */
  isUsingVip = (type: number) => this.userVip !== undefined && this.userVip.id === this.getVip(type)?.id;

  /** For who can do without them. */
  init = () => this.load().catch(() => {});

  async load() {
    if (!Config.vip.enable) return;
    const userId = currentLogin.userId();
    const reply = await ask('vipAction', 'getUserVip');
    // The next user must not read the former one's.
    if (currentLogin.userId() !== userId) return;
    // After an await the code is outside the action, so both fields change together in a new one.
    runInAction(() => {
      this.userVip = reply.userVip;
      this.vipArr = reply.vipListData;
    });
  }

  clean() {
    this.userVip = undefined;
    this.vipArr = [];
  }
}

export const VipVm = new VipStore();
