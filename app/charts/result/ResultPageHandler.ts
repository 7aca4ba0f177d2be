import {makeAutoObservable, observableRef} from 'mobx';
import type {HostInstance} from 'react-native';
import {showCalendarModal} from '../calendar/index.ts';
import {typeNames} from '../../../almanac/liuyao/typeData.ts';
import {
  type CardAnswer,
  CHART_SAVED,
  keepNeed,
  type PaiPanPage,
  PaiPanService,
  PLAIN,
  RUNNING,
} from '../paipan/index.ts';
import {confirm} from '../../ground/kit/Confirm.tsx';
import {copyText} from '../../ground/platform/clipboard';
import {SnapShot} from '../../ground/media/index.ts';
import {waitedFor} from '../../ground/network/indicators.ts';
import {emitter, ListenerManager} from '../../ground/shell/ListenerManager.ts';
import {t} from '../../ground/shell/I18n.ts';
import {Log} from '../../ground/shell/Log.ts';
import {currentLogin} from '../../ground/shell/login.ts';
import type {Page} from '../../ground/shell/navigation.ts';
import {actionCheck, gotoCheck} from '../../ground/shell/powers.ts';
import {logEvent} from '../../ground/shell/statistics.ts';
import {get, put, remove} from '../../ground/shell/storage.ts';
import {Toast} from '../../ground/shell/Toast.ts';
import {type CheckAnswer, type Checks, isClosed, NO_CHECK} from './question/CheckPaiPan.ts';
import {chartText} from './chartText.ts';
import {getShareData, shareManger} from './shareRecord.ts';

/** Ids of what the user hasn't seen yet, as a message about a chart brings them along. */
export type News = Partial<
  Record<'lyIds' | 'pprIds' | 'erIds' | 'srIds' | 'rewardIds' | 'extraReplyIds' | 'unifyIds', readonly number[]>
>;

/** A chart as the service answers it. The page that opens it may want to hear that it was looked at. */
export type ResultPageData = PaiPanPage & {
  /** Comes with a message that has led here: `paipan.paipanReplys` then holds the answers that it is about. */
  unReads?: News;
  updateBrowseNum?(): void;
};

/** The page that the handler works for. */
export type ResultPageHost = Page & {navigation: {setParams(params: object): void}};

const nothingMissing: Checks = {
  description: null,
  type1: NO_CHECK,
  type2: NO_CHECK,
  name: null,
  sex: NO_CHECK,
  age: NO_CHECK,
};

/** Milliseconds that a page takes to be drawn anew. */
const DRAWN = 300;

const DRAFT = 'edittext';
const FINAL = {title: '提示', content: '请确认描述与占事背景一致，保存后不能修改', action: '保存'};

/** Which chart an event is about, where it says so. */
type About = {paiPanId?: number; paipanId?: number; id?: number} | undefined | null;
const chartOf = (event: About) => event?.paiPanId ?? event?.paipanId ?? event?.id;

/** A chart on its result page, and all that can be done with it there. */
export class ResultPageHandler {
  data: ResultPageData;
  /** The questions that the next save still has to ask. */
  checks = nothingMissing;
  /** The description editor is open, with this text in it. */
  isEditModal = false;
  text = '';
  /** The view for a picture of the chart. */
  captureView: HostInstance | null = null;
  /** The view for a picture of the whole page, and the height of its content. */
  pageView: HostInstance | null = null;
  private contentHeight = 0;
  /** A picture of the whole page is being taken: the page shows what everybody may read, and nothing to press. */
  isPictured = false;
  /** The page's height while such a picture is taken: all of its content. 0 at all other times. */
  stretchedTo = 0;
  private readonly that: ResultPageHost;
  private saving: Promise<number> | undefined;
  private answerChecks: ((goOn: boolean) => void) | undefined;
  private isSavingText = false;

  constructor(data: ResultPageData, that: ResultPageHost) {
    this.data = data;
    this.that = that;
    makeAutoObservable<this, 'contentHeight' | 'that' | 'saving' | 'answerChecks'>(
      this,
      {
        data: observableRef,
        checks: observableRef,
        captureView: false,
        pageView: false,
        contentHeight: false,
        that: false,
        saving: false,
        answerChecks: false,
      },
      {autoBind: true},
    );
  }

  get paipan() {
    return this.data.paipan;
  }

  /** 0 while the chart is unsaved. */
  get paipanId() {
    return this.paipan.id;
  }

  get isSave() {
    return this.paipanId > 0;
  }

  get paipanUserId() {
    return this.paipan.user.id;
  }

  /** An unsaved chart belongs to the user who looks at it. */
  get isOwner() {
    return !this.isSave || currentLogin.userId() === this.paipanUserId;
  }

  /** Asked for a reward: in public, or of one master. */
  get isPaipanType() {
    return this.paipan.paipantype !== PLAIN;
  }

  /** Its owner writes about it. Masters who answer for a reward rely on what stands there. */
  get canDescribe() {
    return this.isOwner && !(this.isPaipanType && this.paipan.myDescribe);
  }

  get isFollowed() {
    return this.paipan.count === 1;
  }

  /** Follows what happens to the chart elsewhere until the answer is called. */
  listen() {
    this.data.updateBrowseNum?.();
    const {xuanshang, oneToOnePaySuccess, login} = ListenerManager.NAME;
    const heard = [
      emitter.addListener(xuanshang, this.updatePaipanType),
      emitter.addListener(oneToOnePaySuccess, this.updatePaipanType),
      emitter.addListener('checkPaiPanDataSuccess', this.updatePaipanData),
      emitter.addListener(login, this.onLogin),
    ];
    return () => heard.forEach(each => each.remove());
  }

  /** Also tells the page's address, which opens the chart again. */
  private take(data: PaiPanPage) {
    this.data = {...this.data, ...data};
    this.that.navigation.setParams({pageData: this.data});
  }

  private change(paipan: Partial<ResultPageData['paipan']>) {
    this.take({...this.data, paipan: {...this.paipan, ...paipan}});
  }

  /** On a failure the page keeps what it has. */
  async refresh() {
    const data = await PaiPanService.getPaiPanData(this.paipanId, false, this.paipan.shareKey);
    if (data) this.take(data);
    return data !== undefined;
  }

  /** Data that came for a guest lack everything that is the user's own: their name, whom they follow. */
  private onLogin(isLogged: boolean) {
    if (isLogged && this.isSave) void this.refresh();
  }

  /**
   * Saves the chart, after asking for what its question lacks. However often it is pressed, and from wherever, there is one
   * save. Answers the chart's id, or 0 when it is still unsaved.
   */
  checkSave(): Promise<number> {
    if (this.isSave) return Promise.resolve(this.paipanId);
    this.saving ??= this.completeAndSave().finally(() => (this.saving = undefined));
    return this.saving;
  }

  private async completeAndSave() {
    const {desc, type1, type2, name, sex, age} = this.paipan;
    // A chart needs its question, while a birth is kept for its own sake. Masters' needs are asked for before they are paid.
    if (!desc && PaiPanService.isLyPaiPan(this.paipan.paiPanTypeId)) {
      const goOn = new Promise<boolean>(resolve => (this.answerChecks = resolve));
      this.check({description: desc, type1, type2, name, sex, age});
      if (!(await goOn)) return 0;
    }
    return this._continueSavePaiPan();
  }

  private check(checks: Checks) {
    this.checks = checks;
  }

  /** The answer of the dialog that asks for what is missing. */
  getFullData(answer: CheckAnswer) {
    this.check(nothingMissing);
    if (!isClosed(answer)) {
      // Fields that the dialog didn't ask about stay as they are.
      const {description: desc, ...given} = answer;
      this.change({desc, ...given});
      logEvent('confirmSavePaiPan', '保存排盘确认提交');
    }
    this.answerChecks?.(!isClosed(answer));
  }

  private async _continueSavePaiPan() {
    try {
      // The answer is the saved chart itself.
      const {paipan, guaxiang, isHideGZInfo, gaiLiangZhis, pid} = await PaiPanService.savePaipan(this.paipan);
      this.take({paipan, guaxiang, isHideGZInfo, gaiLiangZhis});
      emitter.emit(CHART_SAVED, paipan);
      Toast.show(t('bus.reply.resultPage.saveSuccess'));
      return pid;
    } catch {
      // The request has said why. The chart stands as it was, for another press.
      return 0;
    }
  }

  /** What its owner presses on the card below the chart. It is saved with the chart. */
  async answerCard(answer: CardAnswer) {
    if (this.isSave) return void (await PaiPanService.answerCard(this.paipanId, answer));
    const {type1, type2 = 0} = answer;
    this.change({...answer, ...(type1 !== undefined && typeNames(type1, type2))});
    keepNeed(this.paipan);
  }

  /** The question of a chart has been changed elsewhere. */
  async updatePaipanData(changed: About & {description?: string}) {
    if (!this.isSave || (chartOf(changed) ?? this.paipanId) !== this.paipanId) return;
    await this.refresh();
  }

  /** A reward has been paid for a chart; only the service knows whether it was this one. */
  async updatePaipanType(paid?: About) {
    if (!this.isSave || (chartOf(paid) ?? this.paipanId) !== this.paipanId) return;
    try {
      const {stopTime: offerStopTime, ...offer} = await PaiPanService.getOfferData(this.paipanId);
      const {paipantype, offerState, offerAmount, priceLevel, topExpiryTime} = offer;
      if (offerState) this.change({paipantype, offerState, offerAmount, offerStopTime, priceLevel, topExpiryTime});
    } catch {
      Log.warn(t('bus.reply.resultPage.fail'));
    }
  }

  async share() {
    if (!this.isSave) return Log.warn(t('bus.reply.resultPage.tip1'));
    const isOffering = this.paipan.offerState === RUNNING;
    if (isOffering) logEvent('offerResultPageShare', '悬赏结果页_分享');
    else logEvent('resultPageShare', '排盘结果页_分享');
    if (!(await this.openToLinks())) return;
    shareManger.use.showShareModal?.(
      getShareData(this.paipan),
      () => Toast.show(t('bus.reply.resultPage.shareSuccess')),
      () => Log.warn(t('bus.reply.resultPage.shareFail')),
    );
  }

  /** A plain chart is its owner's alone until they share it. Answers whether its links work. */
  private async openToLinks() {
    const {isOpen, shareKey} = this.paipan;
    if (!this.isOwner || isOpen || shareKey) return true;
    try {
      this.change({shareKey: await PaiPanService.getShareKey(this.paipanId)});
      return true;
    } catch {
      // The request has said why.
      return false;
    }
  }

  async copyPaiPanInfo() {
    await copyText(chartText(this.data));
    Toast.show('已复制');
  }

  async snapShot() {
    // A folded chart is drawn whole for it.
    const isFolded = !this.captureView;
    if (isFolded) {
      this.picture(true);
      await new Promise(resolve => setTimeout(resolve, DRAWN));
    }
    const options = {attentionType: 'ANIMATE', isShake: true, isMusic: true} as const;
    const taken = this.captureView && (await SnapShot.snapshot(this.captureView, options));
    if (isFolded) this.picture(false);
    Toast.show(t(`bus.reply.resultPage.${taken ? 'screenshotSuccess' : 'screenshotFail'}`));
  }

  picture(isPictured: boolean) {
    this.isPictured = isPictured;
    this.stretchedTo = 0;
  }

  stretch() {
    this.stretchedTo = this.contentHeight;
  }

  measured(height: number) {
    this.contentHeight = height;
    // Answers turn out higher than the list took them for.
    if (this.stretchedTo) this.stretchedTo = Math.max(height, this.stretchedTo);
  }

  /** A picture of the chart alone. */
  snapShotAndShare() {
    return this.sharePicture(false);
  }

  longShot() {
    return this.sharePicture(true);
  }

  private async sharePicture(isWhole: boolean) {
    const {sharePicture} = await waitedFor(import('./sharePicture.tsx'));
    await sharePicture(this, isWhole);
  }

  /** Only the owner writes about a chart. */
  checkSetDesc() {
    if (!this.isSave) return Log.warn(t('bus.reply.resultPage.tip1'));
    void actionCheck('setDesc', this.paipanUserId, undefined, this.that, () => void this.describe());
  }

  /** Opens the editor, with what was left unsaved in it last time. */
  async describe() {
    const draft = await get<{text: string}>(String(this.paipanId), DRAFT, true).catch(() => undefined);
    this.openEditor(draft?.text ?? this.paipan.myDescribe ?? '');
  }

  private openEditor(text: string) {
    this.text = text;
    this.isEditModal = true;
  }

  /** The text is there again after the app has ended. */
  setText(text: string) {
    this.text = text;
    if (text === (this.paipan.myDescribe ?? '')) this.forgetDraft();
    else put(String(this.paipanId), DRAFT, {text}, null, true);
  }

  closeEdit() {
    this.isEditModal = false;
  }

  private forgetDraft() {
    remove(String(this.paipanId), DRAFT, true);
  }

  /** After a failure the editor stays open with its text. */
  async saveEdit() {
    if (this.isSavingText) return Log.warn(t('bus.reply.resultPage.wait'));
    this.isSavingText = true;
    try {
      if (this.isPaipanType && this.text.trim() && !(await confirm(FINAL))) return;
      const {editData} = await PaiPanService.saveEdit(this.paipanId, this.text.trim());
      this.forgetDraft();
      this.described(editData.myDescribe);
      Toast.show(t('bus.reply.resultPage.saveSuccess'));
    } catch {
      // The request has said why.
    } finally {
      this.isSavingText = false;
    }
  }

  private described(myDescribe: string) {
    this.change({myDescribe});
    this.isEditModal = false;
  }

  async attentionOperation() {
    if (!this.isSave) return Log.warn(t('bus.personal.myAttention.savePaipan'));
    const {isFollowed, paipanId, paipan} = this;
    const action = isFollowed ? 'cancleAttention' : 'attention';
    try {
      await PaiPanService[action](paipanId, paipan.paiPanTypeId);
      this.change({count: isFollowed ? 0 : 1});
      Toast.show(t(`bus.personal.myAttention.${action}Success`));
    } catch {
      Log.warn(t(`bus.personal.myAttention.${action}Error`));
    }
  }

  /** Answers speak of days by their branches: here stands when they come. */
  calendarShow() {
    void showCalendarModal({date: this.paipan.theTime});
  }

  report() {
    void gotoCheck('accusationPaipan', undefined, {paipan: this.paipan});
  }
}
