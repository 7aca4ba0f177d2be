import {makeAutoObservable, observableRef, runInAction} from 'mobx';
import {ask} from '../../ground/network/ask.ts';
import type {Reply} from '../../ground/network/contract.ts';
import type {Album} from './AlbumForm.ts';

export type AlbumVideo = Reply<'videoAlbum', 'listVideos'>['videos'][number];

const PAGE = 100;

/** An album with all its videos, since a new order of some is one of all. */
export class AlbumVideos {
  readonly id: number;
  about: Album | undefined = undefined;
  videos: readonly AlbumVideo[] = [];
  private saving: Promise<unknown> = Promise.resolve();

  constructor(id: number) {
    this.id = id;
    makeAutoObservable<this, 'saving'>(this, {
      id: false,
      about: observableRef,
      videos: observableRef,
      saving: false,
    });
  }

  async load() {
    const albumId = this.id;
    const {album} = await ask('videoAlbum', 'getAlbumInfo', {albumId});
    const videos: AlbumVideo[] = [];
    for (let page = 1; videos.length < album.totalTopics; page++) {
      const more = (await ask('videoAlbum', 'listVideos', {albumId, page, limit: PAGE})).videos;
      videos.push(...more);
      if (more.length < PAGE) break;
    }
    runInAction(() => {
      this.about = album;
      this.videos = videos;
    });
    return this;
  }

  /** Moves a video and keeps the new order at once. Only the videos that follow another one now are sent. */
  move(from: number, to: number) {
    const videos = [...this.videos];
    const [moved] = videos.splice(from, 1);
    videos.splice(to, 0, moved);
    const linked = videos.map((video, index) => ({...video, preVideoId: index ? videos[index - 1].id : 0}));
    const changed = linked.filter(({preVideoId}, index) => preVideoId !== videos[index].preVideoId);
    this.videos = linked;
    const list = changed.map(({id, preVideoId}) => ({id, preVideoId}));
    // One after another: each order builds on the one before.
    this.saving = this.saving.then(() => this.save(list));
    return this.saving;
  }

  private async save(list: {id: number; preVideoId: number}[]) {
    try {
      await ask('videoAlbum', 'updateAlbumSort', {albumId: this.id, list}, {tells: true});
    } catch {
      await this.load().catch(() => {});
    }
  }

  async remove(ids: readonly number[]) {
    await this.saving;
    await ask('videoAlbum', 'removeAlbumVideo', {albumId: this.id, videoIds: ids.join()}, {busy: true});
    await this.load();
  }
}
