import {makeAutoObservable} from 'mobx';
import {t} from '../../shell/I18n.ts';
import {InputValidator} from '../InputValidator.ts';
import {type CredentialType, login, type LoginFlow, loginWithThird} from '../loginActions.ts';
import {LoginConfigStore} from '../LoginConfigStore.ts';
import type {LoginError, LoginStateEvent} from '../loginManager.ts';
import {type AccountType, LoginErrorCode, LoginType} from '../LoginType.ts';
import type {Tried} from './AccountForm.ts';

type Wish = {
  /** Stands in the field for logins by password. */
  principal?: string;
  /** The addresses that get codes, if not all. */
  codeTypes?: readonly AccountType[];
  flow?: LoginFlow;
};

/** The two ways in, by password and by code. Each remembers what was typed in it. */
export class LoginForm {
  loginType: CredentialType = 'Password';
  /** Without an agreement row there is nothing to agree to. */
  isAgreed = true;
  /** A login was refused for want of the tick. */
  isTickMissing = false;
  /** Why the last login failed, until something else stands there. */
  failure = '';
  tried: Tried = {};
  private readonly codeTypes: Wish['codeTypes'];
  private readonly flow: Wish['flow'];
  private readonly typed = {Password: {principal: '', credential: ''}, Code: {principal: '', credential: ''}};

  constructor({principal = '', codeTypes, flow}: Wish = {}) {
    this.typed.Password.principal = principal;
    this.codeTypes = codeTypes;
    this.flow = flow;
    makeAutoObservable<this, 'codeTypes' | 'flow'>(this, {codeTypes: false, flow: false}, {autoBind: true});
  }

  get reversedLoginType(): CredentialType {
    return this.loginType === 'Password' ? 'Code' : 'Password';
  }

  get principal() {
    return this.typed[this.loginType].principal;
  }

  get credential() {
    return this.typed[this.loginType].credential;
  }

  get principalTypes() {
    const {passwordAccountTypes, codeAccountTypes} = LoginConfigStore.getConfig();
    return this.loginType === 'Password' ? passwordAccountTypes : (this.codeTypes ?? codeAccountTypes);
  }

  /** Whether the login button may be pressed. */
  get available() {
    const {principal: account, principalTypes: accountTypes, credential} = this;
    const given = {account, accountTypes, tip: false};
    const checked =
      this.loginType === 'Password'
        ? InputValidator.validatePasswordLogin({...given, password: credential})
        : InputValidator.validateCodeLogin({...given, code: credential});
    return checked.state === 'OK';
  }

  setPrincipal(principal: string) {
    this.typed[this.loginType].principal = principal;
    this.failure = '';
  }

  setCredential(credential: string) {
    this.typed[this.loginType].credential = credential;
    this.failure = '';
  }

  switchLoginType() {
    this.loginType = this.reversedLoginType;
    this.failure = '';
    this.tried = {};
  }

  setTried(tried: Tried) {
    this.tried = tried;
  }

  fail(text: string) {
    this.failure = text;
  }

  onAgree(isAgreed: boolean) {
    this.isAgreed = isAgreed;
    if (isAgreed) this.isTickMissing = false;
    return isAgreed;
  }

  doLogin() {
    const {principal, principalTypes, credential, loginType: credentialType, flow} = this;
    this.setTried({principal, credential});
    if (this.mayGoOn() && this.available) login({principal, principalTypes, credential, credentialType, flow});
  }

  doThirdLogin(platform: number) {
    if (this.mayGoOn()) loginWithThird(platform);
  }

  private mayGoOn() {
    this.isTickMissing = !this.isAgreed;
    return this.isAgreed;
  }
}

export type NewAccount = {
  /** Tells the user why they are asked for a new account. */
  reason?: string;
  thirdBindInfo?: LoginError['data'];
  isNewHolder?: boolean;
};

/** The next step after a failed login: an account to be made, a question whose it is, or a text to be read. */
export function afterLoginError({
  loginType,
  loginError,
}: LoginStateEvent): {createAccount: NewAccount} | {askWhose: {hasMail: boolean}} | {text: string} {
  const {code, msg = '', data} = loginError ?? {code: LoginErrorCode.UNKNOWN};
  if (code === LoginErrorCode.ACCOUNT_NOT_EXIST) return {createAccount: {reason: '没有这个账号，请核对，或在此创建'}};
  if (code === LoginErrorCode.THIRD_TO_REGISTER) return {createAccount: {thirdBindInfo: data}};
  if (code === LoginErrorCode.NUMBER_PASSED) return {askWhose: {hasMail: data?.hasMail === true}};
  if (loginType === LoginType.AUTO) return {text: ''};
  return {text: msg || t('ModuleLogin.Login.Error')};
}
