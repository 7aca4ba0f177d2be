import {makeAutoObservable, reaction, runInAction} from 'mobx';
import {autoQigua} from '../../../almanac/liuyao/coins.ts';
import {
  type CastAnswer,
  CHART_SAVED,
  castChart,
  type CastOutcome,
  isAutoSavePaiPan,
  isEncodable,
  qiguaType,
  SexEnum,
} from '../paipan/toCast/index.ts';
import {autoTimeout} from '../../ground/shell/autoTimeout.ts';
import {t} from '../../ground/shell/I18n.ts';
import {emitter} from '../../ground/platform/emitter.ts';
import {Log} from '../../ground/shell/Log.ts';
import {preloadPage} from '../../ground/shell/pages.ts';
import {actionCheck, gotoCheck} from '../../ground/shell/powers.ts';
import type {DateInput} from '../inputs/index.ts';
import {nowText} from '../inputs/index.ts';
import {YaoguaAction} from './coins/YaoguaAction.ts';
import {missingIn} from './methods/entries.ts';
import {type CastingInput, guidedInputDao, qiguaInputDao} from './qiguaInputDao.ts';
import {QiguaStore} from './QiguaStore.ts';

const RESULT = 'publicResultPage';
/** Milliseconds in which the question is held in mind: one turn of the sign on the button, whose words can be read by then. */
const PAUSE = 750;
const HOUR = 3600_000;

/** What the app has drawn by lot belongs to the question that was in mind. What somebody typed stays theirs. */
const BY_LOT: number[] = [qiguaType.APPOINTED, qiguaType.SHAKE, qiguaType.AUTOMATED];

type Use = {
  /** Takes the chart in place of the page that shows it. */
  open(answer: CastAnswer): unknown;
  /** The service keeps it, whatever the user has chosen for their charts, and `open` can rely on its id. */
  isSaved: boolean;
};

/**
 * What is asked and cast on a page. `QiguaInput` and the forms of the methods show what stands here, and write here. Only the
 * question stands in a store of its own, since other pages write it as well.
 */
export class QiguaAction {
  userName = '';
  sex: number = SexEnum.secret;
  type1 = 0;
  type2 = 0;
  /** Empty until somebody gives a time, or the cast begins: the chart is that of its minute. */
  inputTime = '';
  isTimeGiven = false;
  /** It was sent, and has no chart: time and entry are kept, so that a repeat becomes the same one. */
  isTried = false;
  isLunar = false;
  /** The chosen method. */
  qigua: number = qiguaType.APPOINTED;
  /** The entry of each method so far. */
  private entries: Record<number, string> = {};
  /** Says what is wrong, below the fields. */
  questionError = '';
  entryError = '';
  /** From the press on start to the answer. */
  isQiguaing = false;
  readonly yaogua = new YaoguaAction();
  scrolledTo = 0;
  private pause: ReturnType<typeof setTimeout> | undefined;

  private readonly use: Use;

  constructor(use: Use = {open: answer => gotoCheck(RESULT, undefined, answer), isSaved: false}) {
    this.use = use;
    makeAutoObservable<this, 'pause' | 'use'>(
      this,
      {pause: false, use: false, scrolledTo: false, noteScroll: false},
      {autoBind: true},
    );
  }

  noteScroll(to: number) {
    this.scrolledTo = to;
  }

  /** For every field that shows the time. */
  get timeInput(): DateInput {
    const value = this.inputTime || nowText();
    return {title: '起卦时间', value, isLunar: this.isLunar, onChange: this.changeInputTime, offersNow: true};
  }

  /** Said below the time, which may be meant so: a slip, a form that was left open, a cast that is repeated. */
  get timeNote() {
    if (this.inputTime > nowText()) return t('bus.qigua.timeTips');
    // Whoever reads the lunar calendar has looked the time up.
    const isPast = this.inputTime && !this.isLunar && this.inputTime < nowText(HOUR);
    return isPast ? t('bus.qigua.timeError') : '';
  }

  get qiguaData() {
    return this.entries[this.qigua] ?? '';
  }

  setQuestion(question: string) {
    this.questionError = isEncodable(question) ? '' : t('bus.qigua.qiguaInput.inputError');
    if (!this.questionError) QiguaStore.set(question);
  }

  setSex(sex: number) {
    this.sex = sex;
  }

  setCategory([type1, type2]: readonly number[]) {
    this.type1 = type1;
    this.type2 = type2;
  }

  changeInputTime(time: string, isLunar: boolean) {
    this.isTimeGiven = time !== nowText();
    this.inputTime = this.isTimeGiven ? time : '';
    this.isLunar = isLunar;
  }

  /** The moment stays the same in either calendar. */
  showLunar(isLunar: boolean) {
    this.isLunar = isLunar;
  }

  /** The entry of the method before waits there. */
  onQiguaTypeChange(qigua: number) {
    this.leave();
    this.yaogua.reset();
    this.qigua = qigua;
    this.entryError = '';
  }

  setQiguaData(entry: string) {
    this.leave();
    this.releaseTime();
    this.entries[this.qigua] = entry;
    this.entryError = '';
    if (!entry) qiguaInputDao._deleteAll();
  }

  /**
   * Whoever asks something else has no use for the hexagram of the question before, nor has anybody once its chart is saved. Returns
   * how to stop.
   */
  followQuestion() {
    const saving = emitter.addListener(CHART_SAVED, ({input, theTime}) => {
      if (this.isTried && input === this.qiguaData && theTime === this.inputTime) this.askAnew();
    });
    const stop = reaction(
      () => QiguaStore.get().trim(),
      () => {
        if (!this.isTried) return;
        this.releaseTime();
        runInAction(() => BY_LOT.forEach(method => delete this.entries[method]));
      },
    );
    return () => {
      saving.remove();
      stop();
    };
  }

  /** What was begun outlives the app: lines can't be tossed again, and nobody writes twice. Returns how to stop. */
  keepTosses() {
    const isBegun = () => this.qiguaData || QiguaStore.description || QiguaStore.myDescribe;
    return reaction(
      () => (isBegun() ? {...this.input, isTimeGiven: this.isTimeGiven, isTried: this.isTried} : undefined),
      input => (input ? qiguaInputDao._insert(input) : qiguaInputDao._deleteAll()),
    );
  }

  /** Goes on with the cast that had no chart when the app ended. Its user is told where they see it. */
  async initQiguaInputData(isSeen = () => true) {
    const own = await qiguaInputDao._selectFirst();
    const input = own ?? (await guidedInputDao._selectFirst());
    // A user who has begun to write is asking something else.
    if (!input || QiguaStore.get() || this.qiguaData) return;
    // From now on it is the form's.
    if (!own) guidedInputDao._deleteAll();
    const {description, myDescribe, qiguaData, ...chosen} = input;
    QiguaStore.set(description);
    QiguaStore.setMyDescribe(myDescribe);
    runInAction(() => Object.assign(this, chosen, {entries: {[chosen.qigua]: qiguaData}}));
    if (qiguaData && isSeen()) Log.warn(t('bus.qigua.rollback'));
  }

  /** The press on start. */
  goQigua() {
    if (this.isQiguaing) return;
    this.entryError = missingIn(this.qigua, this.qiguaData);
    if (this.entryError) return;
    this.isQiguaing = true;
    // Pages that take time to open are fetched meanwhile.
    preloadPage(RESULT);
    this.pause = autoTimeout(this, this.cast, undefined, PAUSE);
  }

  /** The form goes, and with it a cast that hasn't been sent. */
  leave() {
    if (this.pause === undefined) return;
    clearTimeout(this.pause);
    this.pause = undefined;
    this.isQiguaing = false;
  }

  private async cast() {
    this.pause = undefined;
    // Whenever the same is sent again from now on, it becomes the same chart.
    const inputTime = (this.inputTime ||= nowText());
    if (this.qigua === qiguaType.AUTOMATED) this.entries[this.qigua] ||= autoQigua();
    if (this.qigua === qiguaType.TIME)
      this.entries[this.qigua] = JSON.stringify({inputTime, dateType: 0, isLeapMonth: false});
    const outcome = await this.send();
    runInAction(() => {
      this.isQiguaing = false;
      // Tosses can't be repeated: a step back from a chart that isn't saved finds them here.
      const isLeft = outcome.end === 'cast' && (outcome.answer.pid > 0 || this.qigua !== qiguaType.APPOINTED);
      if (isLeft) this.askAnew();
      else if (outcome.end === 'refused') this.releaseTime();
      else this.isTried = true;
    });
    if (outcome.end === 'cast') await this.use.open(outcome.answer);
  }

  /** A new cast takes the present time. */
  private releaseTime() {
    this.isTried = false;
    if (!this.isTimeGiven) this.inputTime = '';
  }

  private async send(): Promise<CastOutcome> {
    try {
      await actionCheck('qigua');
    } catch {
      return {end: 'refused'};
    }
    const {isSaved} = this.use;
    return castChart({...this.input, autoSave: isSaved || (await isAutoSavePaiPan())}, isSaved);
  }

  /** Clears everything of a question that has its chart, so that nothing goes out with the next one. Method and person stay. */
  private askAnew() {
    QiguaStore.remove();
    qiguaInputDao._deleteAll();
    Object.assign(this, {
      type1: 0,
      type2: 0,
      inputTime: '',
      isTimeGiven: false,
      isLunar: false,
      isTried: false,
      entries: {},
    });
  }

  private get input(): CastingInput {
    const {userName, sex, type1, type2, inputTime, qigua, qiguaData} = this;
    const {description, myDescribe} = QiguaStore;
    return {description: description.trim(), myDescribe, userName, sex, type1, type2, inputTime, qigua, qiguaData};
  }
}
