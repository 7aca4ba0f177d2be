/*
 * Pages through the articles or videos of one campaign. PagedList holds the rows, the position and
 * the state, and the getters read from it without keeping copies.
 */
import {runInAction} from 'mobx';
import {PagedList} from '../../ground/kit/PagedList.ts';
import {ActivityModel} from './ActivityModel.ts';
import {type ActivityTopic, LoadState} from './campaign.ts';

/**
 * A failed load maps to the same state as an idle one, so the list can be pulled again.
 */
const loadStates = {
  idle: LoadState.PULL_UP_LOADING,
  failed: LoadState.PULL_UP_LOADING,
  loading: LoadState.LOADING,
  end: LoadState.LOADED,
};

/** How the user's contributions to one campaign do. */
export class ActivityTopicListVm {
  readonly activityId: number;
  readonly paged: PagedList<ActivityTopic>;

  constructor(activityId: number) {
    this.activityId = activityId;
    // `start` goes out as `page` because that parameter counts rows: a start of 20 is sent as page
    // 20.
    this.paged = new PagedList(({start, limit}) => ActivityModel.getActivityCountTopic(activityId, start, limit));
  }

  get list() {
    return this.paged.rows;
  }
  get page() {
    return Math.max(1, this.paged.page);
  }
  get limit() {
    return this.paged.limit;
  }
  get loadState() {
    return loadStates[this.paged.state];
  }

  updateList = (list: readonly ActivityTopic[]) => runInAction(() => void this.list.replace([...list]));
  getList = () => this.paged.refresh();
  getMore = () => this.paged.more();
}
