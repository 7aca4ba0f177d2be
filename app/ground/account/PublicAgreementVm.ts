import {makeAutoObservable, runInAction} from 'mobx';
import {Config} from './Config.ts';
import {get, put} from '../shell/storage.ts';

const KEY = 'publicUserAgreeKey';
const ID = 1;

/** Whether the user has ticked the agreements below a form. The phone remembers it. */
export class PublicAgreementVm {
  isAgree = false;
  private isChosen = false;

  constructor() {
    makeAutoObservable(this);
    if (Config.login.isShowCheckBox) void this.load();
  }

  changeIsAgree() {
    this.setAgree(!this.isAgree);
  }

  setAgree(isAgree: boolean) {
    this.isAgree = isAgree;
    this.isChosen = true;
    put(KEY, ID, isAgree);
  }

  private async load() {
    const stored = await get<boolean>(KEY, ID).catch(() => false);
    // Modules begin when they are first used, which may be by the tick itself.
    if (!this.isChosen) runInAction(() => (this.isAgree = stored === true));
  }
}

export const publicAgreementVm = new PublicAgreementVm();
