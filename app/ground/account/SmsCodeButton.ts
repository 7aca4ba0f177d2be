import {makeAutoObservable, runInAction} from 'mobx';
import {ask, wordsOf} from '../network/ask.ts';
import {Config} from './Config.ts';
import {Log} from '../shell/Log.ts';
import {gotoCheck} from '../shell/powers.ts';
import {Toast} from '../shell/Toast.ts';
import {Countdown} from './Countdown.ts';
import {matches} from './formats.ts';
import {AccountType} from './LoginType.ts';
import {neighbours} from './neighbours.ts';
import type {SendVerdict} from './SmsModel.ts';
import {keepPause} from './usePause.ts';

type Options = {
  waitTime?: number;
  onSuccess?(): void;
  /** The number is no phone number. */
  onError?(): void;
  /** Takes the service's reason for sending nothing, which a toast tells otherwise. */
  onRefused?(reason: string): void;
};

/** The code button of forms outside the login pages. */
export class SmsCodeButton {
  /** A request or the puzzle is under way. */
  isLocked = false;
  private readonly options: Options;
  private readonly countdown = new Countdown();

  constructor(options: Options = {}) {
    this.options = options;
    makeAutoObservable<this, 'options' | 'countdown'>(this, {options: false, countdown: false});
  }

  get restTime() {
    return this.countdown.left;
  }

  get isWaiting() {
    return this.countdown.isRunning;
  }

  get isDisabled() {
    return this.isLocked || this.isWaiting;
  }

  press(phoneNumber: string) {
    if (this.isDisabled) return;
    if (!matches(Config.codeButton.phoneNumberRegular, phoneNumber)) return this.refuseNumber();
    const setLocked = (isLocked: boolean) => runInAction(() => (this.isLocked = isLocked));
    return showLoginImageCheckModal(
      phoneNumber,
      () => this.onSent(phoneNumber),
      () => setLocked(true),
      () => setLocked(false),
      () => this.isLocked,
      this.options.onRefused,
    );
  }

  dispose() {
    this.countdown.stop();
    this.isLocked = false;
  }

  /** A code was sent before this button was there. */
  resume(left: number) {
    if (!this.isDisabled) this.wait(Math.min(left, this.waitTime));
  }

  private wait(seconds: number) {
    // The label reads one second less at once, and 1 is the last that it shows.
    this.countdown.start(seconds - 1, {last: 1});
  }

  private get waitTime() {
    return this.options.waitTime ?? Config.codeButton.waitTime;
  }

  private onSent(phoneNumber: string) {
    keepPause(phoneNumber, this.waitTime);
    this.wait(this.waitTime);
    this.options.onSuccess?.();
  }

  private refuseNumber() {
    const {onError} = this.options;
    if (onError) onError();
    else gotoCheck('errorPage', undefined, {errorType: 'error', errorInfo: '电话号码格式不正确'}).catch(() => {});
  }
}

/** Sends a code, after the puzzle where the service asks for it and somebody still awaits it. */
async function showLoginImageCheckModal(
  phoneNumber: string,
  onPass: () => void,
  lock: () => void,
  unlock: () => void,
  isAwaited = () => true,
  onRefused: (reason: string) => void = Log.warn,
) {
  lock();
  const {isSend, isVerification, msg} = await requestCode(phoneNumber);
  if (!isAwaited()) return;
  if (isVerification) {
    const send = async (locationX: number) => {
      const verdict = await requestCode(phoneNumber, locationX);
      if (verdict.isSend && verdict.msg) Toast.show(verdict.msg);
      return verdict;
    };
    const props = {account: phoneNumber, accountType: AccountType.PHONE, send, onSuccess: onPass};
    return neighbours.showSliderCheck(props, {onClose: unlock});
  }
  unlock();
  if (isSend) onPass();
  else onRefused(msg);
}

async function requestCode(phoneNumber: string, locationX?: number): Promise<SendVerdict> {
  const {module, action} = Config.login.userLogin.getDynamicCode;
  const fields = {phoneNumber, configType: Config.codeButton.configType, locationX};
  try {
    const options = {busy: locationX === undefined, tells: false};
    const {showImgCheck = false, succText: msg = ''} = await ask(module, action, fields, options);
    return {isSend: !showImgCheck, isVerification: showImgCheck, verificationFail: false, msg};
  } catch (failure) {
    return {isSend: false, isVerification: false, verificationFail: true, msg: wordsOf(failure) ?? ''};
  }
}
