import {makeAutoObservable} from 'mobx';
import type {OverlayHandle} from '../overlay.tsx';

export type ToastOption = {message: string; onPress?(): void};
export type ToastRecord = {id: number; message: string; option?: ToastOption; duration: number};

/** More than this would hide the page. */
const PLACES = 3;
const LOWEST = 80;
/** Room for two lines. */
const STEP = 80;

/** Queues the toasts at the bottom of the screen and stacks those that are shown. */
class ToastController {
  private readonly queue: ToastRecord[] = [];
  /** The id of the toast in each place, the lowest first. */
  private places: (number | undefined)[] = Array(PLACES).fill(undefined);
  private readonly overlays = new Map<number, OverlayHandle>();

  constructor() {
    makeAutoObservable<this, 'overlays' | 'queue'>(this, {queue: false, overlays: false});
  }

  addToast(toast: ToastRecord) {
    this.queue.push(toast);
  }

  canAdd() {
    return this.places.includes(undefined);
  }

  getNext() {
    return this.queue[0] as ToastRecord | undefined;
  }

  addShowIndex(toast: ToastRecord) {
    this.queue.splice(this.queue.indexOf(toast), 1);
    this.places[this.places.indexOf(undefined)] = toast.id;
  }

  addShow(id: number, overlay: OverlayHandle) {
    this.overlays.set(id, overlay);
  }

  /** Clears the place of a toast that has faded out and gives it to the next one. */
  onToastEnd(id: number, show: (toast: ToastRecord, id: number) => OverlayHandle) {
    this.overlays.get(id)?.close();
    this.overlays.delete(id);
    if (this.places.includes(id)) this.places[this.places.indexOf(id)] = undefined;
    const next = this.getNext();
    if (!next || !this.canAdd()) return;
    this.addShowIndex(next);
    this.addShow(next.id, show(next, next.id));
  }

  getBottom(id: number) {
    return LOWEST + Math.max(0, this.places.indexOf(id)) * STEP;
  }
}

export const controller = new ToastController();
