import {makeAutoObservable} from 'mobx';
import {replyDelayTimer} from '../../ground/shell/replyDelayTimer.ts';
import {getLength} from '../../ground/shell/textLength.ts';
import {Config} from './Config.ts';

const between = ([least, most]: readonly [number, number]) => Math.floor(Math.random() * (most - least + 1) + least);

/**
 * Lets the service's readings of a new chart appear one after another, each when the one before has been read. The asker then
 * reads them through, and isn't met by a wall of text.
 */
export class Reveal {
  /** So many stand there. */
  shown = Infinity;
  private texts: readonly string[] = [];
  private timer: number | undefined;
  private isPause = false;
  private hasWritten = false;
  private onRead = (_read: number) => {};

  constructor() {
    makeAutoObservable<this, 'texts' | 'timer' | 'isPause' | 'hasWritten' | 'onRead'>(
      this,
      {texts: false, timer: false, isPause: false, hasWritten: false, onRead: false},
      {autoBind: true},
    );
  }

  get isRunning() {
    return this.shown < this.texts.length;
  }

  /** No more than has been read is shown until the reader gets there. */
  hold(texts: readonly string[], read = 0, onRead = this.onRead) {
    this.texts = texts;
    this.shown = read;
    this.onRead = onRead;
  }

  /** The reader has been that far before. */
  goOn(read: number) {
    this.shown = Math.max(this.shown, read);
  }

  start() {
    if (this.isRunning && !this.timer) this.wait(Config.reply.replyDelay.prologueDelayTime, this.next);
  }

  private next() {
    const text = this.texts[this.shown++];
    this.onRead(this.shown);
    if (this.isRunning) this.wait(getLength(text) * Config.reply.replyDelay.oneWordDelayTime, this.pause);
  }

  private pause() {
    const {pause, pauseAfterWriting} = Config.reply.replyDelay;
    this.wait(between(this.hasWritten ? pauseAfterWriting : pause), this.next);
    this.isPause = true;
    this.hasWritten = false;
  }

  private wait(time: number, next: () => void) {
    this.isPause = false;
    this.timer = replyDelayTimer.start(next, time);
  }

  /** The reader is busy with what stands there: the next one comes later. */
  wrote() {
    if (!this.isRunning || !this.timer) return;
    if (this.isPause) replyDelayTimer.update(this.timer, between(Config.reply.replyDelay.pauseAfterWriting));
    else this.hasWritten = true;
  }

  /** Everything stands there at once. */
  end() {
    replyDelayTimer.remove(this.timer);
    this.timer = undefined;
    this.shown = Infinity;
  }
}
