import {makeAutoObservable, observable, runInAction} from 'mobx';
import {uploadFiles} from '../../ground/media/index.ts';
import {ask, wordsOf} from '../../ground/network/ask.ts';
import {isCancelled} from '../../ground/network/sendForm.ts';
import {aloneAmongTabs} from '../../ground/platform/amongTabs';
import {connectionNow, onConnectionChange} from '../../ground/platform/connection';
import {onForegroundChange} from '../../ground/platform/foreground';
import {keptFiles} from '../../ground/platform/keptFiles';
import {currentLogin} from '../../ground/shell/login.ts';
import {emitter} from '../../ground/shell/ListenerManager.ts';
import type {Batch} from './Batch.ts';
import {bytesOf, type ContributionVideo} from './ContributionVideo.ts';
import {enrol, isUnanswered} from './enrol.ts';
import {Speed} from './Speed.ts';
import {VideoContributeStore} from './VideoContributeStore.ts';

declare module '../../ground/platform/emitter.ts' {
  interface Events {
    /** The lists no longer show what the service holds of the user's films. */
    contributionsChanged: undefined;
  }
}

type UploadState =
  /** Nothing is on its way. */
  | 'idle'
  | 'uploading'
  /** The user has stopped it. */
  | 'paused'
  | 'offline'
  /** Until there is another network than the phone's own, which costs money, or the user agrees. */
  | 'mobile';

const FIRST_PAUSE = 2000;
const LONGEST_PAUSE = 60_000;

type Current = {key: string; sent: number; before: number};
type Next = {batch: Batch; video: ContributionVideo};

/**
 * Brings submitted films to the service, one after another. It asks the service each time what is missing, and goes on by itself
 * after a break.
 */
class Uploader {
  state: UploadState = 'idle';
  /** Why a film doesn't go on, by its key. The others do. */
  readonly failures = observable.map<string, string>();
  current: Current | undefined = undefined;
  /** Bytes of films that have arrived since the queue was last empty. */
  private arrived = 0;
  private readonly speedometer = new Speed();
  private mayUseMobile = false;
  private running: AbortController | undefined;
  private timer: ReturnType<typeof setTimeout> | undefined;
  private silences = 0;
  private isReady = false;

  constructor() {
    makeAutoObservable<this, 'running' | 'timer' | 'silences' | 'isReady' | 'speedometer'>(this, {
      running: false,
      timer: false,
      silences: false,
      isReady: false,
      speedometer: false,
    });
  }

  /** Listens to everything that may let it go on. */
  init() {
    if (this.isReady) return;
    this.isReady = true;
    onConnectionChange(isConnected => {
      if (isConnected) this.lookAgain();
      else if (this.running) this.end('offline');
    });
    onForegroundChange(() => this.lookAgain());
    emitter.addListener('loginListener', () => void this.renew());
  }

  /** Loads the films of the user who is logged in now. */
  private async renew() {
    const owner = await currentLogin.owner();
    await VideoContributeStore.initData();
    // Films may have failed for want of a login.
    runInAction(() => this.failures.clear());
    if (owner !== this.owner) {
      this.end('idle');
      runInAction(() => {
        this.arrived = 0;
        this.mayUseMobile = false;
      });
      this.owner = owner;
    }
    if (currentLogin.isLogged()) this.startUpload();
  }
  private owner: number | undefined;

  private lookAgain() {
    if (this.state !== 'paused') this.startUpload();
  }

  /** Nothing happens while it runs already, or where nothing waits. */
  startUpload() {
    clearTimeout(this.timer);
    if (!this.running && this.state !== 'paused') void this.run();
  }

  pause() {
    this.end('paused');
  }

  resume() {
    this.state = 'idle';
    this.startUpload();
  }

  /** The user agrees to what it costs, until all films have arrived. */
  allowMobile() {
    this.mayUseMobile = true;
    this.startUpload();
  }

  retry(key: string) {
    // One that the service has no longer is submitted anew.
    if (this.failures.get(key) === GONE) batchOf(key)?.renew(key);
    this.failures.delete(key);
    this.startUpload();
  }

  /** Takes a film out that its author doesn't want to send any more, here and on the service. */
  async cancel(key: string) {
    const batch = batchOf(key);
    const video = batch?.videos.find(each => each.key === key);
    if (!batch || !video) return;
    if (video.isSent && this.failures.get(key) !== GONE) await withdraw(video);
    this.drop(key);
    emitter.emit('contributionsChanged', undefined);
    this.startUpload();
  }

  /** The service has let go of these, by its own numbers. */
  forget(topicIds: readonly number[]) {
    for (const {id, key} of VideoContributeStore.contributions) if (topicIds.includes(id)) this.drop(key);
    this.startUpload();
  }

  private drop(key: string) {
    if (this.current?.key === key) this.end('idle');
    batchOf(key)?.remove(key);
    this.failures.delete(key);
  }

  /** From 0 to 1: the part of all that was on its way since the queue was last empty. */
  get share() {
    const all = this.arrived + this.left;
    return all ? (this.arrived + (this.current ? this.sentOfCurrent : 0)) / all : 0;
  }

  get sentOfCurrent() {
    return this.current ? this.current.before + this.current.sent : 0;
  }

  private get left() {
    return VideoContributeStore.contributions.reduce((sum, video) => sum + bytesOf(video), 0);
  }

  /** Bytes a second over the last half minute; nothing until that is known. */
  get speed() {
    return this.current && this.state === 'uploading' ? this.speedometer.value : undefined;
  }

  /** Seconds until all that can go on has arrived. */
  get timeLeft() {
    if (!this.speed) return undefined;
    const waiting = VideoContributeStore.contributions.filter(({key}) => !this.failures.has(key));
    const left = waiting.reduce((sum, video) => sum + bytesOf(video), 0) - this.sentOfCurrent;
    return left / this.speed;
  }

  private end(state: UploadState) {
    clearTimeout(this.timer);
    this.running?.abort();
    this.running = undefined;
    // A user who stops it for a while still sees how far it was.
    if (state === 'idle') this.current = undefined;
    this.state = state;
  }

  private next(): Next | undefined {
    for (const batch of VideoContributeStore.sent)
      for (const video of batch.videos) if (!this.failures.has(video.key)) return {batch, video};
    return undefined;
  }

  private async run() {
    const running = (this.running = new AbortController());
    const isOn = () => this.running === running;
    const settle = (state: UploadState) => isOn() && runInAction(() => this.end(state));
    for (let next = this.next(); next && isOn(); next = this.next()) {
      const {isConnected, isCellular} = await connectionNow();
      if (!isOn()) return;
      if (!isConnected) return void settle('offline');
      if (isCellular && !this.mayUseMobile) return void settle('mobile');
      runInAction(() => (this.state = 'uploading'));
      try {
        await aloneAmongTabs('films', running.signal, () => this.send(next!, running.signal));
        this.silences = 0;
      } catch (failure) {
        if (!isOn() || isCancelled(failure)) return;
        if (isUnanswered(failure)) {
          const pause = Math.min(LONGEST_PAUSE, FIRST_PAUSE * 2 ** this.silences++);
          settle('offline');
          this.timer = setTimeout(() => this.startUpload(), pause);
          return;
        }
        const words = wordsOf(failure) || (failure as Error).message || '没有传成，请重试';
        runInAction(() => {
          this.current = undefined;
          this.failures.set(next!.video.key, words);
        });
      }
    }
    if (!isOn()) return;
    settle('idle');
    if (!VideoContributeStore.contributions.length)
      runInAction(() => {
        this.arrived = 0;
        this.mayUseMobile = false;
      });
  }

  private async send({batch, video: {key}}: Next, signal: AbortSignal) {
    await batch.catchUp();
    const video = batch.stage === 'sent' ? batch.videos.find(each => each.key === key) : undefined;
    if (!video || signal.aborted) return;
    if (!video.isSent) return enrol(batch);
    const {id, section = 0} = video;
    // The service knows best what it has: the answer to the last file may have been lost with the app.
    const [{isGone, files: all}] = (await ask('course', 'getAwaited', {courses: String(id)})).courses;
    const files = all.filter(({index}) => index === section);
    if (signal.aborted) return;
    if (isGone) throw new Error(GONE);
    let before = bytesOf(video) - files.reduce((sum, {size}) => sum + size, 0);
    for (const {index, type, size} of files) {
      const isFilm = type === 'video';
      const path = isFilm ? video.path : video.courseWarePath;
      if (!(await keptFiles.shown(path))) throw new Error('本地文件已不存在，请重新选择');
      const file = {path, name: isFilm ? video.videoName : video.courseWareName, mime: isFilm ? video.mime : PDF};
      const start = before;
      const onProgress = (sent: number, _all: number, spared: number) => {
        if (signal.aborted) return;
        this.speedometer.note(sent - spared);
        // After a break it first finds what has arrived already: the figure waits for it.
        const former = this.current?.key === key && this.current.before === start ? this.current.sent : 0;
        runInAction(() => (this.current = {key, before: start, sent: Math.max(sent, former)}));
      };
      this.speedometer.start();
      onProgress(0, size, 0);
      const [fileId] = await uploadFiles([file], {business: 'course', signal, onProgress});
      if (signal.aborted) return;
      await ask('course', 'updateCourseSection', {index, topic_id: id, cdn_file_id: String(fileId), type});
      before += size;
    }
    if (signal.aborted) return;
    runInAction(() => {
      this.arrived += bytesOf(video);
      this.current = undefined;
      batch.remove(key);
    });
    emitter.emit('contributionsChanged', undefined);
  }
}

const PDF = 'application/pdf';
/** Its author has deleted it elsewhere, or let it wait too long. */
const GONE = '这个投稿已经删除，可以重新提交';

/** The other lessons of a course go on. The course goes with its last lesson. */
const withdraw = ({id, section: index}: ContributionVideo) =>
  index === undefined
    ? ask('course', 'deleteCourse', {topic_id: id}, {busy: true})
    : ask('course', 'updateCourseSection', {topic_id: id, index, type: 'video'}, {busy: true});

const batchOf = (key: string) => VideoContributeStore.sent.find(({videos}) => videos.some(each => each.key === key));

export const uploader = new Uploader();
