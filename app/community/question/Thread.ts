import {makeAutoObservable, runInAction} from 'mobx';
import type {HostInstance} from 'react-native';
import {isDeleted, ReleaseMode} from '../../charts/paipan/index.ts';
import {ask} from '../../ground/network/ask.ts';
import {emitter} from '../../ground/shell/ListenerManager.ts';
import {currentLogin} from '../../ground/shell/login.ts';
import {get, put} from '../../ground/shell/storage.ts';
import {AnswerList} from './AnswerList.ts';
import {Config} from './Config.ts';
import {isSameId, isToJudge} from './floors.ts';
import {isDue} from './isDue.ts';
import type {News} from '../../charts/result/index.ts';
import type {MasterReply, Pinned} from './records.ts';
import {Pen} from './Pen.ts';
import {ReplyPageStore} from './ReplyPageStore.ts';
import {Reveal} from './Reveal.ts';
import {type Floor, isPerson, type Viewer} from './talk.ts';
import type {ThreadBase, Told} from './ThreadBase.ts';

declare module '../../ground/platform/emitter.ts' {
  interface Events {
    questionWritten: Elsewhere;
  }
}

/** The data that the chart's page was opened with. A message brings the answers that it is about, and what is new in them. */
type Page = {
  readonly paipan: ThreadBase['chart'];
  readonly data?: {unReads?: News};
  readonly isPictured?: boolean;
};

/** Told to all pages of a chart. */
export const WRITTEN = 'questionWritten';
type Elsewhere = {by: Thread; change(thread: Thread): void};

const PLAIN = 1;
const OFFERING = 1;
const OVER = 2;

/** What one viewer reads below a chart. Its `list` holds the pages of answers, its `pen` what the viewer writes. */
export class Thread implements ThreadBase {
  readonly store = new ReplyPageStore();
  readonly reveal = new Reveal();
  readonly pen = new Pen(this);
  readonly list = new AnswerList(this);
  /** Answers that have come while the page was open. */
  fresh: number[] = [];
  /** The first word that a message has led to. */
  word: HostInstance | undefined = undefined;
  /** Grows whenever the reader is to be led to the head of the answers. */
  calls = 0;
  /** How many of the fresh ones the reader hasn't gone to. */
  unseen = 0;
  private readonly page: Page;
  /** The answers that a message has led to. They come before all others. */
  private readonly meant: readonly MasterReply[];

  constructor(page: Page) {
    this.page = page;
    this.meant = page.paipan.paipanReplys ?? [];
    const {unReads} = page.data ?? {};
    // A question that waits for its first answer is read from its chart on, where its outcome stands, too.
    const {unifyIds: _, ...belowAnswers} = unReads ?? {};
    const isAboutAnswers = this.meant.length > 0 || Object.values(belowAnswers).some(ids => ids?.length);
    if (unReads && isAboutAnswers) this.calls = 1;
    makeAutoObservable<this, 'page' | 'meant'>(
      this,
      {
        store: false,
        reveal: false,
        pen: false,
        list: false,
        word: false,
        page: false,
        meant: false,
      },
      {autoBind: true},
    );
  }

  get chart() {
    return this.page.paipan;
  }

  get data() {
    return this.store.paiPanData;
  }

  /** The answers of others. The viewer's own stand before them. */
  get answers() {
    return this.list.pages;
  }

  get viewer(): Viewer {
    const {user, offerState, isOwner, releaseMode} = this.chart;
    const userId = currentLogin.userId() ?? 0;
    return {
      userId,
      // The service names no owner who hides, not even to themselves.
      askerId: isOwner ? userId : user.id,
      isOffering: offerState === OFFERING,
      isOver: offerState === OVER,
      isDeleted: isDeleted(this.chart),
      // An asker who has chosen their masters wants to hear only those.
      isCommented: Config.page.replyManager.isShowCommentButton && releaseMode !== ReleaseMode.personal,
    };
  }

  /**
   * The viewer for whom the answers are drawn. A picture is for everybody, so nothing that is the viewer's alone may leave with
   * it.
   */
  get reader(): Viewer {
    return this.isPictured ? {...this.viewer, userId: 0} : this.viewer;
  }

  get isAsker() {
    return isPerson(this.viewer.userId, this.viewer.askerId);
  }

  /** No master has been asked about the chart yet. */
  get isPlain() {
    return this.chart.paipantype === PLAIN;
  }

  get own() {
    return this.data?.loginPaipanReplys ?? [];
  }

  /** Answers of masters whom the asker has chosen. */
  get invited() {
    return this.data?.masterReps ?? [];
  }

  get readings() {
    return this.data?.lySubExprs ?? [];
  }

  /** A picture of the page sells nothing. */
  get lock() {
    return this.isPictured ? undefined : this.data?.readingLock;
  }

  /** Those of them below which something was said that a message has led to. */
  get toldReadings() {
    return this.readings.filter(each => this.hasNews(each));
  }

  /** Those of them that stand on the page itself: beside people's answers they are one voice among others. */
  get nearReadings() {
    const {showBigDataNum, showAloneNum} = Config.reply.bigDataArea;
    const news = this.toldReadings;
    const others = this.readings.filter(each => !news.includes(each));
    return [...news, ...others].slice(0, Math.max(news.length, this.total ? showBigDataNum : showAloneNum));
  }

  /** A message has led to something that was said below it. */
  private hasNews({id, exprReplys = []}: Floor) {
    return (
      this.isNew('lyIds', id) ||
      exprReplys.some(
        ({id: head, subReplys = []}) => this.isNew('erIds', head) || subReplys.some(sub => this.isNew('srIds', sub.id)),
      )
    );
  }

  get isPictured() {
    return this.page.isPictured ?? false;
  }

  /** The answers that stand above all others. Guests find them among those. */
  get pinned(): Pinned[] {
    const {isShowStickyArea, from} = Config.reply.stickyArea;
    // Askers have said themselves which they are. Only those who have chosen their masters see what became of the choice.
    const isWorth = this.isAsker
      ? this.chart.releaseMode === ReleaseMode.personal && this.total > 1
      : this.viewer.userId && this.total >= from;
    return (isShowStickyArea && isWorth && this.data?.stickyizeReplys) || [];
  }

  get isUnLocked() {
    return this.data?.isUnLocked ?? false;
  }

  get total() {
    return (this.data?.total ?? 0) + this.own.length + this.invited.length;
  }

  /** How many answers still wait for a judgement. */
  get unjudged() {
    return this.total - [...this.invited, ...this.answers.rows].filter(each => !isToJudge(each)).length;
  }

  private get waiting() {
    return [...this.invited, ...this.answers.rows].filter(isToJudge);
  }

  /** Those of them whose time has come. */
  get due() {
    return this.waiting.filter(isDue);
  }

  get nextToJudge() {
    return this.due.at(0) ?? this.waiting.at(0);
  }

  leadToHead() {
    this.calls++;
    this.unseen = 0;
  }

  /** The reader has got to the new answers without being led there. */
  seeHead() {
    this.unseen = 0;
  }

  isNew(kind: keyof News, id: number) {
    return (this.page.data?.unReads?.[kind]?.includes(id) || (kind === 'pprIds' && this.fresh.includes(id))) ?? false;
  }

  /** All that is said about the chart, as the service tells it. */
  takeAll(all: Told) {
    const isIn = (floors: readonly {id: number}[], {id}: {id: number}) => floors.some(each => each.id === id);
    const apart = [...all.loginPaipanReplys, ...all.masterReps];
    const paipanReplys = [
      ...this.meant.filter(answer => !isIn(apart, answer)),
      ...all.paipanReplys.filter(answer => !isIn(this.meant, answer)),
    ];
    this.store.setPaiPanData({...all, paipanReplys});
    if (!this.isNewChart()) return;
    const {id} = this.chart;
    // The first sentence stood there before the chart was saved.
    this.reveal.hold(
      this.nearReadings.map(({srcTrueResult}) => srcTrueResult),
      1,
      read => put(READ, id, read, loadTime()),
    );
    get<number>(READ, id).then(this.reveal.goOn, () => {});
  }

  /** Its page has gone. Readings that its user hasn't come to are still to come when it is opened again. */
  leave() {
    this.reveal.end();
    revealed.delete(this.chart.id);
  }

  /** Its owner has saved it a moment ago, and sees its readings for the first time. */
  private isNewChart() {
    const {id, saveTime} = this.chart;
    const isNew = this.isAsker && !revealed.has(id) && Date.now() - saveTime <= loadTime();
    if (isNew) revealed.add(id);
    return isNew;
  }

  /** After a payment more of them lie open. */
  async loadReadings() {
    const {id: paiPanId, shareKey} = this.chart;
    const {bigDataList, readingLock} = await ask('publicPaiPan', 'getBigDataList', {paiPanId, shareKey}, {busy: true});
    this.everywhere(({store}) => store.setReadings(bigDataList, readingLock));
  }

  /** The rest of a long talk. */
  async readOn(floor: Floor) {
    const {id: paiPanId, shareKey} = this.chart;
    const {dataType: paiPanReplyType, id: paiPanReplyId, exprReplys: held = []} = floor;
    const place = {paiPanId, shareKey, paiPanReplyType, paiPanReplyId, start: held.length};
    const {exprReplys, moreReplyData} = await ask('publicReply', 'loadMoreExprReply', place, {tells: true});
    // A word that was written meanwhile stands there already.
    const further = exprReplys.filter(({id}) => !floor.exprReplys?.some(each => isSameId(each.id, id)));
    runInAction(() => Object.assign(floor, {exprReplys: [...(floor.exprReplys ?? []), ...further], moreReplyData}));
  }

  /** Other pages may show the same answers. */
  everywhere(change: Elsewhere['change']) {
    change(this);
    emitter.emit(WRITTEN, {by: this, change});
  }

  takeElsewhere({by, change}: Elsewhere) {
    if (by !== this && this.data && by.chart.id === this.chart.id) change(this);
  }

  /** Takes the words of somebody else: an answer comes with all that is said below it. */
  receive(answer: MasterReply) {
    const {store, answers} = this;
    const held = store.find(answer.id);
    if (held) return void Object.assign(held, answer);
    this.fresh.push(answer.id);
    this.unseen++;
    if (answer.isInviteMaster) return store.addInvitedReply(answer);
    store.updateOtherReply([answer, ...store.getProfessionalReplyDataSource()]);
    if (this.data) this.data.total = (this.data.total ?? 0) + 1;
    answers.rows.unshift(store.getProfessionalReplyDataSource()[0]);
  }
}

/** How many readings of a new chart its asker has come to. */
const READ = 'readingsRead';
const loadTime = () => Config.reply.replyDelay.loadTime * 1000;
/** Charts whose readings appear one by one on an open page. */
const revealed = new Set<number>();
const threads = new WeakMap<Page, Thread>();

/** The list of a page and the bar at its foot show the same answers. */
export function threadOf(page: Page) {
  const thread = threads.get(page) ?? new Thread(page);
  threads.set(page, thread);
  return thread;
}
