import {wordsOf} from '../network/ask.ts';
import {type IObservableArray, makeAutoObservable, observable, runInAction} from 'mobx';

export type NextPage = {
  /** Counted from 1. If rows can be taken out, the service has to go by `start`, or it passes over as many. */
  page: number;
  /** Rows of the service's order that are here already. */
  start: number;
  limit: number;
};

export type PagedListOptions<Row> = {
  limit?: number;
  /**
   * Tells one row from another. While somebody reads, new rows push the older ones on to the next page: with an `id` they don't
   * show up twice.
   */
  id?(row: Row): string | number;
  /** For services that leave out rows, so that a short page needn't be the last: only an empty page ends the list. */
  endsEmpty?: boolean;
  /** After each page that has arrived or failed, but for those that a later request has overtaken. */
  onLoaded?(isFirstPage: boolean): void;
};

/**
 * Rows that arrive page by page, one request at a time. An answer that a newer refresh has overtaken is dropped. Rows may be
 * changed, taken out and put in: the next page takes account of it.
 */
export class PagedList<Row> {
  readonly rows: IObservableArray<Row> = observable.array<Row>([], {deep: false});
  state: 'idle' | 'loading' | 'end' | 'failed' = 'idle';
  /** The request that is under way asks for the first page. */
  refreshing = false;
  /** Pages that have arrived. */
  page = 0;
  /** When the first page came last. */
  startedAt = 0;
  /** What the service said when it refused the last page. */
  failure: string | undefined;
  readonly limit: number;
  readonly id: PagedListOptions<Row>['id'];
  private readonly fetch: (next: NextPage) => Promise<readonly Row[]>;
  private readonly options: PagedListOptions<Row>;
  private doubles = 0;
  private latest = 0;

  constructor(fetch: (next: NextPage) => Promise<readonly Row[]>, options: PagedListOptions<Row> = {}) {
    this.fetch = fetch;
    this.options = options;
    this.limit = options.limit ?? 10;
    this.id = options.id;
    makeAutoObservable<this, 'fetch' | 'options' | 'doubles' | 'latest'>(this, {
      rows: false,
      startedAt: false,
      limit: false,
      id: false,
      fetch: false,
      options: false,
      doubles: false,
      latest: false,
    });
  }

  /** Starts over. The rows stay until the new ones are there, also when that fails. */
  refresh() {
    return this.load(true);
  }

  /** After a failure this asks for the same page again. */
  async more() {
    if (this.state !== 'loading' && this.state !== 'end') await this.load(this.page === 0);
  }

  /** When the user whose rows these are has left: what is still on its way must not reach the next one. */
  clear() {
    this.latest++;
    this.rows.clear();
    this.page = 0;
    this.doubles = 0;
    this.state = 'idle';
    this.refreshing = false;
    this.failure = undefined;
  }

  private async load(isFirst: boolean) {
    const request = ++this.latest;
    const next = isFirst
      ? {page: 1, start: 0, limit: this.limit}
      : {page: this.page + 1, start: this.rows.length + this.doubles, limit: this.limit};
    this.state = 'loading';
    this.refreshing = isFirst;
    const answer = await this.ask(next);
    if (request !== this.latest) return;
    runInAction(() => {
      this.refreshing = false;
      this.failure = Array.isArray(answer) ? undefined : wordsOf(answer);
      if (Array.isArray(answer)) this.take(answer, next.page);
      else this.state = 'failed';
    });
    this.options.onLoaded?.(isFirst);
  }

  /** The page, or the failure that came instead of one. */
  private async ask(next: NextPage): Promise<unknown> {
    try {
      return await this.fetch(next);
    } catch (failure) {
      return failure;
    }
  }

  private take(arrived: readonly Row[], page: number) {
    const {id} = this;
    if (page === 1) {
      this.doubles = 0;
      this.startedAt = Date.now();
    }
    const held = new Set(page === 1 ? [] : id && this.rows.map(id));
    const fresh = id ? arrived.filter(row => !held.has(id(row))) : arrived;
    this.doubles += arrived.length - fresh.length;
    if (page === 1) this.rows.replace([...fresh]);
    else this.rows.push(...fresh);
    this.page = page;
    this.state = arrived.length < (this.options.endsEmpty ? 1 : this.limit) ? 'end' : 'idle';
  }
}
