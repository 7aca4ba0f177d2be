import {makeAutoObservable, observableRef, runInAction} from 'mobx';
import type {LiveCameraRef} from '../platform/liveCamera';
import type {PickedMedia} from '../platform/picker';
import {Log} from '../shell/Log.ts';

export type Takes = 'photo' | 'video' | 'any';

/** Seconds that a video may last. */
export const LONGEST = 10;

/** What a camera is doing: a press takes a picture, holding on a video, until it is let go or long enough. */
export class CameraControl {
  readonly takes: Takes;
  camera: LiveCameraRef | null = null;
  isReady = false;
  isRecording = false;
  /** Seconds of the running video. */
  seconds = 0;
  taken: PickedMedia | undefined = undefined;
  private isBusy = false;
  /** Let go before the recording had begun. */
  private isLetGo = false;
  private clock: ReturnType<typeof setInterval> | undefined;

  constructor(takes: Takes) {
    this.takes = takes;
    makeAutoObservable<this, 'isBusy' | 'isLetGo' | 'clock'>(
      this,
      {takes: false, camera: false, taken: observableRef, isBusy: false, isLetGo: false, clock: false},
      {autoBind: true},
    );
  }

  setReady(isReady: boolean) {
    this.isReady = isReady;
  }

  async take() {
    if (this.takes === 'video' || !this.isReady || this.isBusy) return;
    this.isBusy = true;
    const picture = await this.camera!.take().catch(() => undefined);
    this.isBusy = false;
    runInAction(() => (this.taken = picture));
  }

  async record() {
    if (this.takes === 'photo') return this.take();
    if (!this.isReady) return Log.warn('相机还没有准备好');
    if (this.isBusy) return;
    this.isBusy = true;
    this.isLetGo = false;
    try {
      const running = this.camera!.record();
      this.begin();
      const video = await running;
      runInAction(() => (this.taken = video));
    } catch (error) {
      const isRefused = error instanceof Error && error.name === 'NotAllowedError';
      Log.warn(isRefused ? '没有录音权限，不能录像' : '拍摄出错了');
    } finally {
      this.isBusy = false;
      this.clean();
    }
  }

  stop() {
    this.isLetGo = true;
    this.camera?.stop();
  }

  discard() {
    this.taken = undefined;
  }

  private begin() {
    this.isRecording = true;
    this.clock = setInterval(() => {
      runInAction(() => (this.seconds += 0.1));
      // The question for the microphone may still have been open when the finger was lifted.
      if (this.isLetGo || this.seconds >= LONGEST) this.camera?.stop();
    }, 100);
  }

  clean() {
    clearInterval(this.clock);
    this.isRecording = false;
    this.seconds = 0;
  }
}
