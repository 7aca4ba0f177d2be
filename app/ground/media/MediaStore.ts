import {makeAutoObservable, observable, type IObservableArray} from 'mobx';
import type {PickedMedia} from '../platform/picker';

export type MediaItem = PickedMedia & {type: 'image' | 'video'};

/** Pictures and videos that a form has collected, in their order. */
export class MediaList {
  readonly medias: IObservableArray<MediaItem> = observable.array<MediaItem>([], {deep: false});

  constructor() {
    makeAutoObservable(this, {medias: false});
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
