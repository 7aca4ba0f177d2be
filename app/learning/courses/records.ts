import type {Reply} from '../../ground/network/contract.ts';

export type Course = Reply<'course', 'getCourses'>['courses'][number];
export type CourseDetails = Reply<'course', 'getCourse'>['course'];
export type Purchased = Reply<'course', 'getCoursePurchased'>['courses'][number];
export type Watched = Reply<'course', 'getHistory'>['courses'][number];

/** The cover stands there while the first picture of a film is on its way. */
export const toDetails = ({topicId, coverImgs: [cover]}: Pick<Course, 'topicId' | 'coverImgs'>) => ({topicId, cover});

declare module '../../ground/platform/emitter.ts' {
  interface Events {
    /** The course of this number has been bought, given back, or watched. */
    courseChanged: number;
  }
}
