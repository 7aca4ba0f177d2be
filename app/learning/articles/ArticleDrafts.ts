import {makeAutoObservable, observableRef, runInAction} from 'mobx';
import {wordsOf} from '../../../markup/words.ts';
import {picturesIn} from '../../ground/editor/keptPictures.ts';
import {PagedList} from '../../ground/kit/PagedList.ts';
import {ask} from '../../ground/network/ask.ts';
import type {DraftReference} from './goRichEditor.ts';
import {forgetDraft, forgetServed, localDrafts} from './localDrafts.ts';

export type ArticleDraftRow = DraftReference & {
  /** Unique among the drafts on this phone and those of the service. */
  key: string;
  title: string;
  /** Where it begins, to tell drafts of one title apart. */
  beginning: string;
  at: number;
  cover: string;
};

/** Articles that their author has begun: those that only this phone has, and those that the service keeps. */
export class ArticleDrafts {
  editing: readonly ArticleDraftRow[] = [];
  readonly publishing = new PagedList<ArticleDraftRow>(
    async ({start, limit}) =>
      (await ask('contribution', 'getDraftList', {start, count: limit})).data.map(
        ({topicId, title, summaryText, createTime, coverImg}) => ({
          key: `topic ${topicId}`,
          topicId,
          title,
          beginning: summaryText,
          at: createTime.time,
          cover: coverImg,
        }),
      ),
    {id: ({key}) => key},
  );

  constructor() {
    makeAutoObservable(this, {editing: observableRef, publishing: false});
  }

  get keys() {
    return [...this.editing, ...this.publishing.rows].map(({key}) => key);
  }

  async load() {
    const kept = await localDrafts();
    runInAction(() => {
      this.editing = kept.map(({localCacheId, subject: title, html, at}) => ({
        key: localCacheId,
        localCacheId,
        title,
        beginning: wordsOf(html),
        at,
        cover: picturesIn(html)[0] ?? '',
      }));
    });
    await this.publishing.refresh();
    return this;
  }

  /** Only rows that are shown, whatever else was chosen. Fails where the service keeps its part. */
  async delDraft(keys: readonly string[]) {
    const ids = this.publishing.rows.flatMap(({key, topicId}) => (topicId && keys.includes(key) ? topicId : []));
    try {
      if (ids.length) {
        await ask('contribution', 'delDraft', {ids}, {busy: true});
        await forgetServed(ids);
      }
      for (const {key, localCacheId} of this.editing) if (localCacheId && keys.includes(key)) forgetDraft(localCacheId);
    } finally {
      await this.load();
    }
  }
}
