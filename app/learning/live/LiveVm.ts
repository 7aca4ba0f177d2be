import {makeAutoObservable, observableRef, runInAction} from 'mobx';
import {ask, Refused, wordsOf} from '../../ground/network/ask.ts';
import type {Reply} from '../../ground/network/contract.ts';
import {uploadFiles} from '../../ground/media/upload.ts';
import type {DocumentEntry} from '../../ground/platform/DocumentEntry.ts';
import {asksForLeave, type PickedMedia} from '../../ground/platform/picker';
import {permissions} from '../../ground/platform/permissions';
import {PermissionUtil} from '../../ground/shell/PermissionUtil.ts';
import {Log} from '../../ground/shell/Log.ts';
import {Config} from './Config.ts';
import {LiveApplication} from './LiveApplication.ts';
import {LiveMessageManager} from './LiveMessageManager.ts';
import {LiveMode, LiveOrientation, LiveState} from './states.ts';

type OwnRoom = Reply<'liveRoom', 'getRoomByUserId'>['room'];
type Field = 'title' | 'category' | 'price' | 'cover' | 'agreement' | 'name' | 'courseware';
export type Outcome = NonNullable<Reply<'liveRecord', 'selectLiveRecord'>['outcome']>;

const UNVERIFIED = '请先进行实名认证';

/** Counted down before anybody is seen. */
const COUNT = 3;
/** After so many seconds without a picture at the service the anchor is told. It goes on trying. */
const LONG = 6;
const SECOND = 1000;

/** As it is now: one that was on the air at the last visit must not open the camera for viewers. */
const ownRoom = async () => (await ask('liveRoom', 'getRoomByUserId', {}, {now: true})).room;

/** An anchor's broadcast from its form to its end. */
export class LiveVm {
  phase: 'setUp' | 'countdown' | 'living' | 'finished' = 'setUp';
  liveRoom: OwnRoom | undefined = undefined;
  title = '';
  forumId = -1;
  price = -1;
  orientation: number = LiveOrientation.VERTICAL;
  cover: PickedMedia | undefined = undefined;
  /** Its name; empty where there is none. */
  courseWareName = '';
  hasAgreed = false;
  /** Says what keeps the broadcast from beginning, by the row where it is said. */
  missing: Partial<Record<Field, string>> = {};
  /** Why there is no picture of the camera. */
  cameraFault = '';
  /** Percent of the file that is being uploaded. */
  uploaded: number | undefined = undefined;
  countdown = COUNT;
  /** Seconds since the count was over. */
  waited = 0;
  startTime = 0;
  stopTime = 0;
  outcome: Outcome | undefined = undefined;
  private courseware: DocumentEntry | undefined;
  /** Files that have arrived for an attempt that failed later. */
  private readonly arrived = new Map<string, string>();
  private recordId = 0;
  private timer: ReturnType<typeof setInterval> | undefined;

  constructor() {
    makeAutoObservable<this, 'courseware' | 'arrived' | 'recordId' | 'timer'>(this, {
      liveRoom: observableRef,
      cover: observableRef,
      missing: observableRef,
      outcome: observableRef,
      courseware: false,
      arrived: false,
      recordId: false,
      timer: false,
    });
  }

  /** The user's room as they left it. A broadcast that broke off with the app goes on. */
  async liveInit() {
    const room = await ownRoom();
    // The user has left while the answer was on its way. The camera must stay off.
    if (this.phase !== 'setUp') return;
    runInAction(() => {
      this.liveRoom = room;
      Object.assign(this, {
        title: room.title,
        forumId: room.forumId,
        price: room.price,
        orientation: room.orientation,
        courseWareName: room.attachment,
        // Said at once: it takes longer than the whole form.
        missing: room.streamId ? {} : {name: UNVERIFIED},
      });
    });
    await this.openCamera();
    if (room.state !== LiveState.STARTED || room.isElsewhere || this.cameraFault || this.phase !== 'setUp') return;
    this.recordId = room.activeRecordId;
    this.goLive(room.startTime);
  }

  /** The user may have had their name verified meanwhile. */
  async checkName() {
    if (this.phase !== 'setUp' || this.liveRoom?.streamId) return;
    const room = await ownRoom();
    runInAction(() => {
      this.liveRoom = room;
      if (room.streamId) this.missing = {...this.missing, name: undefined};
    });
  }

  async openCamera() {
    try {
      if (asksForLeave) {
        const mayUse =
          (await PermissionUtil.checkCameraPermission()) &&
          (await PermissionUtil.checkPermission(permissions.microphone));
        if (!mayUse) throw Object.assign(new Error(), {name: 'NotAllowedError'});
      }
      if (this.phase !== 'setUp') return;
      await LiveApplication.startPreview({isAcross: this.isAcross});
      runInAction(() => (this.cameraFault = ''));
    } catch (error) {
      const isForbidden = (error as Error).name === 'NotAllowedError';
      runInAction(() => (this.cameraFault = isForbidden ? 'forbidden' : 'missing'));
    }
  }

  get isAcross() {
    return this.orientation === LiveOrientation.HORIZONTAL;
  }

  get coverAddress() {
    return this.cover?.path ?? this.liveRoom?.coverImg ?? '';
  }

  /** A field that is being written or chosen is no longer missing. */
  setLiveRoomInfo(change: Partial<Pick<this, 'title' | 'forumId' | 'price' | 'cover' | 'hasAgreed'>>) {
    Object.assign(this, change);
    const rows: Record<string, Field> = {forumId: 'category', hasAgreed: 'agreement'};
    const now: string[] = Object.keys(change).map(name => rows[name] ?? name);
    this.missing = Object.fromEntries(Object.entries(this.missing).filter(([name]) => !now.includes(name)));
  }

  async setLiveOrientation(isAcross: boolean) {
    this.orientation = isAcross ? LiveOrientation.HORIZONTAL : LiveOrientation.VERTICAL;
    if (!LiveApplication.isScreen && !this.cameraFault) await LiveApplication.startPreview({isAcross});
  }

  setCourseware(document: DocumentEntry | undefined) {
    const {bytes, nameLength} = Config.courseware;
    const fault = !document
      ? ''
      : document.size > bytes
        ? `只允许选择小于${bytes / 1024 / 1024}M的 PDF`
        : /\.pdf$/i.test(document.name)
          ? ''
          : '请选择 PDF';
    this.missing = {...this.missing, courseware: fault || undefined};
    if (fault) return;
    this.courseware = document;
    this.courseWareName = document?.name.slice(-nameLength) ?? '';
  }

  isReady() {
    this.missing = {
      title: this.title.trim() ? undefined : '请输入直播间名称',
      category: this.forumId > 0 ? undefined : '请选择直播分类',
      price: this.price >= 0 ? undefined : '请选择直播间价格',
      cover: this.coverAddress ? undefined : '请先选择封面',
      name: this.liveRoom?.streamId ? undefined : UNVERIFIED,
      agreement: this.hasAgreed ? undefined : '未同意直播协议！',
    };
    return Object.values(this.missing).every(word => !word);
  }

  /** Brings a file once, however many attempts it takes. Answers what the service calls it. */
  private async bring({path, name, mime}: {path: string; name: string; mime: string}) {
    const known = this.arrived.get(path);
    if (known) return known;
    const onProgress = (sent: number, all: number) =>
      runInAction(() => (this.uploaded = Math.min(99, Math.floor((sent / all) * 100))));
    const [id] = await uploadFiles([{path, name, mime}], {business: 'live', onProgress});
    this.arrived.set(path, String(id));
    return String(id);
  }

  async onStartBroadcast() {
    if (!this.isReady() || (this.cameraFault && !LiveApplication.isScreen)) return;
    const room = this.liveRoom!;
    const {title, forumId, price, orientation, cover, courseware} = this;
    try {
      const coverImg = cover ? await this.bring(cover) : room.coverImg;
      const attachment = courseware
        ? await this.bring({path: courseware.path, name: courseware.name, mime: 'application/pdf'})
        : this.courseWareName;
      // The user has left during the upload.
      if (this.phase !== 'setUp') return;
      const liveType = LiveApplication.isScreen ? LiveMode.SCREEN : LiveMode.CAMERA;
      const wish = {roomId: room.id, title, forumId, price, orientation, coverImg, attachment, liveType};
      const {data} = await ask('liveRoom', 'run', wish);
      this.recordId = data;
      if (this.phase === 'setUp') this.goLive();
    } catch (failure) {
      Log.warn(failure instanceof Refused && wordsOf(failure) ? wordsOf(failure)! : '开始直播失败');
    } finally {
      runInAction(() => (this.uploaded = undefined));
    }
  }

  /** Sends the picture, and counts until viewers really see it. */
  private goLive(startTime = 0) {
    const {id} = this.liveRoom!;
    runInAction(() =>
      Object.assign(this, {phase: 'countdown', countdown: startTime ? 0 : COUNT, waited: 0, startTime}),
    );
    void this.enterRoom(id);
    if (startTime) {
      // It stays as viewers were told before the app was gone.
      if (this.liveRoom!.isCameraOff) LiveApplication.pause();
      LiveApplication.startLive(id);
    }
    this.timer = setInterval(() => runInAction(() => this.tick(id)), SECOND);
  }

  /** Without the room nobody would know when pictures arrive. */
  private async enterRoom(id: number) {
    while (this.phase === 'countdown') {
      const isIn = await LiveMessageManager.enter(id, words => void this.kickOut(words)).catch(() => undefined);
      if (isIn) break;
      await new Promise(resolve => setTimeout(resolve, SECOND));
    }
  }

  private tick(id: number) {
    const {room} = LiveMessageManager;
    if (this.phase === 'living') {
      if (room && room.state !== LiveState.STARTED) void this.loseLive(room.state);
      return;
    }
    // Nobody is seen before the count is over.
    if (this.countdown === 1) LiveApplication.startLive(id);
    if (this.countdown) this.countdown--;
    else this.waited++;
    if (this.countdown || room?.state !== LiveState.STARTED || room.waits) return;
    this.startTime ||= Date.now();
    this.phase = 'living';
  }

  /** The service has ended the broadcast while the network was away. */
  private async loseLive(state: number) {
    Log.warn(state === LiveState.BANNED ? '直播被封禁了！' : '网络断开太久，直播已经结束');
    await this.stoppingLive();
  }

  private async kickOut(words: string) {
    Log.warn(words || '直播内容涉嫌违反平台规定');
    await this.stoppingLive();
  }

  /** Ends it for everybody. Camera and microphone are off at once, also without a network. */
  async stoppingLive() {
    if (this.phase === 'finished' || this.phase === 'setUp') return;
    clearInterval(this.timer);
    this.stopTime = Date.now();
    this.phase = 'finished';
    LiveMessageManager.leave();
    await LiveApplication.stopLive();
    const reply = await ask('liveRecord', 'selectLiveRecord', {id: this.recordId}).catch(() => undefined);
    if (!reply) return;
    const {outcome, record} = reply;
    const {startTime, stopTime} = record;
    // The end page of the viewers shows the same length.
    runInAction(() => Object.assign(this, {outcome}, stopTime && {startTime, stopTime}));
  }

  get isStuck() {
    return this.waited >= LONG;
  }

  /** Whoever has paid for it would get their money back. */
  get isTooShort() {
    return this.price > 0 && this.startTime > 0 && Date.now() - this.startTime < Config.shortest;
  }

  get duration() {
    return this.startTime ? this.stopTime - this.startTime : 0;
  }

  /** The page is gone, however it went. */
  leave() {
    clearInterval(this.timer);
    this.phase = 'finished';
    // A page that never got ready has nothing to end, and another one may broadcast.
    if (!this.liveRoom) return;
    LiveMessageManager.leave();
    void LiveApplication.stopLive();
  }

  /** The picture changes once everybody has been told. */
  async openOrCloseCamera() {
    const isOff = !LiveMessageManager.room?.isCameraOff;
    await this.stage({isCameraOff: isOff ? 1 : 0}, isOff ? '摄像头没有关闭，请检查网络' : '摄像头没有打开，请检查网络');
  }

  showPage = (page: number) => this.stage({page}, '课件没有换页，请检查网络');

  private async stage(change: {isCameraOff?: number; page?: number}, failure: string) {
    try {
      await ask('liveRoom', 'setStage', {roomId: this.liveRoom!.id, ...change});
      if (change.isCameraOff === 1) LiveApplication.pause();
      if (change.isCameraOff === 0) LiveApplication.resume();
    } catch (error) {
      Log.warn(error instanceof Refused && !error.isUnanswered ? (wordsOf(error) ?? failure) : failure);
    }
  }
}
