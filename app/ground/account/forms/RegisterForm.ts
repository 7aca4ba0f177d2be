/*
 * Adds to the password form what a new account needs besides, and passes everything to `register`
 * once `checkAll` agrees. It neither waits for the outcome nor shows it: that arrives through the
 * login's state callbacks.
 */
import {register, type Registration} from '../loginActions.ts';
import {PasswordForm, type Start} from './AccountForm.ts';

/** A new account. The outcome is a login like any other. */
export class RegisterForm extends PasswordForm {
  isNewHolder: boolean;
  private readonly thirdBindInfo: Registration['thirdBindInfo'];

  constructor({
    thirdBindInfo,
    isNewHolder = false,
    ...start
  }: Start & Pick<Registration, 'thirdBindInfo' | 'isNewHolder'> = {}) {
    super(start);
    this.thirdBindInfo = thirdBindInfo;
    this.isNewHolder = isNewHolder;
  }

  doRegister() {
    if (!this.checkAll()) return;
    const {principal, principalTypes, credential, firstPassword, secondPassword, thirdBindInfo, isNewHolder} = this;
    register({principal, principalTypes, credential, firstPassword, secondPassword, thirdBindInfo, isNewHolder});
  }
}
