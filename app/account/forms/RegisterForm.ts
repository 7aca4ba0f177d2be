/*
 * Gathers the fields of a new account and passes them on to `register`. Setters fill the
 * observable fields, `available` is recomputed from them, and `doRegister` sends off what they
 * hold at that moment. The form keeps no loading state and takes no handlers, so a page learns the
 * outcome elsewhere, as `CreateAccountPopup` does through `useLoginOutcome`.
 */
import {makeAutoObservable} from 'mobx';
import {defaultPrincipal, validateCodeLoginAndPwd} from '../InputValidator.ts';
import {register, type Registration} from '../loginActions.ts';
import {AccountType} from '../LoginType.ts';

type Given = Partial<Pick<Registration, 'principal' | 'principalTypes' | 'thirdBindInfo'>>;

/** A new account: an address with its code, and a password twice. The outcome is a login like any other. */
export class RegisterForm {
  principal: string;
  credential = '';
  firstPassword = '';
  secondPassword = '';
  readonly principalTypes: readonly AccountType[];
  private readonly thirdBindInfo: Given['thirdBindInfo'];

  constructor({principal, principalTypes = [AccountType.EMAIL], thirdBindInfo}: Given = {}) {
    this.principalTypes = principalTypes;
    this.principal = defaultPrincipal(principal, principalTypes) ?? '';
    this.thirdBindInfo = thirdBindInfo;
    makeAutoObservable<this, 'thirdBindInfo'>(this, {principalTypes: false, thirdBindInfo: false});
  }

  get available() {
    // The validator takes the form itself and reads its fields by name, so these names have to
    // stay the same as in `ResetForm`.
    return validateCodeLoginAndPwd(this);
  }

  setPrincipal(principal: string) {
    this.principal = principal;
  }

  setCredential(credential: string) {
    this.credential = credential;
  }

  setFirstPassword(password: string) {
    this.firstPassword = password;
  }

  setSecondPassword(password: string) {
    this.secondPassword = password;
  }

  doRegister() {
    const {principal, principalTypes, credential, firstPassword, secondPassword, thirdBindInfo} = this;
    register({principal, principalTypes, credential, firstPassword, secondPassword, thirdBindInfo});
  }
}
