import {actionBound, makeObservable, observable} from 'mobx';
import {defaultPrincipal, InputValidator, validateCodeLoginAndPwd} from '../InputValidator.ts';
import {AccountType} from '../LoginType.ts';

export type Start = {
  /** Stands in the field at first, if the form would accept it. */
  principal?: string;
  principalTypes?: readonly AccountType[];
};
export type Handlers = {onSuccess?(): void; onError?(text: string): void};

export const withReason = (text: string, reason?: string) => (reason ? `${text}：${reason}` : text);

/** A phone number or an e-mail address, and the code that proves whose it is. */
export class AccountForm {
  principal: string;
  credential = '';
  readonly principalTypes: readonly AccountType[];

  constructor({principal, principalTypes = [AccountType.EMAIL]}: Start = {}) {
    this.principalTypes = principalTypes;
    this.principal = defaultPrincipal(principal, principalTypes) ?? '';
    makeObservable(this, {
      principal: observable,
      credential: observable,
      setPrincipal: actionBound,
      setCredential: actionBound,
    });
  }

  /** Whether the form's button may be pressed. */
  get available() {
    return this.check(false).state === 'OK';
  }

  setPrincipal(principal: string) {
    this.principal = principal;
  }

  setCredential(credential: string) {
    this.credential = credential;
  }

  check(tip = true) {
    const {principal: account, principalTypes: accountTypes, credential: code} = this;
    return InputValidator.validateCodeLogin({account, accountTypes, code, tip});
  }
}

/** The same with a new password, typed twice. */
export class PasswordForm extends AccountForm {
  firstPassword = '';
  secondPassword = '';

  constructor(start?: Start) {
    super(start);
    makeObservable(this, {
      firstPassword: observable,
      secondPassword: observable,
      setFirstPassword: actionBound,
      setSecondPassword: actionBound,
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
}
