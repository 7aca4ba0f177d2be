import {makeAutoObservable, observableRef, runInAction} from 'mobx';
import {PagedList} from '../../ground/kit/PagedList.ts';
import {ask} from '../../ground/network/ask.ts';
import type {Reply} from '../../ground/network/contract.ts';
import {ContributionUploaderV2} from './ContributionUploaderV2.ts';
import {VideoContributeStore} from './VideoContributeStore.ts';

export type Row = Reply<'course', 'getMyGroupCourse'>['topicList'][number];
type Group = Reply<'course', 'getMyCourseGroup'>['groups'][number];

/** States of a film, as the service numbers them. */
export const VideoAuditStatus = {MERGING: -2, RESOLVE: 0, AUDIT: 2, REJECT: 3, TIMED: 4} as const;

/** So many can wait at once. */
const ALL = 100;

/** The user's own films: what they have to mend, what waits, and what everybody sees, by category. */
export class MyContributionListVm {
  /** Refused ones first: they wait for their author. */
  open: readonly Row[] = [];
  groups: readonly Group[] = [];
  /** The category whose films are shown, or 0. */
  showGroupId = 0;
  searchTitle = '';
  /** The picture of a running campaign for films, if there is one. */
  activityImage = '';
  private readonly lists = new Map<number, PagedList<Row>>();
  private latest = 0;

  constructor() {
    makeAutoObservable<this, 'lists' | 'latest'>(this, {
      open: observableRef,
      groups: observableRef,
      lists: false,
      latest: false,
    });
  }

  async load() {
    const request = ++this.latest;
    const title = this.searchTitle;
    const rowsIn = async (auditType: number) =>
      (await ask('course', 'getMyGroupCourse', {auditType, title, limit: ALL})).topicList;
    const [refused, waiting, {groups, config}] = await Promise.all([
      rowsIn(VideoAuditStatus.REJECT),
      rowsIn(VideoAuditStatus.AUDIT),
      ask('course', 'getMyCourseGroup', {title}),
    ]);
    if (request !== this.latest) return this;
    runInAction(() => {
      this.open = [...refused, ...waiting];
      this.groups = groups;
      this.activityImage = config.open ? config.image : '';
      if (!groups.some(({groupId}) => groupId === this.showGroupId)) this.showGroupId = groups[0]?.groupId ?? 0;
    });
    for (const list of this.lists.values()) void list.refresh();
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

  listOf(groupId: number) {
    const title = this.searchTitle;
    const list =
      this.lists.get(groupId) ??
      new PagedList<Row>(
        async ({start, limit}) => (await ask('course', 'getMyGroupCourse', {groupId, start, limit, title})).topicList,
        {id: ({id}) => id},
      );
    this.lists.set(groupId, list);
    return list;
  }

  /** Without those that go up from this device: they stand apart, with how far they are. */
  get waiting() {
    return this.open.filter(({id}) => !VideoContributeStore.contain(id));
  }

  /** Everything that can be chosen. */
  get shown(): readonly Row[] {
    return [...this.open, ...(this.showGroupId ? this.listOf(this.showGroupId).rows : [])];
  }

  async remove(ids: readonly number[]) {
    const courses = JSON.stringify(ids.map(topic_id => ({topic_id})));
    await ask('course', 'deleteCourses', {courses}, {busy: true});
    ContributionUploaderV2.forget(ids);
    await this.load();
  }
}
