/*
 * Adapts a `PagedList`, which holds rows, state and paging, to pages that work with numbered load
 * states. A descendant supplies `fetchData`; `loadData` and `getMore` ask the list, which calls
 * `fetchData` and reports back through `onLoaded`. The setters write to the same list, so a page
 * can also steer it by hand.
 */
import {action} from 'mobx';
import {Log} from '../../shell/Log.ts';
import {twoWay} from '../../shell/twoWay.ts';
import {Toast} from '../Toast.tsx';
import {PagedList} from '../PagedList.ts';

export const LoadStatus = twoWay({UNLOAD: 0, LOADING: 1, LOAD_ALL: 2});

/**
 * A failed load counts as `UNLOAD`, so `checkLoad` allows another try.
 */
const statusOf = {
  idle: LoadStatus.UNLOAD,
  failed: LoadStatus.UNLOAD,
  loading: LoadStatus.LOADING,
  end: LoadStatus.LOAD_ALL,
};

/** A `PagedList` for pages whose requests count in pages; a descendant brings the request. */
export abstract class PagingListVm<Row> {
  /**
   * The arrow looks `fetchData` up at each request. That matters because this field is set up
   * before `DefaultPagingListVm` assigns its `fetchData`, after `super()`.
   */
  readonly list = new PagedList<Row>(({page, limit}) => this.fetchData(page, limit), {
    onLoaded: isFirstPage => this.onLoaded(isFirstPage),
  });
  /** Runs after each load, whether it succeeded or not. */
  loadFinishCallback: ((isFirstPage: boolean) => void) | undefined;

  abstract fetchData(page: number, limit: number): Promise<readonly Row[]>;

  get data() {
    return this.list.rows;
  }
  get page() {
    return Math.max(1, this.list.page);
  }
  get limit() {
    return this.list.limit;
  }
  get loadState() {
    return statusOf[this.list.state];
  }
  get refresh() {
    return this.list.refreshing;
  }
  get isLoading() {
    return this.loadState === LoadStatus.LOADING;
  }
  get isLoadAll() {
    return this.loadState === LoadStatus.LOAD_ALL;
  }
  checkLoad = () => this.loadState === LoadStatus.UNLOAD;

  loading = action(() => void (this.list.state = 'loading'));
  loaded = action((isFirstPage: boolean) => {
    this.list.state = 'idle';
    this.loadFinishCallback?.(isFirstPage);
  });
  loadAll = action((isFirstPage: boolean) => {
    this.list.state = 'end';
    this.loadFinishCallback?.(isFirstPage);
  });
  setRefresh = action((refresh: boolean) => void (this.list.refreshing = refresh));
  updateData = action((rows: readonly Row[]) => {
    this.list.rows.replace([...rows]);
    // Replaced rows change what stands at each place, so descendants are told; `addData` leaves
    // the former places as they are and tells nobody.
    this.onReplaced();
  });
  addData = action((rows: readonly Row[]) => void this.list.rows.push(...rows));

  /** Asks for the first page, unless any page is on its way. */
  async loadData() {
    // While a page is loading this returns at once, without waiting for that request.
    if (!this.isLoading) await this.list.refresh();
  }

  getMore() {
    return this.list.more();
  }

  /** Other rows stand in the places of the former ones. */
  protected onReplaced() {}

  private onLoaded(isFirstPage: boolean) {
    // Only a failed first page brings a toast, and then `onReplaced` is skipped. The finish
    // callback runs in each case.
    if (isFirstPage && this.list.state === 'failed') Toast.show('请求异常请重试');
    else if (isFirstPage) this.onReplaced();
    else if (this.isLoadAll) Log.debug('loadAll');
    this.loadFinishCallback?.(isFirstPage);
  }
}

export class DefaultPagingListVm<Row> extends PagingListVm<Row> {
  readonly fetchData: (page: number, limit: number) => Promise<readonly Row[]>;

  constructor(queryMethod: (page: number, limit: number) => Promise<readonly Row[]>) {
    super();
    this.fetchData = queryMethod;
  }
}
