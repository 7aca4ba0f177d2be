import {actionBound, makeObservable, observable, observableRef, runInAction} from 'mobx';
import {PagedList} from '../../ground/kit/PagedList.ts';

type Group = {groupId: number; name: string; totalTopics: number};

type Source<Row> = {
  /** What isn't out yet, the groups of what is, and whether a campaign runs. */
  overview(title: string): Promise<{
    open: readonly Row[];
    groups: readonly Group[];
    config: {open: boolean; image: string};
  }>;
  /** What is out in one group. */
  published(asked: {groupId: number; title: string; start: number; limit: number}): Promise<Row[]>;
  id(row: Row): number;
};

/** What somebody has written or filmed: first what they have to mend and what waits, then what everybody sees, by group. */
export class OwnWorks<Row> {
  open: readonly Row[] = [];
  groups: readonly Group[] = [];
  /** The group whose rows are shown, or 0. */
  showGroupId = 0;
  searchTitle = '';
  /** The picture of a running campaign, if there is one. */
  activityImage = '';
  private readonly source: Source<Row>;
  private readonly lists = new Map<number, PagedList<Row>>();
  private latest = 0;

  constructor(source: Source<Row>) {
    this.source = source;
    makeObservable(this, {
      open: observableRef,
      groups: observableRef,
      showGroupId: observable,
      searchTitle: observable,
      activityImage: observable,
      search: actionBound,
      updateShowGroupId: actionBound,
    });
  }

  async load() {
    const request = ++this.latest;
    const {open, groups, config} = await this.source.overview(this.searchTitle);
    if (request !== this.latest) return this;
    runInAction(() => {
      Object.assign(this, {open, groups, activityImage: config.open ? config.image : ''});
      if (!groups.some(({groupId}) => groupId === this.showGroupId)) this.showGroupId = groups[0]?.groupId ?? 0;
    });
    for (const list of this.lists.values()) if (list.page) void list.refresh();
    return this;
  }

  search(title: string) {
    this.searchTitle = title.trim();
    this.lists.clear();
    return this.load();
  }

  updateShowGroupId(groupId: number) {
    this.showGroupId = groupId === this.showGroupId ? 0 : groupId;
  }

  /** Those of one group with the sought words in their titles. */
  listOf(groupId: number) {
    const {searchTitle: title, source} = this;
    const list =
      this.lists.get(groupId) ??
      new PagedList<Row>(({start, limit}) => source.published({groupId, title, start, limit}), {id: source.id});
    this.lists.set(groupId, list);
    return list;
  }
}
