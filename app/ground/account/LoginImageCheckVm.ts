import {makeAutoObservable, runInAction} from 'mobx';
import {ask} from '../network/ask.ts';
import {colours} from '../skins/look.ts';
import type {SendVerdict} from './SmsModel.ts';

export const VerifyImageModel = {
  getSliderInfo: async () => (await ask('VerifyImageAction', 'createImage')).data,

  /** Tells the service to forget the puzzle. Whether it hears it makes no difference. */
  clearCache: () => void ask('VerifyImageAction', 'clearCache').catch(() => {}),
};

/** The pictures as base64 PNG, and how far from the top the piece lies. */
type SliderInfo = Awaited<ReturnType<typeof VerifyImageModel.getSliderInfo>>;
type SliderUI = {
  left: number;
  sliderInnerColor: string;
  sliderOuterColor: string;
  sliderOuterBorder: string;
  tipText: string;
};

/** The picture is 269 by 163 and the piece 50 by 50; from the smallest to the largest offset. */
export const XLength = {min: 0, max: 229} as const;

const idle: SliderUI = {
  left: XLength.min,
  sliderInnerColor: colours.card,
  sliderOuterColor: colours.ground,
  sliderOuterBorder: colours.ground,
  tipText: '拖动滑块完成拼图',
};
const dragged = {
  sliderInnerColor: colours.accentStrong,
  sliderOuterColor: colours.accentSoft,
  sliderOuterBorder: colours.accentSoft,
  tipText: '',
};
/** After so many wrong places in a row the next puzzle waits for a tap. */
const MOST_FAILURES = 5;

/** The slider puzzle: a piece that is dragged into its gap before a code is sent. */
export class LoginImageCheckVm {
  sliderInfo: SliderInfo | undefined;
  sliderUIInfo = idle;
  state: 'loading' | 'ready' | 'checking' | 'loadFailed' | 'tooManyFailures' = 'loading';
  /** Why the last try failed. A toast would lie over the next puzzle. */
  problem = '';
  private failures = 0;
  private latest = 0;

  constructor() {
    makeAutoObservable<this, 'failures' | 'latest'>(this, {failures: false, latest: false});
  }

  /** Brings a new puzzle; when that fails the old one stays. */
  async getSliderInfo() {
    const request = ++this.latest;
    this.state = 'loading';
    const info = await VerifyImageModel.getSliderInfo().catch(() => undefined);
    // Only the newest puzzle can still be solved.
    if (request !== this.latest) return;
    runInAction(() => {
      if (info) this.sliderInfo = info;
      this.state = info ? 'ready' : 'loadFailed';
    });
  }

  /** A tap on the track after a failure. */
  retry() {
    this.failures = 0;
    return this.getSliderInfo();
  }

  /** The finger's way since it touched the handle. */
  dragTo(distance: number) {
    if (this.state !== 'ready') return;
    this.sliderUIInfo = {...dragged, left: Math.round(Math.min(XLength.max, Math.max(XLength.min, distance)))};
  }

  /** Sends the code with the place where the piece lies. */
  async verify(send: (locationX: number) => Promise<SendVerdict>, onSuccess: () => void) {
    if (this.state !== 'ready') return;
    this.state = 'checking';
    this.problem = '';
    const {isSend, msg} = await send(this.sliderUIInfo.left);
    if (isSend) {
      runInAction(() => {
        this.state = 'ready';
        this.failures = 0;
      });
      return onSuccess();
    }
    runInAction(() => {
      this.problem = msg;
      this.sliderUIInfo = idle;
      this.failures++;
      this.state = 'tooManyFailures';
    });
    if (this.failures < MOST_FAILURES) await this.getSliderInfo();
  }

  /** At the end of a check; the next one starts afresh. */
  clean() {
    this.latest++;
    this.sliderInfo = undefined;
    this.sliderUIInfo = idle;
    this.state = 'loading';
    this.problem = '';
    this.failures = 0;
    VerifyImageModel.clearCache();
  }
}

export const loginImageCheckVm = new LoginImageCheckVm();
