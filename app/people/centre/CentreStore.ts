import {makeAutoObservable, runInAction} from 'mobx';
import {ask} from '../../ground/network/ask.ts';
import type {Reply} from '../../ground/network/contract.ts';
import {currentLogin} from '../../ground/shell/login.ts';
import {userZyDataStore} from '../../ground/account/index.ts';
import {Config} from './Config.ts';

type Totals = Reply<'userAbstract', 'getUserAbstractData'>['info']['userAbstractData'];

/** The counts on the logged user's own tab. */
class Store {
  totals: Totals | undefined = undefined;
  /** The phone's city, once its user has let us know. */
  city = '';
  private owner: number | undefined = undefined;
  private isAsking = false;

  constructor() {
    makeAutoObservable<this, 'isAsking'>(this, {isAsking: false});
  }

  setCity(city: string) {
    this.city = city;
  }

  /** The present data stay until the service has answered, unless they were somebody else's. */
  async refresh() {
    const userId = currentLogin.userId();
    // The press on the tab and the page that comes into view both ask for it.
    if (userId === this.owner && this.isAsking) return;
    if (userId !== this.owner) this.totals = undefined;
    this.owner = userId;
    if (!userId) return;
    this.isAsking = true;
    void userZyDataStore.getUserData();
    void userZyDataStore.updateNewFansNum();
    const type = Config.personal.myPaipan.paipanType;
    const reply = await ask('userAbstract', 'getUserAbstractData', {type}).catch(() => undefined);
    if (this.owner === userId) this.isAsking = false;
    if (!reply || currentLogin.userId() !== userId) return;
    runInAction(() => (this.totals = reply.info.userAbstractData));
  }
}

export const centreStore = new Store();
