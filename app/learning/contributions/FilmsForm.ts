import {makeAutoObservable, runInAction} from 'mobx';
import {wordsOf, type Refused} from '../../ground/network/ask.ts';
import {filmFault, pickFrom} from '../../ground/media/index.ts';
import {openLocalFile} from '../../ground/platform/localFile';
import {frameOf} from '../../ground/platform/filmFrame';
import {keptFiles} from '../../ground/platform/keptFiles';
import {randomId} from '../../ground/platform/randomId';
import type {PickedMedia} from '../../ground/platform/picker';
import {Toast} from '../../ground/shell/Toast.ts';
import {FilePicker} from '../../ground/kit/files/FilePicker.ts';
import type {Batch} from './Batch.ts';
import {uploader} from './uploader.ts';
import {bytesOf, type ContributionVideo, newVideo} from './ContributionVideo.ts';
import {enrol, isUnanswered} from './enrol.ts';
import {timeOf} from './publishTime.ts';
import {VideoContributeStore} from './VideoContributeStore.ts';

export type Field = 'cover' | 'title' | 'desc' | 'forumId' | 'price' | 'publishTime' | 'video';
type Faults = Partial<Record<Field, string>>;

/** As many as the service takes at once. */
const MOST = 50;
const MOST_BYTES = 1000 * 1024 * 1024;
const NO_ROOM = '没有读出来，可能是存储空间不足';
const MOST_PAPER = 20 * 1024 * 1024;
/** Many films begin in the dark. */
const BEGINNING = 1;
/** An hour less than the soonest time that can be chosen: writing takes its time. */
const SOONEST = 11 * 3_600_000;

/** Cameras name films by number. */
const NAMELESS = /^[a-z]*[\s\d._()-]*$/i;
const titleOf = (name: string) => {
  const title = name.replace(/\.\w+$/, '');
  return NAMELESS.test(title) ? '' : title.slice(0, 50);
};

/** Films that somebody is about to contribute: one is open, and what is set for all goes to each. */
export class FilmsForm {
  readonly batch: Batch;
  /** The key of the film whose fields are open. */
  opened = '';
  /** Films that are being read. */
  reading = 0;
  /** Files that can't be contributed, and why. */
  refused: {name: string; words: string}[] = [];
  accepted = false;
  /** Its author has pressed the button: what is missing shows. */
  asked = false;
  /** Faults that the service has found, by key. */
  private faults: Record<string, Faults> = {};

  constructor(batch: Batch) {
    this.batch = batch;
    makeAutoObservable(this, {batch: false});
  }

  get videos() {
    return this.batch.videos;
  }

  get size() {
    return this.videos.reduce((sum, video) => sum + bytesOf(video), 0);
  }

  get duration() {
    return this.videos.reduce((sum, video) => sum + video.duration, 0);
  }

  open(key: string) {
    this.opened = this.opened === key ? '' : key;
  }

  fold() {
    this.opened = '';
  }

  accept(accepted: boolean) {
    this.accepted = accepted;
  }

  set(key: string, changes: Partial<ContributionVideo>) {
    this.batch.change(key, changes);
    const {[key]: _, ...rest} = this.faults;
    this.faults = rest;
  }

  setAll(changes: Partial<ContributionVideo>) {
    for (const {key} of this.videos) this.set(key, changes);
  }

  private faultsOf(video: ContributionVideo): Faults {
    return {
      // The service couldn't read the former one.
      video: video.path || video.duration ? undefined : '请重新选择视频',
      cover: video.cover ? undefined : '还没有封面',
      title: video.title.trim() ? undefined : '还没有标题',
      desc: video.desc.trim() ? undefined : '还没有简介',
      forumId: video.forumId ? undefined : '还没有选分类',
      publishTime:
        video.timingPublishFlag && timeOf(video.publishTime) < Date.now() + SOONEST
          ? '定时时间不合理，请调整定时发布时间'
          : undefined,
      ...this.faults[video.key],
    };
  }

  /** The first thing that is wrong with a film, for its row. */
  faultOf(video: ContributionVideo) {
    return Object.values(this.faultsOf(video)).find(Boolean);
  }

  /** What stands at a field: nobody is told there before they have tried to submit. */
  errorOf(video: ContributionVideo, field: Field) {
    return this.asked ? this.faultsOf(video)[field] : undefined;
  }

  /** Several at once, in the order in which they were chosen. Each is read before it counts. */
  async pickerVideo() {
    const room = MOST - this.videos.length;
    if (room <= 0) return Toast.show(`一次最多投稿 ${MOST} 个视频`);
    const picked = await pickFrom('album', {kind: 'video', most: room});
    this.refused = [];
    this.reading = picked.length;
    for (const film of picked) {
      const words = await this.take(film).catch(failure => {
        console.warn('A film could not be taken in:', failure);
        return NO_ROOM;
      });
      runInAction(() => {
        this.reading--;
        if (words) this.refused.push({name: film.name, words});
      });
    }
  }

  /** Answers what speaks against it. */
  private async take({path, name, mime}: PickedMedia) {
    const file = await openLocalFile(path, name, mime);
    if (this.videos.some(each => each.videoName === name && each.videoSize === file.size)) return '已经选过了';
    if (file.size > MOST_BYTES) return '单个视频最大 1 GB';
    const fault = await filmFault(file);
    if (fault) return fault;
    const frame = await frameOf(path, BEGINNING).catch(() => undefined);
    const kept = await this.batch.keepFile({path, name});
    const cover = frame ? await this.batch.keepFile(frame.picture) : '';
    const last = this.videos.at(-1);
    const video = newVideo({
      path: kept,
      mime,
      cover,
      videoName: name,
      videoSize: file.size,
      duration: frame?.duration ?? 0,
      title: titleOf(name),
      // Lessons of one evening mostly have the same kind and price.
      ...(last && {
        forumId: last.forumId,
        charged: last.charged,
        price: last.price,
        originalFlag: last.originalFlag,
      }),
    });
    this.batch.add([video]);
    if (!this.opened) runInAction(() => (this.opened = video.key));
    return undefined;
  }

  /** Copies a picked file to its place, unless there is no room for it on the phone. */
  async keep(file: {path: string; name: string}, place: (address: string) => void) {
    const address = await this.batch.keepFile(file).catch(() => undefined);
    if (!address) return Toast.show(NO_ROOM);
    place(address);
    this.batch.tidy();
  }

  /** A film that was refused gets another one in its place. */
  async replaceFilm({key}: ContributionVideo) {
    const [film] = await pickFrom('album', {kind: 'video'});
    if (!film) return;
    const file = await openLocalFile(film.path, film.name, film.mime);
    const fault = file.size > MOST_BYTES ? '单个视频最大 1 GB' : await filmFault(file);
    if (fault) return Toast.show(fault);
    const frame = await frameOf(film.path, BEGINNING).catch(() => undefined);
    const {name: videoName, mime} = film;
    const duration = frame?.duration ?? 0;
    await this.keep(film, path => this.set(key, {path, mime, videoName, videoSize: file.size, duration}));
  }

  async addCourseWare({key}: ContributionVideo) {
    const paper = await FilePicker.singlePdfPicker();
    if (paper.size > MOST_PAPER) return Toast.show('课件最大 20 MB');
    const {name: courseWareName, size: courseWareSize} = paper;
    await this.keep(paper, courseWarePath => this.set(key, {courseWareName, courseWareSize, courseWarePath}));
  }

  removeCourseWare({key}: ContributionVideo) {
    this.set(key, {courseWareName: '', courseWareSize: 0, courseWarePath: ''});
    this.batch.tidy();
  }

  updateCover = ({key}: ContributionVideo, picture: {path: string; name: string}) =>
    this.keep(picture, cover => this.set(key, {cover}));

  /** A few pictures of the film, to choose its cover from. */
  async framesOf({path, duration}: ContributionVideo) {
    const address = path && (await keptFiles.shown(path));
    if (!address) return [];
    const frames: PickedMedia[] = [];
    for (const part of [0.05, 0.25, 0.45, 0.65, 0.85]) {
      const frame = await frameOf(address, (duration / 1000) * part).catch(() => undefined);
      if (frame) frames.push(frame.picture);
    }
    return frames;
  }

  removeVideo({key}: ContributionVideo) {
    // The page stays open for other films, and its batch with it.
    this.batch.take(key);
  }

  saveDraft() {
    this.batch.turn('saved');
    Toast.show('草稿添加成功');
  }

  /** Leads to the first field that is wrong, in the first film that has one. */
  checkSubmit() {
    this.asked = true;
    const wrong = this.videos.find(video => this.faultOf(video));
    if (wrong) this.opened = wrong.key;
    return !wrong && this.videos.length > 0;
  }

  /** Answers whether the films are on their way. Without a network they wait for one. */
  async submit() {
    return this.checkSubmit() && this.send();
  }

  async send() {
    const {batch} = this;
    const {stage} = batch;
    for (const {key} of batch.videos) uploader.failures.delete(key);
    batch.turn('sent');
    try {
      await enrol(batch);
    } catch (failure) {
      if (!isUnanswered(failure)) {
        batch.turn(stage);
        this.tell(failure as Refused);
        return false;
      }
    }
    uploader.startUpload();
    return true;
  }

  private tell(failure: Refused) {
    const {field, index = 0} = (failure.data ?? {}) as {field?: Field; index?: number};
    const video = this.videos[index];
    if (!field || !video) return Toast.show(wordsOf(failure) ?? '没有提交成功，请重试');
    runInAction(() => {
      this.faults = {[video.key]: {[field]: failure.message}};
      this.opened = video.key;
    });
  }
}

type Wanted = {
  /** The number of a draft that was laid aside. */
  key?: number;
  /** It has several lessons, and isn't a set of films that stand alone. */
  isCourse?: boolean;
  videoAlbumsId?: number;
  /** The service's number of a film that comes back corrected. */
  id?: number;
};

const newCourse = () => ({key: randomId(), title: '', des: '', price: 0, categoryId: 0, cover: ''});

/** A user who contributes again finds what they had begun. Films that are on their way or laid aside stay where they are. */
export async function batchFor({key, isCourse = false, videoAlbumsId = 0, id = 0}: Wanted) {
  await VideoContributeStore.initData();
  const isWanted = (batch: Batch) => {
    if (key) return batch.key === key;
    if (id) return batch.stage !== 'sent' && batch.videos[0]?.id === id;
    const isKind = Boolean(batch.course) === isCourse && batch.videoAlbumsId === videoAlbumsId;
    return batch.stage === 'open' && isKind && !batch.videos[0]?.id;
  };
  return (
    VideoContributeStore.batches.findLast(isWanted) ??
    VideoContributeStore.addBatch({videoAlbumsId, course: isCourse ? newCourse() : undefined})
  );
}
