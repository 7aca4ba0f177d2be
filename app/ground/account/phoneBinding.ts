import {makeAutoObservable, runInAction} from 'mobx';
import {ask, Refused} from '../network/ask.ts';
import {asHolder} from './asHolder.ts';
import {asOwner} from './asOwner.ts';
import {Config} from './Config.ts';
import {t} from '../shell/I18n.ts';
import {emitter} from '../shell/ListenerManager.ts';
import {Log} from '../shell/Log.ts';
import {getLength, matches} from './formats.ts';
import {loginManager} from './loginManager.ts';
import type {UserInfo} from './loginStore.ts';
import {neighbours, type PhoneBindOptions} from './neighbours.ts';

declare module '../platform/emitter.ts' {
  interface Events {
    phoneNumBind: boolean;
  }
}

/** The name of accounts that came from outside without one. */
const UNNAMED = 'qzuser';
const MOST_NICKNAME = 10;
/** While typing, where a Chinese character counts 2. */
const MOST_TYPED = 12;
/** The service refuses, and asking again would change nothing. */
const OVER = -4;

const isOutside = (userInfo: UserInfo) => !!userInfo.thirdPartyId;
let close: (() => void) | undefined;

function closeWindow() {
  const closing = close;
  close = undefined;
  closing?.();
  emitter.emit('phoneNumBind', true);
}

/** Asks users without a phone number for one before they write anything that others read. */
export const PhoneNumBindAction = {
  /** Which of the contexts 1 to 3 open the window is a setting. Answers whether it is open. */
  checkPhone(userInfo: UserInfo, context?: number, options?: PhoneBindOptions) {
    const {isCheckPhone, closeBindPhone} = Config.checkPhone;
    const asks = isCheckPhone && !userInfo.phoneNum && (closeBindPhone ? [1, 3] : [1, 2]).includes(context ?? 0);
    if (asks) PhoneNumBindAction.bindPhone(userInfo, options);
    return asks;
  },

  /** There is one window at a time. */
  bindPhone(userInfo: UserInfo, options?: PhoneBindOptions) {
    close ??= neighbours.showPhoneBind(userInfo, options);
  },

  /** The user has closed the window. */
  onDismissed() {
    if (close) closeWindow();
  },
};

type Field = 'nickName' | 'phoneNum' | 'code' | 'password';

/** The data typed into the window. A user who came from outside chooses a password, too. */
export class PhoneBindForm {
  nickName: string;
  phoneNum = '';
  code = '';
  password = '';
  isAgreed = true;
  isSubmitting = false;
  /** Says what is wrong, and where, until something else is typed. */
  fault: {at: Field | 'agreement'; text: string} | undefined = undefined;
  readonly isThirdLogin: boolean;
  readonly hasNickName: boolean;

  constructor(userInfo: UserInfo, options?: PhoneBindOptions) {
    this.nickName = userInfo.nickName === UNNAMED ? '' : (userInfo.nickName ?? '');
    this.isThirdLogin = isOutside(userInfo);
    this.hasNickName = options === undefined;
    makeAutoObservable(this);
  }

  /** A text that is too long leaves the field as it was. */
  setNickName(text: string) {
    if (getLength(text) * 2 > MOST_TYPED) return;
    this.nickName = text;
    this.fault = undefined;
  }

  setPhoneNum(text: string) {
    this.phoneNum = text;
    this.fault = undefined;
  }

  setCode(text: string) {
    this.code = text;
    this.fault = undefined;
  }

  setPassword(text: string) {
    this.password = text;
    this.fault = undefined;
  }

  setAgreed(isAgreed: boolean) {
    this.isAgreed = isAgreed;
  }

  blame(at: Field | 'agreement', text: string) {
    this.fault = {at, text};
  }

  faultOf(at: Field | 'agreement') {
    return this.fault?.at === at ? this.fault.text : undefined;
  }

  /** Answers the field that needs another look. */
  async submitBind(): Promise<Field | undefined> {
    if (this.isSubmitting) return;
    this.fault = undefined;
    if (!this.isAgreed) return void this.blame('agreement', t('public.loginPages.phoneBindWaring'));
    const fields = this.trimmed();
    const wrong = this.findWrong(fields);
    if (wrong) {
      this.blame(wrong, t(`public.checkPhone.${wrong === 'password' ? 'pwd' : wrong}Error`));
      return wrong;
    }
    this.isSubmitting = true;
    await this.send(fields);
    runInAction(() => (this.isSubmitting = false));
  }

  closeBindModal() {
    closeWindow();
  }

  private trimmed() {
    const {nickName, phoneNum, code, password} = this;
    return {nickName: nickName.trim(), phoneNum: phoneNum.trim(), code: code.trim(), password: password.trim()};
  }

  private findWrong({nickName, phoneNum, code, password}: ReturnType<PhoneBindForm['trimmed']>) {
    const {phoneNumReg, codeReg, pwdReg} = Config.checkPhone;
    if (this.hasNickName && getLength(nickName) > MOST_NICKNAME) return 'nickName';
    if (!matches(phoneNumReg, phoneNum)) return 'phoneNum';
    if (!matches(codeReg, code)) return 'code';
    return this.isThirdLogin && !matches(pwdReg, password) ? 'password' : undefined;
  }

  private async send(fields: ReturnType<PhoneBindForm['trimmed']>) {
    const {module, action} = Config.checkPhone;
    const bindType = this.isThirdLogin ? 1 : 2;
    try {
      const {succText} = await asHolder(claim =>
        asOwner(() => ask(module, action, {...fields, ...claim, bindType}, {logsIn: true, pressed: true})),
      );
      Log.warn(succText);
      if (Config.personal.honestScore) ask('recoverPoint', 'updateHonestPoint').catch(() => {});
      // Code that waits for the window to close looks at the user next.
      await loginManager.manualUpdateUser().catch(() => {});
      this.closeBindModal();
    } catch (failure) {
      const {isSucc, message} = failure as Refused;
      if (message && isSucc !== OVER) return this.blame('code', message);
      if (message) Log.warn(message);
      // Without a reason the user has been sent to the login page, which the window must not cover.
      this.closeBindModal();
    }
  }
}
