import {makeAutoObservable, observableRef, runInAction} from 'mobx';
import {PagedList} from '../../ground/kit/PagedList.ts';
import {ask} from '../../ground/network/ask.ts';
import {getUniqueID} from '../../ground/shell/device.ts';
import {t} from '../../ground/shell/I18n.ts';
import {logEvent} from '../../ground/shell/statistics.ts';
import {Toast} from '../../ground/shell/Toast.ts';
import {Config} from './Config.ts';
import {ORDER, type Order} from './evaluations.ts';
import type {MasterReply, Person} from './records.ts';
import type {ThreadBase} from './ThreadBase.ts';

type Asked = {limit: number; order: Order; uniqueId: string};

/** Others' answers page by page, in the order that the reader wants, or those of one writer alone. */
export class AnswerList {
  readonly pages: PagedList<MasterReply>;
  order: Order = Config.reply.order;
  /** If set, only this person's answers are shown. */
  only: Person | undefined = undefined;
  /** The last order in which there was something to read. */
  private settled = this.order;
  /** A request that a newer one has overtaken changes nothing. */
  private latest = 0;
  /** All pages are read as of the moment of the first one. */
  private maxDate = 0;
  /** The answers were loaded for another moment or another reader. */
  private isStale = false;
  private readonly thread: ThreadBase;

  constructor(thread: ThreadBase) {
    this.thread = thread;
    this.pages = new PagedList(next => this.fetch(next.page), {id: ({id}) => id});
    makeAutoObservable<this, 'settled' | 'latest' | 'maxDate' | 'isStale' | 'thread'>(
      this,
      {
        pages: false,
        settled: false,
        latest: false,
        maxDate: false,
        isStale: false,
        thread: false,
        only: observableRef,
      },
      {autoBind: true},
    );
  }

  /** Answers that wait until the viewer opens them all. */
  get locked() {
    const {isUnLocked, data} = this.thread;
    return isUnLocked || !this.pages.page ? 0 : Math.max(0, (data?.total ?? 0) - this.pages.rows.length);
  }

  private fetch(page: number): Promise<readonly MasterReply[]> {
    const {only, pages} = this;
    const order = only ? ORDER.lookOnly : this.order;
    const asked = {limit: pages.limit, order, uniqueId: getUniqueID()};
    const isWhole = !this.thread.data || (page === 1 && this.isStale && !only);
    return isWhole ? this.fetchAll(asked) : this.fetchPage(page, asked);
  }

  /** The first page with all else that is said about the chart, and as many answers as are there. */
  private async fetchAll(asked: Asked) {
    const {pages, thread} = this;
    const request = ++this.latest;
    const {paipan} = await ask('publicPaiPan', 'getReplyData', {
      ...asked,
      limit: Math.max(pages.limit, pages.rows.length),
      pid: thread.chart.id,
      shareKey: thread.chart.shareKey,
      extraReplyLimit: Config.reply.replyFloor.showNum,
    });
    if (request !== this.latest) return [];
    this.isStale = false;
    this.maxDate = paipan.maxDate;
    thread.takeAll(paipan);
    return thread.store.getProfessionalReplyDataSource();
  }

  private async fetchPage(page: number, asked: Asked): Promise<readonly MasterReply[]> {
    const {only, thread} = this;
    const {store} = thread;
    const request = ++this.latest;
    if (page > 1 && !thread.isUnLocked) return [];
    const {paipanReply} = await ask('publicReply', 'loadMorePr', {
      ...asked,
      paipanId: thread.chart.id,
      shareKey: thread.chart.shareKey,
      pageNum: page,
      userId: only?.id,
      maxDate: page > 1 ? this.maxDate : undefined,
    });
    if (request !== this.latest) return [];
    if (page > 1) {
      const held = store.getProfessionalReplyDataSource();
      store.updateOtherReply([...held, ...paipanReply.paipanReplys]);
      return store.getProfessionalReplyDataSource().slice(held.length);
    }
    if (this.order === ORDER.noFeedback && !paipanReply.total && !paipanReply.masterReps.length) {
      // An empty list would leave the asker without a way back.
      Toast.show(t('bus.question.allJudged'));
      runInAction(() => (this.order = this.settled));
      return this.fetch(1);
    }
    if (!only) this.settled = this.order;
    this.maxDate = paipanReply.maxDate;
    store.updatePagingReply(paipanReply);
    return store.getProfessionalReplyDataSource();
  }

  /** As when the page opens, but with as many answers as are there: they stay until then, and the reader keeps their place. */
  async reload() {
    this.isStale = true;
    this.only = undefined;
    // Nothing may wait for a judgement by then, and an empty list has no way back.
    if (this.order === ORDER.noFeedback) this.order = Config.reply.order;
    const {pages} = this;
    await pages.refresh();
    // The next page follows the last of them.
    runInAction(() => (pages.page = Math.max(pages.page, Math.floor(pages.rows.length / pages.limit))));
  }

  async sortBy(order: Order) {
    if (order === this.order && !this.only) return;
    this.order = order;
    this.only = undefined;
    await this.startOver();
  }

  /** Nobody: everybody's again, in the order from before. */
  async lookOnly(person?: Person) {
    this.only = person;
    await this.startOver();
  }

  /** Loads the list anew, because its answers no longer belong to the choice above them. */
  private startOver() {
    this.pages.clear();
    this.thread.leadToHead();
    return this.pages.refresh();
  }

  /** Opens all answers. A reader who has seen them can't add one of their own. */
  async unlock() {
    logEvent('unLockPaiPan', '解锁回答');
    const {id: paiPanId, shareKey} = this.thread.chart;
    await ask('publicReply', 'unLock', {paiPanId, shareKey, uniqueId: getUniqueID()}, {busy: true});
    await this.pages.refresh();
  }
}
