import {makeAutoObservable, runInAction} from 'mobx';
import {Config} from './Config.ts';
import {logEvent} from '../../ground/shell/statistics.ts';
import {emitter} from '../../ground/shell/ListenerManager.ts';
import {navigationReady} from '../../ground/shell/router.ts';
import {type Advert, adverts} from './adverts.ts';

declare module '../../ground/platform/emitter.ts' {
  interface Events {
    /** Whether there is something to see under the splash screen. */
    closeAnimation: boolean;
  }
}

type Steps = {
  /** The consent dialog is up: no advert, and nothing that would cover it. */
  policyShown: boolean;
  /** The advert is over, or there was none. */
  onEnd(advertOpened: boolean): void;
};

/** There is something to see under the splash screen. */
const closeAnimation = () => emitter.emit('closeAnimation', true);

/** What the launch page shows, and the moment at which the app's later start-up steps begin. */
export class LaunchStore {
  advert: Advert | undefined;
  countDown = Config.advertise.showTime.startPage;
  state: 'looking' | 'advert' | 'ended' = 'looking';
  private readonly steps: Steps;
  private timer: ReturnType<typeof setInterval> | undefined;

  constructor(steps: Steps) {
    this.steps = steps;
    makeAutoObservable<this, 'steps' | 'timer'>(this, {steps: false, timer: false, onAppShown: false});
  }

  get isAdvertShown() {
    return this.state === 'advert';
  }

  async start() {
    if (this.state !== 'looking') return;
    const wanted = Config.advertise.isShow.startPageEnable;
    const advert = wanted ? await adverts.pickForLaunch().catch(() => undefined) : undefined;
    runInAction(() => {
      // Without a picture the countdown would run over an empty screen.
      if (!advert?.source) return this.end();
      adverts.countShown([advert]);
      if (this.steps.policyShown) return this.end();
      this.advert = advert;
      this.state = 'advert';
      closeAnimation();
      this.countDown--;
      this.timer = setInterval(() => this.tick(), 1000);
    });
  }

  /** A press on the advert opens its page, where it has one. */
  open() {
    const {advert} = this;
    if (!advert || this.state === 'ended') return;
    logEvent('AdvertisePage', '启动页广告', {广告名: advert.name ?? '启动页广告'});
    if (!advert.pageName) return;
    this.end(true);
    void navigationReady.then(() => adverts.jumpAdvertise(advert));
  }

  end(advertOpened = false) {
    if (this.state === 'ended') return;
    this.stop();
    this.state = 'ended';
    this.steps.onEnd(advertOpened);
  }

  stop() {
    clearInterval(this.timer);
  }

  onAppShown = () => {
    if (!this.advert) closeAnimation();
  };

  private tick() {
    if (this.countDown <= 0) this.end();
    else this.countDown--;
  }
}
