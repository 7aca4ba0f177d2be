import {makeAutoObservable, observable, type IObservableArray} from 'mobx';
import {isCancelled} from '../network/sendForm.ts';
import type {PickedMedia} from '../platform/picker';
import {uploadFiles} from './upload.ts';

export type MediaItem = PickedMedia & {type: 'image' | 'video'};

/**
 * Pictures and videos that a form has collected, in their order. `<MediaView list={pictures} />` shows them, and
 * `await pictures.upload('topic')` brings them to the service and answers their ids, while the view shows how far it is and lets
 * the user stop it.
 */
export class MediaList {
  readonly medias: IObservableArray<MediaItem> = observable.array<MediaItem>([], {deep: false});

  /** How much of them has arrived while they are being uploaded, from 0 to 1. */
  sent: number | undefined = undefined;
  private sending: AbortController | undefined;
  private readonly arrived = new Map<MediaItem, number>();

  constructor() {
    makeAutoObservable<this, 'sending' | 'arrived'>(this, {medias: false, sending: false, arrived: false});
  }

  /** The same as `upload`, but what has arrived for an attempt that failed later doesn't travel again: its ids stay. */
  async bring(business: string) {
    const medias = this.getMedias();
    const missing = medias.filter(media => !this.arrived.has(media));
    try {
      await this.send(missing, business, (place, id) => this.arrived.set(missing[place], id));
    } catch (failure) {
      // Stopping it takes back the files that have arrived until then.
      if (isCancelled(failure)) for (const media of missing) this.arrived.delete(media);
      throw failure;
    }
    return medias.map(media => this.arrived.get(media)!);
  }

  /** The next attempt brings them anew. */
  forget() {
    this.arrived.clear();
  }

  /** Brings them to the service and answers their ids. Fails with an `AbortError` when the user stops it, or leaves the form. */
  upload = (business: string) => this.send(this.medias, business);

  private async send(
    medias: readonly MediaItem[],
    business: string,
    onArrived?: (place: number, id: number) => void,
  ): Promise<number[]> {
    if (!medias.length) return [];
    const {signal} = (this.sending = new AbortController());
    this.tell(0);
    try {
      const onProgress = (sent: number, all: number) => this.tell(sent / all);
      return await uploadFiles(medias, {business, signal, onProgress, onArrived});
    } finally {
      this.tell(undefined);
    }
  }

  stop() {
    this.sending?.abort();
  }

  private tell(sent: number | undefined) {
    this.sent = sent;
  }

  /** Takes these in place of all others. Those that it held already keep what has arrived of them. */
  hold(items: readonly MediaItem[]) {
    const before = this.getMedias();
    this.medias.replace(items.map(item => before.find(({path}) => path === item.path) ?? item));
  }

  push(...items: MediaItem[]) {
    this.medias.push(...items);
  }

  removeItem(index: number) {
    this.medias.splice(index, 1);
  }

  getLength = () => this.medias.length;
  getMedias = () => [...this.medias];
}

/** The list of the open form, if that has none of its own. */
export const MediaStore = new MediaList();
