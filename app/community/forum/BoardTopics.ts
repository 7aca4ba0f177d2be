import {makeAutoObservable, runInAction} from 'mobx';
import {PagedList} from '../../ground/kit/PagedList.ts';
import {ask} from '../../ground/network/ask.ts';
import {currentLogin} from '../../ground/shell/login.ts';
import {get, put} from '../../ground/shell/storage.ts';
import {Toast} from '../../ground/kit/Toast.tsx';
import {advertsOf} from './CircleAdverts.ts';
import {digestForumId, recommendForumId, type Topic} from './records.ts';

const KEY = 'forumTopic';
/** After so long somebody reads what stands there. */
const BEGUN = 1000;

type Next = {page: number; start: number; limit: number};

/**
 * The topics of a board's part. The newest of the whole board begin with those that are pinned. The first page of the last time
 * stands there until the new one comes, and while there is no network. Topics that come unasked push nothing away from the
 * reader: they wait until they are wanted.
 */
export class BoardTopics {
  readonly list: PagedList<Topic>;
  /** New ones that wait. */
  waiting = 0;
  private readonly gid: number;
  private readonly forumId: number;
  /** How far down the reader is. */
  private offset = 0;
  private isUnasked = false;
  /** The user whose topics stand there. */
  private owner = '';

  constructor(gid: number, forumId: number) {
    this.gid = gid;
    this.forumId = forumId;
    this.list = new PagedList<Topic>(next => (next.page === 1 ? this.first(next) : this.load(next)), {
      id: ({topicId}) => topicId,
    });
    makeAutoObservable<this, 'gid' | 'forumId' | 'offset' | 'isUnasked' | 'owner'>(this, {
      list: false,
      gid: false,
      forumId: false,
      offset: false,
      isUnasked: false,
      owner: false,
    });
    void this.recall().catch(() => {});
  }

  scrolledTo(offset: number) {
    this.offset = offset;
  }

  /** Brings the newest to a reader who wants them, and says so where there are none. */
  async renew() {
    const {list} = this;
    const before = this.newestOf(list.rows);
    await list.refresh();
    if (list.state === 'failed') Toast.show(list.failure ?? '请求异常请重试');
    else if (before && this.newestOf(list.rows) <= before) Toast.show('没有更新的主题');
  }

  private newestOf(rows: readonly Topic[]) {
    return Math.max(0, ...rows.map(({topicTime}) => topicTime.time));
  }

  /** Looks for new ones, of which the reader knows nothing. */
  async freshen() {
    this.isUnasked = true;
    const done = this.list.refresh();
    this.isUnasked = false;
    await done;
  }

  /** The name of the user's stored topics. It is known before the service has answered the login that the phone keeps. */
  private async place() {
    return `${this.gid} ${this.forumId} ${(await currentLogin.identity())?.uid ?? 0}`;
  }

  private async recall() {
    const owner = await this.place();
    const stored = await get<Topic[]>(KEY, owner);
    if (this.list.page) return;
    this.owner = owner;
    runInAction(() => void this.list.rows.replace(stored));
  }

  private async first(next: Next) {
    const {list, gid, forumId} = this;
    const isUnasked = this.isUnasked || !list.page;
    const begun = Date.now();
    const owner = await this.place();
    if (forumId === recommendForumId)
      void advertsOf(gid)
        .next()
        .catch(() => {});
    const topics = await this.load(next);
    if (owner === (await this.place())) put(KEY, owner, topics);
    const isRead = list.rows.length > 0 && owner === this.owner && (this.offset > 0 || Date.now() - begun > BEGUN);
    const isKept = isUnasked && isRead;
    this.owner = owner;
    const newest = this.newestOf(list.rows);
    const news = topics.filter(({topicTime, firstPost}) => topicTime.time > newest && !firstPost.isOwn).length;
    runInAction(() => (this.waiting = isKept ? news : 0));
    if (isKept) return list.rows.map(row => topics.find(({topicId}) => topicId === row.topicId) ?? row);
    if (newest && news) Toast.show(`更新了 ${news} 个主题`);
    return topics;
  }

  private load(next: Next) {
    return this.forumId === recommendForumId ? this.newest(next) : this.part(next);
  }

  private async part({start, limit}: Next) {
    const {topicList} = await (this.forumId === digestForumId
      ? ask('easyTopicAction', 'getDigestTopics', {bbsGid: this.gid, start, limit})
      : ask('easyForumAction', 'loadForumTopicData', {bbsGid: this.gid, forumId: this.forumId, start, limit}));
    return topicList;
  }

  private async newest({page, limit}: Next) {
    const bbsGid = this.gid;
    const last = page > 1 ? this.list.rows.at(-1) : undefined;
    const asked = {bbsGid, limit, recommendIds: last ? String(last.topicId) : '', topicTimeLimit: last?.topicTime.time};
    const [pinned, {topicList}] = await Promise.all([
      page > 1 ? undefined : ask('easyBbsAction', 'getTopTopicListExcludeBlack', {bbsGid}),
      ask('easyBbsAction', 'loadMoreRecomTopicListExcludeBlack', asked),
    ]);
    return [...(pinned?.topicList ?? []), ...topicList];
  }
}
