import {makeAutoObservable, observableRef, runInAction} from 'mobx';
import {ReleaseMode, TO_ONE_MASTER} from '../../charts/paipan/index.ts';
import type {ResultPageHandler} from '../../charts/result/index.ts';
import {confirm} from '../../ground/kit/Confirm.tsx';
import {coinText, tenthsOf} from '../../ground/kit/money.ts';
import {calmTimeLeftText} from '../../ground/kit/TimeLeft.tsx';
import {ask} from '../../ground/network/ask.ts';
import type {Reply} from '../../ground/network/contract.ts';
import {now} from '../../ground/shell/clock.ts';
import {emitter, ListenerManager} from '../../ground/shell/ListenerManager.ts';
import {t} from '../../ground/shell/I18n.ts';
import {currentLogin} from '../../ground/shell/login.ts';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {Toast} from '../../ground/shell/Toast.ts';
import {threadOf} from './Thread.ts';

type Seats = Reply<'paiPanGrab', 'getPaiPanGrabData'>['data'];
type Standing = Reply<'dovAroZevoint', 'getPanAptData'>;

const RUNNING = 1;
const NONE = -1;
const FULL = 1;

/** How the reward of a question stands: who answers for it, and what its asker can still choose. */
export class Offer {
  private told: Seats | undefined = undefined;
  /** For the asker alone. */
  private standing: Standing | undefined = undefined;
  private readonly page: ResultPageHandler;

  constructor(page: ResultPageHandler) {
    this.page = page;
    makeAutoObservable<this, 'told' | 'standing' | 'page'>(
      this,
      {told: observableRef, standing: observableRef, page: false},
      {autoBind: true},
    );
  }

  get isRunning() {
    const {offerState, paipantype} = this.page.paipan;
    return offerState === RUNNING && paipantype !== TO_ONE_MASTER;
  }

  /** The seats of a running reward; undefined if the question has none. */
  get seats() {
    return this.isRunning && this.told?.paiPanGrab.status !== NONE ? this.told : undefined;
  }

  private get choice() {
    return this.isRunning && this.page.isOwner ? this.standing?.reChangeModeData : undefined;
  }

  /** Whether the service has told what the asker can choose. */
  get isKnown() {
    return !this.isRunning || !this.page.isOwner || (this.standing !== undefined && this.told !== undefined);
  }

  /** The asker hasn't said yet who is to answer. Nobody does before. */
  get isUndecided() {
    const mode = this.choice?.releaseMode;
    return mode === ReleaseMode.default || (mode === ReleaseMode.personal && !this.standing?.panAptUsers.length);
  }

  get canRaise() {
    return this.choice?.canRaise ?? false;
  }

  /** The seat that waits for the viewer's answer. */
  get own() {
    return this.seats?.paiPanGrabUsers.find(({answerBy}) => answerBy > 0);
  }

  /** Others were quicker. */
  get isFull() {
    return this.seats?.paiPanGrab.status === FULL && !this.own;
  }

  /** All answers that were paid for have come. */
  get isAnswered() {
    const {paiPanGrab, paiPanGrabUsers = []} = this.seats ?? {};
    return paiPanGrabUsers.length === paiPanGrab?.totalNum && paiPanGrabUsers.every(({replyState}) => replyState);
  }

  /** For its asker: how far it is. */
  get note() {
    if (!this.isRunning || !this.page.isOwner) return undefined;
    const {offerAmount, offerStopTime} = this.page.paipan;
    const {paiPanGrab, paiPanGrabUsers: taken = []} = this.seats ?? {};
    const count = taken.filter(({replyState}) => replyState).length;
    const awaited = taken.length - count;
    const isTaken = taken.length === paiPanGrab?.totalNum;
    return [
      count > 0 && t('bus.question.main.answeredBy', {count}),
      isTaken && awaited > 0 && t('bus.question.main.awaitedFrom', {count: awaited}),
      (!taken.length || this.isAnswered) && coinText(tenthsOf(offerAmount)),
      // The time that is left matters only while seats are free.
      !isTaken && t('bus.question.main.left', {time: calmTimeLeftText(offerStopTime - now())}),
    ]
      .filter(Boolean)
      .join(' · ');
  }

  get canInvite() {
    return this.seats?.canInvite ?? false;
  }

  /** Whether the asker can still appoint masters, because nobody has taken a place yet. */
  get canAppoint() {
    return this.choice?.releaseMode === ReleaseMode.grab && this.choice.canAppoint;
  }

  /** The end of the time for which the seats are kept for the masters whom the asker has chosen; 0 if they are for everybody. */
  get keptUntil() {
    const isKept = this.choice?.releaseMode === ReleaseMode.personal && !this.isUndecided;
    return isKept && this.standing?.panAptUsers.some(({isReplied}) => !isReplied) ? this.choice!.opensAt : 0;
  }

  choose() {
    return gotoCheck('releaseModeChoicePage', undefined, {paiPanId: this.page.paipanId});
  }

  appoint() {
    const {paipanId: paiPanId, paipan} = this.page;
    return gotoCheck('appointMasterPage', undefined, {paiPanId, priceLevel: paipan.priceLevel});
  }

  /** Gives the viewer's seat to others. */
  async leave() {
    const question = {title: t('bus.grab.leaveTitle'), content: t('bus.grab.leaveNote'), action: t('bus.grab.leave')};
    if (!(await confirm(question))) return;
    const {paipanId: paiPanId} = this.page;
    const isLeft = await ask('dovAroZevoint', 'declinePlace', {paiPanId}, {busy: true}).then(
      () => true,
      () => false,
    );
    if (isLeft) await Promise.all([this.load(), threadOf(this.page).list.reload()]);
  }

  raise() {
    return gotoCheck('releasePage', undefined, {paipanId: this.page.paipanId});
  }

  /** Others have taken a seat or left it, or the asker has said more, raised the reward or chosen who may answer. */
  private async hear({pageName, paipanId}: {pageName?: string; paipanId?: number}) {
    if (paipanId !== this.page.paipanId) return;
    if (pageName === 'question') await this.page.refresh().catch(() => {});
    if (pageName === 'question' || pageName === 'seats') await this.load();
    if (pageName !== 'question' || this.page.isOwner) return;
    // With the answers comes whether the viewer may give one. Nobody should write on for nothing.
    const thread = threadOf(this.page);
    await thread.list.reload();
    if (thread.pen.writing?.kind === 'joinDisscuss' && thread.data?.whyNoAnswer) Toast.show(thread.data.whyNoAnswer);
  }

  private async load() {
    if (!this.isRunning) return;
    const {paipanId: paiPanId, isOwner} = this.page;
    const [seats, standing] = await Promise.all([
      ask('paiPanGrab', 'getPaiPanGrabData', {paiPanId}).catch(() => undefined),
      isOwner ? ask('dovAroZevoint', 'getPanAptData', {paiPanId}).catch(() => undefined) : undefined,
    ]);
    const heard = this.told && this.othersAnswers(this.told);
    const wasFull = this.isFull;
    runInAction(() => {
      this.told = seats?.data ?? this.told;
      this.standing = standing ?? this.standing;
    });
    // The asker gets each answer with the message about it. Other readers hear of the seats alone.
    const isAnswered = heard !== undefined && this.told !== undefined && this.othersAnswers(this.told) > heard;
    // The answers may have come with the word that there was no seat.
    const isFree = wasFull && !this.isFull;
    if (!isOwner && (isAnswered || isFree)) await threadOf(this.page).list.reload();
  }

  private othersAnswers({paiPanGrabUsers}: Seats) {
    return paiPanGrabUsers.filter(({master, replyState}) => replyState && master.id !== currentLogin.userId()).length;
  }

  /**
   * Follows who takes and gives back the seats, until the answer is called. An asker who comes back to a question for which they
   * haven't chosen anybody is led to the choice.
   */
  follow(isBack: () => boolean) {
    void this.load().then(() => {
      if (!this.isUndecided || !isBack()) return;
      void (this.choice?.releaseMode === ReleaseMode.personal ? this.appoint() : this.choose());
    });
    // After a lost connection the phone has to come in again. Only who is logged in can be the asker.
    const {xuanshang, pushOpened, login} = ListenerManager.NAME;
    const names = [xuanshang, pushOpened, login, 'newsArrived', 'offerPlacesChanged'] as const;
    const heard = [
      ...names.map(name => emitter.addListener(name, () => void this.load())),
      emitter.addListener(ListenerManager.NAME.socketNews, item => void this.hear(item)),
    ];
    return () => heard.forEach(each => each.remove());
  }
}

const offers = new WeakMap<ResultPageHandler, Offer>();

/** The seats on a page and the button at its foot are about the same. */
export function offerOf(page: ResultPageHandler) {
  const offer = offers.get(page) ?? new Offer(page);
  offers.set(page, offer);
  return offer;
}
