/*
 * Lets the user choose between the account's password and a code, and asks the service to accept
 * what was typed. The choices are fixed when the form is made, from the addresses that the logged
 * user has at that moment. `prove` sends only text of the right shape, one request at a time;
 * success goes to the handler, while a failure stays in the form until the user types or chooses
 * again.
 */
import {makeAutoObservable, observableRef, runInAction} from 'mobx';
import {ask, wordsOf} from '../../network/ask.ts';
import {CommonUtil} from '../formats.ts';
import {LoginContext} from '../LoginContext.ts';
import {AccountType, loginModule} from '../LoginType.ts';
import type {Handlers} from './AccountForm.ts';

type Way = {type: 'password'; address: ''} | {type: AccountType; address: string};

/** The proof that the account is the user's own: its password, or a code sent to an address that it has. */
export class ProofForm {
  way: Way;
  credential = '';
  loading = false;
  /** Why the last attempt failed, until something else stands there. */
  failure = '';
  /** The text with which the user last wanted to go on. */
  tried: string | undefined = undefined;
  readonly ways: readonly Way[];
  private readonly handlers: Pick<Handlers, 'onSuccess'>;

  constructor(handlers: Pick<Handlers, 'onSuccess'> = {}) {
    const {phoneNum = '', email = ''} = LoginContext.getLoginUser();
    const addresses = [
      {type: AccountType.PHONE, address: phoneNum},
      {type: AccountType.EMAIL, address: email},
    ] as const;
    // An address that is missing or empty offers no way. The password stands first whatever the
    // user has, so `ways[0]` exists for every user.
    this.ways = [{type: 'password', address: ''}, ...addresses.filter(({address}) => address)];
    this.way = this.ways[0];
    this.handlers = handlers;
    makeAutoObservable<this, 'handlers'>(this, {ways: false, way: observableRef, handlers: false}, {autoBind: true});
  }

  get available() {
    return this.way.type === 'password' ? CommonUtil.isPwd(this.credential) : CommonUtil.isCode(this.credential);
  }

  choose(way: Way) {
    this.way = way;
    this.tried = undefined;
    // What was typed for one way means nothing for another. The setter clears the old failure
    // along with it.
    this.setCredential('');
  }

  setCredential(credential: string) {
    this.credential = credential;
    this.failure = '';
  }

  async prove() {
    if (this.loading) return;
    const {credential, way} = this;
    // Noted before the check, so that a text of the wrong shape is remembered although nothing is
    // sent.
    this.tried = credential;
    if (!this.available) return;
    const proof = way.type === 'password' ? {password: credential} : {code: credential, accountType: way.type};
    this.loading = true;
    try {
      await ask(loginModule, 'proveOwner', proof, {logsIn: true, pressed: true});
      this.handlers.onSuccess?.();
    } catch (failure) {
      // After an `await` the code no longer runs inside the action that MobX has put around the
      // method, so each later change needs its own.
      runInAction(() => (this.failure = wordsOf(failure) ?? '验证没有通过，请再试一次'));
    } finally {
      runInAction(() => (this.loading = false));
    }
  }
}
