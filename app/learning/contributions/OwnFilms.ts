import {computed, makeObservable} from 'mobx';
import {ask} from '../../ground/network/ask.ts';
import type {Reply} from '../../ground/network/contract.ts';
import {uploader} from './uploader.ts';
import {OwnWorks} from './OwnWorks.ts';
import {VideoContributeStore} from './VideoContributeStore.ts';

export type Row = Reply<'course', 'getMyGroupCourse'>['topicList'][number];

/** States of a film, as the service numbers them. */
export const VideoAuditStatus = {MERGING: -2, RESOLVE: 0, AUDIT: 2, REJECT: 3, TIMED: 4} as const;

/** So many can wait at once. */
const ALL = 100;

/** The user's own films, by category. */
export class OwnFilms extends OwnWorks<Row> {
  constructor() {
    const rowsIn = async (auditType: number, title: string) =>
      (await ask('course', 'getMyGroupCourse', {auditType, title, limit: ALL})).topicList;
    super({
      async overview(title) {
        const [refused, waiting, {groups, config}] = await Promise.all([
          rowsIn(VideoAuditStatus.REJECT, title),
          rowsIn(VideoAuditStatus.AUDIT, title),
          ask('course', 'getMyCourseGroup', {title}),
        ]);
        // Refused ones wait for their author.
        return {open: [...refused, ...waiting], groups, config};
      },
      published: async asked => (await ask('course', 'getMyGroupCourse', asked)).topicList,
      id: ({id}) => id,
    });
    makeObservable(this, {waiting: computed, shown: computed});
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
    uploader.forget(ids);
    await this.load();
  }
}
