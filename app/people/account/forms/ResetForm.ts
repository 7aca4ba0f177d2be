import {makeObservable, observable, runInAction} from 'mobx';
import {HttpConnection} from '../../../ground/network/HttpConnection.ts';
import {t} from '../../../ground/shell/I18n.ts';
import {Toast} from '../../../ground/shell/Toast.ts';
import {defaultPrincipal, InputValidator} from '../InputValidator.ts';
import {loginManager} from '../loginCore.ts';
import {AccountType, BindState, loginModule} from '../LoginType.ts';
import {AccountForm, type Handlers, PasswordForm, type Start} from './AccountForm.ts';

const {PHONE, EMAIL} = AccountType;

export type ResetStart = Start & {
  /** Given when the account has to be named by its phone number first. */
  mainPrincipal?: string;
  mainPrincipalTypes?: readonly AccountType[];
};

/** A new password through an e-mail address; an account that has none is named by its phone number first. */
export class ResetForm extends PasswordForm {
  loading = false;
  /** The phone number and its code, where they are asked for. */
  readonly main: AccountForm | undefined;
  private readonly handlers: Handlers;

  constructor({mainPrincipal, mainPrincipalTypes = [PHONE], ...start}: ResetStart = {}, handlers: Handlers = {}) {
    super(start);
    if (mainPrincipal !== undefined)
      this.main = new AccountForm({principal: mainPrincipal, principalTypes: mainPrincipalTypes});
    this.handlers = handlers;
    makeObservable(this, {loading: observable});
  }

  override get available() {
    return (this.main?.available ?? true) && super.available;
  }

  async doReset() {
    if (this.loading) return;
    const {main, principal, credential: code, firstPassword: password, secondPassword} = this;
    const mainChecked = main?.check();
    if (mainChecked && mainChecked.state !== 'OK') return;
    const {state, accountType} = this.check();
    if (state !== 'OK' || !InputValidator.validatePassword({firstPassword: password, secondPassword})) return;

    const mainAuthType = mainChecked?.accountType;
    const fields = {
      ...(main && {mainAuthType, [addressField(mainAuthType)]: main.principal, mainCode: main.credential}),
      [addressField(accountType)]: principal,
      code,
      password,
    };
    runInAction(() => (this.loading = true));
    try {
      // The form says why it failed, so the client doesn't.
      const client = HttpConnection.create().setRequireLogin(false).setShowErrorIndicator(false);
      await client.post(loginModule, 'passwordReset', fields);
      Toast.show(t('ModuleLogin.ResetPassword.Success'));
      this.handlers.onSuccess?.();
    } catch (failure) {
      const text = (failure as {msg?: string})?.msg || t('ModuleLogin.ResetPassword.Error');
      (this.handlers.onError ?? Toast.show)(text);
    } finally {
      runInAction(() => (this.loading = false));
    }
  }
}

const addressField = (type?: AccountType) => (type === PHONE ? 'phoneNumber' : 'mail');

/** Finds out what the reset form starts with, after the account text of the login page. */
export class ResetStarter {
  /** The last phone number that the service knew an answer for. */
  private asked: {phoneNumber: string; state: number} | undefined;

  async startFor(typed: string): Promise<ResetStart> {
    const phoneNumber = defaultPrincipal(typed, [PHONE]);
    const start = {principal: defaultPrincipal(typed, [EMAIL])};
    if (!phoneNumber) return start;
    if (this.asked?.phoneNumber !== phoneNumber) {
      const state = await loginManager.checkBind(phoneNumber, PHONE, EMAIL).catch(() => undefined);
      this.asked = state === undefined ? undefined : {phoneNumber, state};
    }
    return this.asked?.state === BindState.UNBOUND ? {...start, mainPrincipal: phoneNumber} : start;
  }
}
