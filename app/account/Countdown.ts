import {makeAutoObservable} from 'mobx';

type Options = {
  /** The last value to be shown; the countdown ends a second later. */
  last?: number;
  /** Told each second, with the value that the second began with. */
  onTick?(left: number): void;
  onEnd?(): void;
};

/** Seconds until another code may be asked for. */
export class Countdown {
  /** Missing while nothing runs. */
  left: number | undefined;
  private timer: ReturnType<typeof setInterval> | undefined;

  constructor() {
    makeAutoObservable<this, 'timer'>(this, {timer: false});
  }

  get isRunning() {
    return this.left !== undefined;
  }

  /** Takes the place of a countdown that still runs. */
  start(from: number, options: Options = {}) {
    this.stop();
    this.left = from;
    this.timer = setInterval(() => this.tick(options), 1000);
  }

  stop() {
    clearInterval(this.timer);
    this.left = undefined;
  }

  private tick({last = 0, onTick, onEnd}: Options) {
    const {left = 0} = this;
    onTick?.(left);
    if (left > last) this.left = left - 1;
    else {
      this.stop();
      onEnd?.();
    }
  }
}
