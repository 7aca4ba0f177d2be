/*
 * Keeps the user's reports in three paged lists, one for each status, with unread counts beside
 * them. The status is the index into both `lists` and `unread`, so their order must match the
 * service's. Opening a report lowers its count at once, while buying or removing one asks the
 * service again.
 */
import {makeAutoObservable, observable, runInAction} from 'mobx';
import {PagedList} from '../../ground/kit/PagedList.ts';
import {Toast} from '../../ground/kit/Toast.tsx';
import {ask} from '../../ground/network/ask.ts';
import type {Reply} from '../../ground/network/contract.ts';
import {emitter, ListenerManager} from '../../ground/shell/ListenerManager.ts';
import {unreadReports} from './unreadReports.ts';

export type Entry = Reply<'exclusiveReport', 'listUserReport'>['reportList'][number];

const listOf = (reportStatus: number) =>
  new PagedList<Entry>(
    async ({start, limit}) => (await ask('exclusiveReport', 'listUserReport', {reportStatus, start, limit})).reportList,
    {id: ({paiPanId}) => paiPanId},
  );

/** The user's reports by how far they are, and how many of each nobody has looked at. */
export class ReportLists {
  readonly lists = [0, 1, 2].map(listOf);
  /**
   * Needed because an entry's own `isRead` stays as it was loaded.
   */
  readonly opened = observable.set<number>();
  /**
   * Empty until the first count has come.
   */
  unread: readonly number[] = [];

  constructor() {
    makeAutoObservable(this, {lists: false, opened: false});
  }

  /** A report that was bought stands in another list. */
  listen() {
    void this.count();
    const bought = emitter.addListener(ListenerManager.NAME.buyExclusiveReport, () => {
      void this.count();
      for (const list of this.lists) void list.refresh();
    });
    // The caller has to call this when it is done, or the listener goes on refreshing these lists.
    return () => bought.remove();
  }

  private async count() {
    const reply = await ask('exclusiveReport', 'getUserUnReadNumList').catch(() => undefined);
    // A failed request keeps the last counts.
    if (reply) runInAction(() => (this.unread = reply.unReadNumList));
  }

  /** The page of the report tells the service that it was read. */
  open({paiPanId, isRead, reportStatus}: Entry) {
    if (isRead || this.opened.has(paiPanId)) return;
    this.opened.add(paiPanId);
    // With [2, 0, 1], opening a report of status 0 gives [1, 0, 1].
    this.unread = this.unread.map((count, status) => (status === reportStatus ? count - 1 : count));
  }

  async remove({paiPanId, reportStatus}: Entry) {
    const reply = await ask('exclusiveReport', 'deleteReport', {paiPanId}, {busy: true}).catch(() => undefined);
    // Without an answer the row stays, as the report may still be there.
    if (!reply) return;
    const {rows} = this.lists[reportStatus];
    runInAction(() => rows.replace(rows.filter(row => row.paiPanId !== paiPanId)));
    Toast.show('已删除');
    void this.count();
    void unreadReports.load();
  }
}
