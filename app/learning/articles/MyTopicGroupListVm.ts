import {makeAutoObservable, observableRef, runInAction} from 'mobx';
import {PagedList} from '../../ground/kit/PagedList.ts';
import {ask} from '../../ground/network/ask.ts';
import type {Reply} from '../../ground/network/contract.ts';

export type Article = Reply<'easyTopicAction', 'getTopicByGroupUserId'>['data'][number];
type Group = Reply<'easyTopicAction', 'getUserTopicGroup'>['groups'][number];

/** States of an article, as the service numbers them. */
export const ArticleState = {WAITING: 1, TIMED: 2, REFUSED: 4, REMOVED: 5} as const;

const OUT = 1;
const OPEN = 2;
/** So many of those that aren't through are listed. */
const ALL = 50;

/** The user's own articles: what they have to mend and what waits, and by forum what everybody reads. */
export class MyTopicGroupListVm {
  open: readonly Article[] = [];
  groups: readonly Group[] = [];
  /** The forum whose articles are shown, or 0. */
  showGroupId = 0;
  openActivity = false;
  activityImage = '';
  searchTitle = '';
  private readonly lists = new Map<string, PagedList<Article>>();
  private latest = 0;

  constructor() {
    makeAutoObservable<this, 'lists' | 'latest'>(this, {
      open: observableRef,
      groups: observableRef,
      lists: false,
      latest: false,
    });
  }

  async getGroups() {
    const request = ++this.latest;
    const title = this.searchTitle;
    const [{groups, config}, {data: open}] = await Promise.all([
      ask('easyTopicAction', 'getUserTopicGroup', {title, auditType: OUT}),
      ask('easyTopicAction', 'getTopicByGroupUserId', {title, auditType: OPEN, limit: ALL}),
    ]);
    if (request !== this.latest) return this;
    runInAction(() => {
      Object.assign(this, {groups, open, openActivity: config.open, activityImage: config.image});
      if (!groups.some(({groupId}) => groupId === this.showGroupId)) this.showGroupId = groups[0]?.groupId ?? 0;
    });
    for (const list of this.lists.values()) if (list.page) void list.refresh();
    return this;
  }

  search(title: string) {
    this.searchTitle = title.trim();
    return this.getGroups();
  }

  updateShowGroupId(groupId: number) {
    this.showGroupId = groupId === this.showGroupId ? 0 : groupId;
  }

  /** Those of one forum with these words in their titles. */
  topicsOf(groupId: number) {
    const title = this.searchTitle;
    const name = `${groupId} ${title}`;
    const list =
      this.lists.get(name) ??
      new PagedList<Article>(
        async ({start, limit}) =>
          (await ask('easyTopicAction', 'getTopicByGroupUserId', {groupId, start, limit, title})).data,
        {id: ({topicId}) => topicId},
      );
    this.lists.set(name, list);
    return list;
  }
}
