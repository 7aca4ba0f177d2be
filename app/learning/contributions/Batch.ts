import {compareStructural, makeAutoObservable, reaction, runInAction, toJS} from 'mobx';
import {randomId} from '../../ground/platform/randomId';
import {Draft} from '../../ground/shell/drafts.ts';
import {type ContributionVideo, filesOf} from './ContributionVideo.ts';

/** The name under which drafts know them. */
export const BATCHES = 'films';

type Picked = {path: string; name: string};

/** What is written about a course of several lessons. */
export type WrittenCourse = {key: string; title: string; des: string; price: number; categoryId: number; cover: string};

export type Kept = {
  videos: ContributionVideo[];
  /** The films are lessons of this course, and not each for itself. */
  course?: WrittenCourse;
  /** The album that they are for, or 0. */
  videoAlbumsId: number;
  /**
   * `open` ones come back when somebody contributes again, `saved` ones lie among the drafts, and `sent` ones are being uploaded:
   * those whose videos have no number yet were on their way to the service when the app ended.
   */
  stage: 'open' | 'saved' | 'sent';
  /** When its author last changed it. */
  updateTime: number;
};

/**
 * Films that are submitted together. From the moment they are chosen until the service has them, they stay on this device, files
 * and all: a draft and the queue are one thing. A film's `key` keeps it from being there twice.
 */
export class Batch implements Kept {
  readonly key: number;
  videos: ContributionVideo[] = [];
  course: WrittenCourse | undefined = undefined;
  videoAlbumsId = 0;
  stage: Kept['stage'] = 'open';
  updateTime = Date.now();
  private readonly draft: Draft<Kept>;
  private readonly stop: () => void;
  /** Files that have been copied, and that no film speaks of yet. */
  private readonly fresh = new Set<string>();

  constructor(key: number, kept: Partial<Kept> = {}) {
    this.key = key;
    Object.assign(this, kept);
    makeAutoObservable<this, 'draft' | 'stop' | 'fresh'>(this, {
      key: false,
      draft: false,
      stop: false,
      fresh: false,
      keepFile: false,
    });
    this.draft = new Draft<Kept>(BATCHES, key, () => {});
    this.stop = reaction(
      () => this.kept,
      written => this.draft.write(written),
      // What another tab has written isn't written again.
      {equals: compareStructural},
    );
  }

  /** The page on which it is written. */
  get page() {
    return this.course ? ('contribution' as const) : ('contributionPageV2' as const);
  }

  private get kept(): Kept {
    const {videos, course, videoAlbumsId, stage, updateTime} = this;
    return {videos: toJS(videos), course: toJS(course), videoAlbumsId, stage, updateTime};
  }

  /** Copies a picked file, which the system would clear away, and answers its lasting address. */
  keepFile = async (file: Picked) => {
    const address = await this.draft.keepFile(file);
    this.fresh.add(address);
    return address;
  };

  describe(changes: Partial<WrittenCourse>) {
    Object.assign(this.course!, changes);
    this.updateTime = Date.now();
  }

  private spokenOf(videos: readonly ContributionVideo[]) {
    for (const file of videos.flatMap(filesOf)) this.fresh.delete(file);
  }

  /** Writes down at once how far it has come: the app may end at any moment. */
  turn(stage: Kept['stage']) {
    this.stage = stage;
    this.draft.write(this.kept);
    this.draft.keep();
  }

  add(videos: readonly ContributionVideo[]) {
    this.videos.push(...videos);
    this.spokenOf(videos);
  }

  move(from: number, to: number) {
    const [video] = this.videos.splice(from, 1);
    this.videos.splice(to, 0, video);
  }

  change(key: string, changes: Partial<ContributionVideo>) {
    const video = this.videos.find(each => each.key === key);
    if (!video) return;
    Object.assign(video, changes);
    this.spokenOf([video]);
    this.updateTime = Date.now();
  }

  /** The service has lost it: it gets another key, under which nothing was there before. */
  renew(key: string) {
    // Lessons of a course go together.
    const lost = this.course ? this.videos : this.videos.filter(video => video.key === key);
    if (this.course) this.course.key = randomId();
    for (const video of lost) Object.assign(video, {key: randomId(), id: 0, isSent: false});
  }

  /** Another tab may have brought it further. */
  async catchUp() {
    const kept = await this.draft.kept();
    if (!kept) this.stop();
    runInAction(() => Object.assign(this, kept ? kept.value : {videos: []}));
  }

  /** With its files. */
  take(key: string) {
    this.videos = this.videos.filter(video => video.key !== key);
    this.turn(this.stage);
    this.tidy();
  }

  /** Like `take`, for the last time: a batch without films is gone. */
  remove(key: string) {
    this.take(key);
    if (!this.videos.length) this.drop();
  }

  /** Lets go of files that nothing speaks of any more. */
  tidy() {
    this.draft.keepOnly([...this.videos.flatMap(filesOf), ...(this.course ? [this.course.cover] : []), ...this.fresh]);
  }

  drop() {
    this.videos = [];
    this.stage = 'sent';
    this.stop();
    this.draft.sent();
  }

  close() {
    this.stop();
    this.draft.close();
  }
}
