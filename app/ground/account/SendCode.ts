import {makeAutoObservable, runInAction} from 'mobx';
import {wordsOf} from '../network/ask.ts';
import {Countdown} from './Countdown.ts';
import {verifyConfig} from './formats.ts';
import {InputValidator} from './InputValidator.ts';
import {AccountType} from './LoginType.ts';
import {neighbours} from './neighbours.ts';
import {SmsModel} from './SmsModel.ts';
import {keepPause} from './usePause.ts';

type State = 'IDLE' | 'SENDING' | 'SENT';

/** Why no code was sent, and the field that is to blame. */
type SendFault = {field: 'account'} | {field: 'code'; text: string};

/** The button beside a code field: it sends a code, perhaps after a puzzle, and then counts down to the next one. */
export class SendCode {
  sendCodeState: State = 'IDLE';
  private readonly countDown: number;
  private readonly onCountdownEnd: (() => void) | undefined;
  private readonly countdown = new Countdown();

  constructor({
    countDown = verifyConfig.countDown,
    onCountdownEnd,
  }: {countDown?: number; onCountdownEnd?(): void} = {}) {
    this.countDown = countDown;
    this.onCountdownEnd = onCountdownEnd;
    makeAutoObservable<this, 'countDown' | 'onCountdownEnd' | 'countdown'>(this, {
      countDown: false,
      onCountdownEnd: false,
      countdown: false,
    });
  }

  get sendCodeCountdown() {
    return this.countdown.left ?? this.countDown;
  }

  async sendCode(
    account: string,
    accountTypes: readonly AccountType[] = [AccountType.EMAIL, AccountType.PHONE],
  ): Promise<SendFault | undefined> {
    const {state, accountType} = InputValidator.validateCodeAccount({account, accountTypes, tip: false});
    if (state !== 'OK') return {field: 'account'};
    if (this.sendCodeState !== 'IDLE') return;
    this.sendCodeState = 'SENDING';
    try {
      const {showImgCheck} = await SmsModel.sendCode(account, accountType);
      // A user who has left the field meanwhile gets no puzzle over the next page.
      if (this.sendCodeState !== 'SENDING') return;
      if (!showImgCheck) this.setSent(account);
      else
        neighbours.showSliderCheck(
          {
            account,
            accountType,
            send: locationX => SmsModel.sendVerCode(account, locationX, accountType),
            onSuccess: () => this.setSent(account),
          },
          {onClose: () => this.sendCodeState === 'SENDING' && this.setIdle()},
        );
    } catch (failure) {
      this.setIdle();
      const text = wordsOf(failure);
      if (text) return {field: 'code', text};
    }
  }

  /** The field has gone. */
  dispose() {
    this.countdown.stop();
    this.setIdle();
  }

  /** A code was sent before this field was there. */
  resume(left: number) {
    if (this.sendCodeState === 'IDLE') this.wait(Math.min(left, this.countDown));
  }

  private setIdle() {
    this.sendCodeState = 'IDLE';
  }

  private setSent(account: string) {
    keepPause(account, this.countDown);
    this.wait(this.countDown);
  }

  private wait(seconds: number) {
    this.sendCodeState = 'SENT';
    this.countdown.start(seconds, {
      onEnd: () =>
        runInAction(() => {
          this.setIdle();
          this.onCountdownEnd?.();
        }),
    });
  }
}
