/*
 * Collects and sends a password reset, with one address and its code or with two. `resetFormFor`
 * decides from the typed account text what the form starts with: only a phone number reported as
 * having no e-mail address yields `mainPrincipal`, and that turns `hasMain` on. `doReset` then
 * checks the main pair if there is one, the other pair and the passwords, in that order, and posts
 * them in a single request. The handlers hear how it ended.
 */
import {makeAutoObservable, runInAction} from 'mobx';
import {HttpConnection} from '../../network/HttpConnection.ts';
import {t} from '../../shell/I18n.ts';
import {Toast} from '../../shell/Toast.ts';
import {defaultPrincipal, InputValidator, validateCodeLoginAndPwd} from '../InputValidator.ts';
import {loginManager} from '../loginCore.ts';
import {AccountType, BindState, loginModule} from '../LoginType.ts';

type Types = readonly AccountType[];
type Given = {mainPrincipal?: string; mainPrincipalTypes?: Types; principal?: string; principalTypes?: Types};
type Handlers = {onSuccess?(): void; onError?(text: string): void};

const {PHONE, EMAIL} = AccountType;

/** A new password through an e-mail address; an account that has none is named by its phone number first. */
export class ResetForm {
  mainPrincipal: string;
  mainCredential = '';
  principal: string;
  credential = '';
  firstPassword = '';
  secondPassword = '';
  loading = false;
  /** Whether the phone number and its code are asked for too. */
  readonly hasMain: boolean;
  readonly mainPrincipalTypes: Types;
  readonly principalTypes: Types;
  private readonly handlers: Handlers;

  constructor(given: Given = {}, handlers: Handlers = {}) {
    const {mainPrincipal, mainPrincipalTypes = [PHONE], principal, principalTypes = [EMAIL]} = given;
    // Fixed here for the life of the form: even an empty string counts as given, and only
    // undefined leaves the phone part out.
    this.hasMain = mainPrincipal !== undefined;
    this.mainPrincipalTypes = mainPrincipalTypes;
    this.principalTypes = principalTypes;
    this.mainPrincipal = mainPrincipal ?? '';
    this.principal = defaultPrincipal(principal, principalTypes) ?? '';
    this.handlers = handlers;
    makeAutoObservable<this, 'handlers'>(this, {handlers: false});
  }

  get available() {
    return (!this.hasMain || this.checkMain(false).state === 'OK') && validateCodeLoginAndPwd(this);
  }

  setMainPrincipal(principal: string) {
    this.mainPrincipal = principal;
  }

  setMainCredential(credential: string) {
    this.mainCredential = credential;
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

  async doReset() {
    if (this.loading) return;
    const {mainPrincipal, mainCredential: mainCode, principal, principalTypes, credential: code} = this;
    const {firstPassword: password, secondPassword} = this;
    // Undefined means that no main account is needed; it also keeps the main fields out of the
    // request below.
    const main = this.hasMain ? this.checkMain(true) : undefined;
    if (main && main.state !== 'OK') return;
    const by = InputValidator.validateCodeLogin({account: principal, accountTypes: principalTypes, code});
    if (by.state !== 'OK' || !InputValidator.validatePassword({firstPassword: password, secondPassword})) return;

    // With a phone number as main and an e-mail address, the keys are mainAuthType, phoneNumber,
    // mainCode, mail, code and password; without main, just the last three. The two addresses must
    // differ in type, or the later key would overwrite the main one.
    const fields = {
      ...(main && {mainAuthType: main.accountType, [addressField(main.accountType)]: mainPrincipal, mainCode}),
      [addressField(by.accountType)]: principal,
      code,
      password,
    };
    this.loading = true;
    try {
      // The form says why it failed, so the client doesn't.
      const client = HttpConnection.create().setRequireLogin(false).setShowErrorIndicator(false);
      await client.post(loginModule, 'passwordReset', fields);
      Toast.show(t('ModuleLogin.ResetPassword.Success'));
      // Handlers run before `finally`, so `loading` is still true inside them.
      this.handlers.onSuccess?.();
    } catch (failure) {
      const text = (failure as {msg?: string})?.msg || t('ModuleLogin.ResetPassword.Error');
      (this.handlers.onError ?? Toast.show)(text);
    } finally {
      runInAction(() => (this.loading = false));
    }
  }

  private checkMain(tip: boolean) {
    const {mainPrincipal: account, mainPrincipalTypes: accountTypes, mainCredential: code} = this;
    return InputValidator.validateCodeLogin({account, accountTypes, code, tip});
  }
}

const addressField = (type?: AccountType) => (type === PHONE ? 'phoneNumber' : 'mail');

/** The last phone number asked about. */
let asked: {phoneNumber: string; state: number} | undefined;

/** What the reset form starts with, after the account text of the login page. */
export async function resetFormFor(typed: string): Promise<Given> {
  const phoneNumber = defaultPrincipal(typed, [PHONE]);
  const given = {principal: defaultPrincipal(typed, [EMAIL])};
  if (!phoneNumber) return given;
  // Asks only when the number differs from the last one. A failed request counts as BOUND, and
  // that is kept too, so the form then starts without the phone part.
  if (asked?.phoneNumber !== phoneNumber) {
    const state = await loginManager.checkBind(phoneNumber, PHONE, EMAIL).catch(() => BindState.BOUND);
    asked = {phoneNumber, state};
  }
  // No await lies between the test or the assignment above and this read, so a parallel call can't
  // swap the answer.
  return asked.state === BindState.UNBOUND ? {...given, mainPrincipal: phoneNumber} : given;
}
