import {makeAutoObservable, observableRef, runInAction} from 'mobx';
import {ask} from '../../ground/network/ask.ts';
import {type Account, faultsOf, storedAccount} from './withdrawal.ts';

/** Where somebody writes to which card their money is to be sent. */
export class AccountForm {
  account: Account;
  /** What the service says of the card. */
  wrongCard: string | undefined = undefined;

  constructor(stored: Account) {
    this.account = stored;
    makeAutoObservable(this, {account: observableRef});
  }

  get lacks() {
    return faultsOf(this.account, '');
  }

  set(changed: Partial<Account>) {
    this.account = {...this.account, ...changed};
    this.wrongCard = undefined;
  }

  /** Whether the card's number belongs to the chosen bank. */
  async checkCard() {
    const cardNo = this.account.bankAccountId;
    const looked = await ask('perCenter', 'validateAndCacheCardInfo', {cardNo}, {busy: true}).catch(() => undefined);
    if (!looked) return false;
    runInAction(() => (this.wrongCard = faultsOf(this.account, looked.bank).bankAccountId));
    return !this.wrongCard;
  }

  async save() {
    const reply = await ask('perCenter', 'saveAccount', this.account, {busy: true}).catch(() => undefined);
    return reply?.payInfo;
  }

  /** A user who looks for a number elsewhere finds the rest as they left it. */
  keep = () => storedAccount.keep(this.account).catch(() => {});
}
