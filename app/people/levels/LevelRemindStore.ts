import {makeAutoObservable, runInAction} from 'mobx';
import {ask} from '../../ground/network/ask.ts';
import {currentLogin} from '../../ground/shell/login.ts';

/** Whether the user has risen a level and hasn't looked at it yet. */
class LevelRemindStore {
  isPromotionTips = false;

  constructor() {
    makeAutoObservable(this);
  }

  async init() {
    const userId = currentLogin.userId();
    const reply = await ask('userLevel', 'promotionTips').catch(() => undefined);
    // The next user must not read the former one's.
    if (reply && currentLogin.userId() === userId) runInAction(() => (this.isPromotionTips = reply.tips.promotionTips));
  }

  /** The service keeps reminding until it knows. */
  seen() {
    if (!this.isPromotionTips) return;
    this.isPromotionTips = false;
    void ask('userLevel', 'updateTipsState').catch(() => {});
  }

  clean() {
    this.isPromotionTips = false;
  }
}

export const levelRemindStore = new LevelRemindStore();
