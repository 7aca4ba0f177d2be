import {makeAutoObservable} from 'mobx';
import {coinYaogua} from '../../../../almanac/liuyao/coins.ts';
import {autoTimeout} from '../../../ground/shell/autoTimeout.ts';

export type Toss = ReturnType<typeof coinYaogua>;

type Settings = {
  /** One `start` spins the coins and lets them land after `time`. Otherwise they spin until `stop`. */
  isAutomatic?: boolean;
  /** Milliseconds */
  time?: number;
  callBack(toss: Toss): void;
};

const SPIN = 3000;

/** Three coins: 1 shows the side with characters (字), 0 the other one (背). */
export class YaoguaAction {
  coinData = [0, 0, 0];
  /** The coins spin. What they show is decided when they stop. */
  yaoCoin = false;
  private readonly settings: Settings;

  constructor(settings: Settings) {
    this.settings = settings;
    makeAutoObservable<this, 'settings'>(this, {settings: false}, {autoBind: true});
  }

  start() {
    this.yaoCoin = true;
    if (this.isAutomatic) this.stop();
  }

  /** Lets them land: by hand at once, automatically when their time is over. */
  stop() {
    if (this.isAutomatic) autoTimeout(this, this.land, undefined, this.settings.time || SPIN);
    else this.land();
  }

  reset() {
    this.coinData = [0, 0, 0];
    this.yaoCoin = false;
  }

  private get isAutomatic() {
    return this.settings.isAutomatic ?? true;
  }

  private land() {
    const toss = coinYaogua();
    this.settings.callBack(toss);
    this.coinData = toss.result;
    this.yaoCoin = false;
  }
}
