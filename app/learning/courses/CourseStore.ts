import {makeAutoObservable, observableRef, runInAction} from 'mobx';
import {userZyDataStore} from '../../ground/account/index.ts';
import {ask} from '../../ground/network/ask.ts';
import {emitter} from '../../ground/shell/ListenerManager.ts';
import {VideoModal} from '../player/index.ts';
import type {CourseDetails} from './records.ts';

/** The number by which favourites tell courses from topics and people. */
const COURSE_RELATION_TYPE = 4;

/** One open course: what it is to this viewer, and the player with its lessons. */
export class CourseStore {
  readonly topicId: number;
  course: CourseDetails | undefined = undefined;
  video: VideoModal | undefined = undefined;
  /** Ends what only the open page waits for. */
  readonly left = new AbortController();

  constructor(topicId: number) {
    this.topicId = topicId;
    makeAutoObservable(this, {topicId: false, left: false, course: observableRef, video: observableRef});
  }

  async load() {
    const {course} = await ask('course', 'getCourse', {topicId: this.topicId});
    runInAction(() => {
      this.course = course;
      const {lessons, lessonId, hasWhole} = course;
      if (!this.video) {
        this.video = new VideoModal(lessons, {lessonId, hasWhole});
        void this.video.play();
      } else if (hasWhole && !this.video.hasWhole) this.video.open();
    });
    return this;
  }

  get isFavourite() {
    return userZyDataStore.isFavourites(this.topicId, COURSE_RELATION_TYPE);
  }

  async like() {
    const {isUp, upSum} = await ask('course', 'voteCourse', {topicId: this.topicId}, {busy: true});
    this.change({isUp, upSum});
    return isUp;
  }

  async collect() {
    const {isFavourite} = await ask('course', 'collectCourse', {topicId: this.topicId}, {busy: true});
    const kept = {relationId: this.topicId, relationType: COURSE_RELATION_TYPE};
    userZyDataStore.updateUserFavourites(kept, isFavourite);
    return isFavourite;
  }

  /** What has been paid for opens at once, also if the rest can't be loaded just then. */
  bought() {
    this.change({hasWhole: true});
    if (!this.video?.hasWhole) this.video?.open();
    emitter.emit('courseChanged', this.topicId);
    this.load().catch(() => {});
  }

  /** Watching counts for the tasks of the circle, as reading does. */
  tellWatching(seconds: number) {
    if (seconds < 1) return;
    const watched = {browseDuration: Math.round(seconds), topicId: this.topicId, isVideoPost: true};
    ask('userTask', 'zyCircleBrowse', watched).catch(() => {});
  }

  tellSharing() {
    ask('course', 'noteShare', {topicId: this.topicId}).catch(() => {});
  }

  private change(changes: Partial<CourseDetails>) {
    runInAction(() => {
      if (this.course) this.course = {...this.course, ...changes};
    });
  }
}
