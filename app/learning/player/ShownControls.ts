import {makeAutoObservable} from 'mobx';
import type {VideoModal} from './VideoModal.ts';

/** Milliseconds for which controls stay after the last touch. */
const SHOWN = 3000;
/** Milliseconds in which a second tap belongs to the first one. */
const TWICE = 300;
const JUMP = 10_000;

/** The controls over a film, which go away by themselves. */
export class ShownControls {
  areShown = true;
  private readonly video: VideoModal;
  private timer: ReturnType<typeof setTimeout> | undefined;
  private lastTap = {at: 0, isRight: false};

  constructor(video: VideoModal) {
    this.video = video;
    makeAutoObservable<this, 'video' | 'timer' | 'lastTap'>(
      this,
      {video: false, timer: false, lastTap: false},
      {autoBind: true},
    );
  }

  /** With `holds` they stay until this is called again. */
  show(holds = false) {
    this.leave();
    this.areShown = true;
    if (!holds) this.timer = setTimeout(this.hide, SHOWN);
  }

  /** A tap shows the controls or puts them away; two of them on one side lead ten seconds back or on. */
  tap(isRight: boolean) {
    const now = Date.now();
    const isSecond = now - this.lastTap.at < TWICE && this.lastTap.isRight === isRight;
    this.lastTap = {at: isSecond ? 0 : now, isRight};
    if (isSecond) this.video.seek(this.video.position + (isRight ? JUMP : -JUMP));
    if (this.areShown && !isSecond) this.hide();
    else this.show();
  }

  leave() {
    clearTimeout(this.timer);
  }

  private hide() {
    this.areShown = false;
  }
}
