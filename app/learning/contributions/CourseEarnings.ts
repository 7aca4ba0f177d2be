import {makeAutoObservable, observableRef, runInAction} from 'mobx';
import {ask} from '../../ground/network/ask.ts';
import type {Reply} from '../../ground/network/contract.ts';
import {minuteOf} from './publishTime.ts';

type Shown = Reply<'course', 'getCoursePlayByDay'>['course'];
export type Day = {day: string; effectivePlay: number; income: number};
export type Kind = 'effectivePlay' | 'income';

const DAY = 86_400_000;
/** An older course shows only its latest days. */
export const MOST_DAYS = 90;

const dayOf = (time: number) => minuteOf(time).slice(0, 10);

/** How often a course was watched and what it has brought in, day by day, the latest first. */
export class CourseEarnings {
  readonly topicId: number;
  course: Shown | undefined = undefined;
  list: readonly Day[] = [];
  kind: Kind = 'effectivePlay';
  /** The day that is marked: yesterday at first, which is over. */
  at = 1;

  constructor(topicId: number) {
    this.topicId = topicId;
    makeAutoObservable(this, {topicId: false, course: observableRef, list: observableRef});
  }

  async getList(now = Date.now()) {
    const startTime = dayOf(now - (MOST_DAYS - 1) * DAY);
    const asked = {topicId: this.topicId, startTime, endTime: dayOf(now), limit: MOST_DAYS};
    const {course, days} = await ask('course', 'getCoursePlayByDay', asked);
    const known = new Map(days.map(row => [row.day, row]));
    const first = [dayOf(course.publishedAt), ...known.keys()].sort()[0];
    const list: Day[] = [];
    for (let time = now; list.length < MOST_DAYS && (dayOf(time) >= first || !list.length); time -= DAY) {
      const day = dayOf(time);
      list.push(known.get(day) ?? {day, effectivePlay: 0, income: 0});
    }
    runInAction(() => Object.assign(this, {course, list, at: Math.min(1, list.length - 1)}));
    return this;
  }

  choose(kind: Kind) {
    this.kind = kind;
  }

  mark(index: number) {
    this.at = Math.max(0, Math.min(this.list.length - 1, index));
  }

  /** The sum of all days that are shown. */
  sum = (kind: Kind) => Math.round(this.list.reduce((sum, day) => sum + day[kind], 0) * 10) / 10;

  /** Older days aren't shown. */
  get isCut() {
    return this.course !== undefined && dayOf(this.course.publishedAt) < this.list.at(-1)!.day;
  }
}
