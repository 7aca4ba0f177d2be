import {makeObservable, observable, runInAction} from 'mobx';
import {HttpConnection} from '../../../ground/network/HttpConnection.ts';
import {t} from '../../../ground/shell/I18n.ts';
import {Toast} from '../../../ground/shell/Toast.ts';
import {AccountType, loginModule} from '../LoginType.ts';
import {type Handlers, PasswordForm, type Start} from './AccountForm.ts';

/** A new password, for whoever can read the codes that an account's phone number or e-mail address gets. */
export class ResetForm extends PasswordForm {
  loading = false;
  private readonly handlers: Handlers;

  constructor(start?: Start, handlers: Handlers = {}) {
    super(start);
    this.handlers = handlers;
    makeObservable(this, {loading: observable});
  }

  async doReset() {
    if (this.loading || !this.checkAll()) return;
    const {principal, credential: code, firstPassword: password} = this;
    const {accountType} = this.check();
    const address = accountType === AccountType.PHONE ? {phoneNumber: principal} : {mail: principal};
    runInAction(() => (this.loading = true));
    try {
      // The form shows that it waits and why it failed, so the client doesn't.
      const client = HttpConnection.create().setRequireLogin(false).setShowState(false);
      await client.post(loginModule, 'passwordReset', {...address, code, password});
      Toast.show(t('ModuleLogin.ResetPassword.Success'));
      this.handlers.onSuccess?.();
    } catch (failure) {
      const text = (failure as {msg?: string})?.msg || t('ModuleLogin.ResetPassword.Error');
      (this.handlers.onError ?? this.fail)(text);
    } finally {
      runInAction(() => (this.loading = false));
    }
  }
}
