import {ask, wordsOf} from '../../network/ask.ts';
import {t} from '../../shell/I18n.ts';
import {AccountType, loginModule} from '../LoginType.ts';
import {PasswordForm} from './AccountForm.ts';

/** The form for a new password. It takes a code sent to the account's phone number or e-mail address. */
export class ResetForm extends PasswordForm {
  async doReset() {
    if (!this.checkAll()) return;
    const {principal, credential: code, firstPassword: password} = this;
    const {accountType} = this.check();
    const address = accountType === AccountType.PHONE ? {phoneNumber: principal} : {mail: principal};
    await this.send(() => reset({...address, code, password}), t('ModuleLogin.ResetPassword.Success'));
  }
}

async function reset(fields: object): Promise<string | undefined> {
  try {
    await ask(loginModule, 'passwordReset', fields, {pressed: true});
  } catch (failure) {
    return wordsOf(failure) || t('ModuleLogin.ResetPassword.Error');
  }
}
