import {actionBound, makeObservable, observable, observableRef, runInAction} from 'mobx';
import {readable, t} from '../../shell/I18n.ts';
import {Toast} from '../../shell/Toast.ts';
import {defaultPrincipal, InputValidator, validateCodeLoginAndPwd} from '../InputValidator.ts';
import {AccountType} from '../LoginType.ts';

export type Start = {
  /** Stands in the field at first, if the form would accept it. */
  principal?: string;
  principalTypes?: readonly AccountType[];
};
export type Handlers = {
  onSuccess?(): void;
  /** Takes the failure's text, which the form keeps otherwise. */
  onError?(text: string): void;
};

/** The text is in the user's language already, while the service gives its reason in Chinese. */
export const withReason = (text: string, reason?: string) =>
  reason ? t('ModuleLogin.Common.WithReason', {text, reason: readable(reason)}) : text;

/** Texts with which the user wanted to go on. A field in which one still stands says what is wrong with it. */
export type Tried = {principal?: string; credential?: string; firstPassword?: string; secondPassword?: string};

/** A phone number or an e-mail address, and the code that proves whose it is. */
export class AccountForm {
  principal: string;
  credential = '';
  /** Why the last attempt failed, until something else stands there. */
  failure = '';
  loading = false;
  tried: Tried = {};
  readonly principalTypes: readonly AccountType[];
  private readonly handlers: Handlers;

  constructor({principal, principalTypes = [AccountType.EMAIL]}: Start = {}, handlers: Handlers = {}) {
    this.principalTypes = principalTypes;
    this.handlers = handlers;
    this.principal = defaultPrincipal(principal, principalTypes) ?? '';
    makeObservable(this, {
      principal: observable,
      credential: observable,
      failure: observable,
      loading: observable,
      tried: observableRef,
      setPrincipal: actionBound,
      setCredential: actionBound,
      fail: actionBound,
      setTried: actionBound,
    });
  }

  /** Whether the form's button may be pressed. */
  get available() {
    return this.check().state === 'OK';
  }

  setPrincipal(principal: string) {
    this.principal = principal;
    this.failure = '';
  }

  setCredential(credential: string) {
    this.credential = credential;
    this.failure = '';
  }

  fail(text: string) {
    this.failure = text;
  }

  setTried(tried: Tried) {
    this.tried = tried;
  }

  /** Silent: each field says what is wrong with it. */
  check() {
    const {principal: account, principalTypes: accountTypes, credential: code} = this;
    return InputValidator.validateCodeLogin({account, accountTypes, code, tip: false});
  }

  /** `request` answers why it failed. */
  protected async send(request: () => Promise<string | undefined>, done: string) {
    // The code serves once: a second press would report it as wrong after the success of the first.
    if (this.loading) return;
    runInAction(() => (this.loading = true));
    const failure = await request();
    runInAction(() => (this.loading = false));
    if (failure !== undefined) return (this.handlers.onError ?? this.fail)(failure);
    Toast.show(done);
    this.handlers.onSuccess?.();
  }
}

/** The same with a new password, typed twice. */
export class PasswordForm extends AccountForm {
  firstPassword = '';
  secondPassword = '';

  constructor(start?: Start, handlers?: Handlers) {
    super(start, handlers);
    makeObservable(this, {
      firstPassword: observable,
      secondPassword: observable,
      setFirstPassword: actionBound,
      setSecondPassword: actionBound,
      checkAll: actionBound,
    });
  }

  override get available() {
    return validateCodeLoginAndPwd(this);
  }

  setFirstPassword(password: string) {
    this.firstPassword = password;
  }

  setSecondPassword(password: string) {
    this.secondPassword = password;
  }

  /** Whether everything may be sent, asked at the press: only then it is said that the passwords differ. */
  checkAll() {
    const {principal, credential, firstPassword, secondPassword} = this;
    this.setTried({principal, credential, firstPassword, secondPassword});
    return this.available && this.firstPassword === this.secondPassword;
  }
}
