import {makeAutoObservable, observable, type IObservableArray} from 'mobx';
import type {PickedMedia} from '../platform/picker';
import {uploadFiles} from './upload.ts';

export type MediaItem = PickedMedia & {type: 'image' | 'video'};

/** Pictures and videos that a form has collected, in their order. */
export class MediaList {
  readonly medias: IObservableArray<MediaItem> = observable.array<MediaItem>([], {deep: false});

  /** How much of them has arrived while they are being uploaded, from 0 to 1. */
  sent: number | undefined = undefined;
  private sending: AbortController | undefined;
  private brought: {medias: readonly MediaItem[]; ids: readonly number[]} = {medias: [], ids: []};

  constructor() {
    makeAutoObservable<this, 'sending' | 'brought'>(this, {medias: false, sending: false, brought: false});
  }

  /** The same as `upload`, but what has arrived for an attempt that failed later doesn't travel again: its ids stay. */
  async bring(business: string) {
    const medias = this.getMedias();
    const {brought} = this;
    const isSame = medias.length === brought.medias.length && medias.every((media, at) => media === brought.medias[at]);
    if (!isSame) this.brought = {medias, ids: await this.upload(business)};
    return this.brought.ids;
  }

  /** The next attempt brings them anew. */
  forget() {
    this.brought = {medias: [], ids: []};
  }

  /** Brings them to the service and answers their ids. Fails with an `AbortError` when the user stops it, or leaves the form. */
  async upload(business: string) {
    if (!this.medias.length) return [];
    const {signal} = (this.sending = new AbortController());
    this.tell(0);
    try {
      return await uploadFiles(this.medias, {business, signal, onProgress: (sent, all) => this.tell(sent / all)});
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

  push(item: MediaItem) {
    this.medias.push(item);
  }

  pushMultiple(items: readonly MediaItem[]) {
    this.medias.push(...items);
  }

  removeItem(index: number) {
    this.medias.splice(index, 1);
  }

  removeAll() {
    this.medias.clear();
  }

  getLength = () => this.medias.length;
  getMedias = () => [...this.medias];
}

/** The list of whatever form is open and has none of its own. */
export const MediaStore = new MediaList();
