import {makeAutoObservable, observableRef, runInAction} from 'mobx';
import type {LiveCameraRef} from '../platform/liveCamera';
import {check, permissions, request} from '../platform/permissions';
import type {PickedMedia} from '../platform/picker';
import {isIOS} from '../shell/device.ts';
import {Log} from '../shell/Log.ts';

export type Takes = 'photo' | 'video' | 'any';

/** Seconds that a video may last. */
export const LONGEST = 10;
const TICK = 100;

/** Points that two fingers move apart for the nearest view. */
const NEAREST = 100;

/** iPhones ask by themselves. Without a microphone the video is silent. */
async function mayRecordSound() {
  if (isIOS() || (await check(permissions.microphone)) === 'granted') return true;
  return ['granted', 'unavailable'].includes(await request(permissions.microphone));
}

/** What a camera is doing: a press takes a picture, holding on a video, until it is let go or long enough. */
export class CameraControl {
  readonly takes: Takes;
  camera: LiveCameraRef | null = null;
  isReady = false;
  isRecording = false;
  /** Tenths of a second of the running video. */
  ticks = 0;
  /** From 0, all that the camera sees, to 1. */
  zoom = 0;
  taken: PickedMedia | undefined = undefined;
  private isBusy = false;
  private isHeld = false;
  private clock: ReturnType<typeof setInterval> | undefined;

  constructor(takes: Takes) {
    this.takes = takes;
    makeAutoObservable<this, 'isBusy' | 'isHeld' | 'clock'>(
      this,
      {takes: false, camera: false, taken: observableRef, isBusy: false, isHeld: false, clock: false},
      {autoBind: true},
    );
  }

  setReady(isReady: boolean) {
    this.isReady = isReady;
  }

  setZoom(zoom: number) {
    if (!this.isRecording) this.zoom = Math.min(1, Math.max(0, zoom));
  }

  /** Two fingers have moved this far apart since they came down. */
  pinch(apart: number) {
    this.setZoom(apart / NEAREST);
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
    this.isHeld = true;
    try {
      if (!(await mayRecordSound())) return Log.warn('您未授予录音权限，无法使用录像功能！');
      await this.camera!.prepare();
      // The finger was lifted to answer the phone's question.
      if (!this.isHeld) return;
      const running = this.camera!.film(LONGEST);
      this.begin();
      const video = await running;
      runInAction(() => (this.taken = video));
    } catch {
      // Leaving ends a video, too.
      if (this.camera) Log.warn('拍摄出错了');
    } finally {
      this.isBusy = false;
      this.clean();
    }
  }

  stop() {
    this.isHeld = false;
    this.camera?.stop();
  }

  discard() {
    this.taken = undefined;
  }

  private begin() {
    this.isRecording = true;
    this.clock = setInterval(() => {
      runInAction(() => this.ticks++);
      // A phone that was still about to begin has missed the first call.
      if (!this.isHeld || this.ticks * TICK >= LONGEST * 1000) this.camera?.stop();
    }, TICK);
  }

  clean() {
    clearInterval(this.clock);
    this.isRecording = false;
    this.ticks = 0;
  }
}
