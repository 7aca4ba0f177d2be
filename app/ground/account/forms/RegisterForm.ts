import {register, type Registration} from '../loginActions.ts';
import {PasswordForm, type Start} from './AccountForm.ts';

/** A new account. The outcome is a login like any other. */
export class RegisterForm extends PasswordForm {
  private readonly thirdBindInfo: Registration['thirdBindInfo'];

  constructor({thirdBindInfo, ...start}: Start & Pick<Registration, 'thirdBindInfo'> = {}) {
    super(start);
    this.thirdBindInfo = thirdBindInfo;
  }

  doRegister() {
    if (!this.checkAll()) return;
    const {principal, principalTypes, credential, firstPassword, secondPassword, thirdBindInfo} = this;
    register({principal, principalTypes, credential, firstPassword, secondPassword, thirdBindInfo});
  }
}
