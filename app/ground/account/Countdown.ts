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
    const startedAt = Date.now();
    // Phones stop timers while another app is open, and that is where people look for their code.
    const due = () => from - Math.round((Date.now() - startedAt) / 1000);
    this.timer = setInterval(() => this.tick(options, due()), 1000);
  }

  stop() {
    clearInterval(this.timer);
    this.left = undefined;
  }

  private tick({last = 0, onTick, onEnd}: Options, due: number) {
    const {left = 0} = this;
    onTick?.(left);
    const next = Math.min(left - 1, due);
    if (next >= last) this.left = next;
    else {
      this.stop();
      onEnd?.();
    }
  }
}
