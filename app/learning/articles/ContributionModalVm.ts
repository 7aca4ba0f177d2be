import {makeAutoObservable, runInAction} from 'mobx';
import {picturesIn} from '../../ground/editor/keptPictures.ts';
import {ask} from '../../ground/network/ask.ts';
import {currentLogin} from '../../ground/shell/login.ts';
import {VideoContributeStore} from '../contributions/index.ts';
import type {DraftReference} from './goRichEditor.ts';
import {localDrafts} from './localDrafts.ts';

/** As the service numbers them. */
const FilmState = {WAITING: 2, REFUSED: 3};

/** The article that its author last wrote on, wherever it is kept. */
export type Newest = DraftReference & {title: string; at: number; cover: string};

/** What is under way, for the sheet on which contributions begin. */
export class ContributionModalVm {
  /** On this phone and on the service. */
  draftArticleCount = 0;
  newest: Newest | undefined = undefined;
  refusedCount = 0;
  waitingCount = 0;

  constructor() {
    makeAutoObservable(this);
  }

  /** Without a network it shows what this phone holds. */
  async updateDraftInfo() {
    const [kept] = await Promise.all([localDrafts(), VideoContributeStore.initData()]);
    const own = kept.map(({localCacheId, subject: title, html, at}) => ({
      localCacheId,
      title,
      at,
      cover: picturesIn(html)[0] ?? '',
    }));
    runInAction(() => (this.newest = own[0]));
    if (!currentLogin.isLogged()) return;
    const films = async (auditType: number) =>
      (await ask('course', 'getMyCourseGroup', {auditType})).groups.reduce(
        (sum, {totalTopics}) => sum + totalTopics,
        0,
      );
    const [counts, served, refused, waiting] = await Promise.all([
      ask('contribution', 'getDraftCountInfo'),
      ask('contribution', 'getDraftList', {count: 1}),
      films(FilmState.REFUSED),
      films(FilmState.WAITING),
    ]).catch(() => []);
    runInAction(() => {
      if (!counts || !served || refused === undefined || waiting === undefined)
        return void (this.draftArticleCount = own.length);
      this.draftArticleCount = counts.draftArticleCount + own.length;
      this.refusedCount = counts.refusedCount + refused;
      this.waitingCount = counts.waitingCount + waiting;
      const [first] = served.data;
      if (first && first.createTime.time > (this.newest?.at ?? 0))
        this.newest = {topicId: first.topicId, title: first.title, at: first.createTime.time, cover: first.coverImg};
    });
  }

  /** Includes the films that were laid aside. */
  get getDraftCount() {
    return this.draftArticleCount + VideoContributeStore.drafts.length;
  }

  /** What matters most to the author. */
  get standing() {
    if (this.refusedCount) return {words: `${this.refusedCount} 个未通过`, isUrgent: true};
    return this.waitingCount ? {words: `${this.waitingCount} 个等待审核`, isUrgent: false} : undefined;
  }
}
