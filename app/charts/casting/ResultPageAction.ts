import {makeAutoObservable, runInAction} from 'mobx';
import {castChart, isSendable, qiguaType, SexEnum} from '../paipan/index.ts';
import {autoTimeout} from '../../ground/shell/autoTimeout.ts';
import {t} from '../../ground/shell/I18n.ts';
import {Log} from '../../ground/shell/Log.ts';
import {preloadPage} from '../../ground/shell/pages.ts';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {LANDING} from './coins/Flight.ts';
import {type Toss, YaoguaAction} from './coins/YaoguaAction.ts';
import {nowText} from './inputs/dates.ts';
import {LINES, type TossedLine} from './methods/tosses.ts';
import type {QiguaEntity} from './QiguaEntity.ts';

const RESULT = 'publicResultPage';

/** Casts for a certain kind of question: with six tosses of the coins, or with a number. */
export class ResultPageAction {
  /** What the three coins of each toss showed, the first toss first. */
  guaArr: number[][] = [];
  /** The lines that they gave, the latest first. */
  lines: TossedLine[] = [];
  isQiguaing = false;
  /** All six tosses are shown once more before the cast. */
  modalVisible = false;
  readonly yaogua = new YaoguaAction({isAutomatic: false, callBack: toss => this.yaoGuaData(toss)});
  /** The question */
  desc: string;
  private readonly entity: QiguaEntity;
  /** The cast that has no answer yet. Sent again it keeps its time, and is the same chart. */
  private unanswered: {qiguaData: string; inputTime: string} | undefined;

  constructor(entity: QiguaEntity) {
    this.entity = entity;
    this.desc = entity.desc;
    makeAutoObservable<this, 'entity' | 'unanswered'>(this, {entity: false, unanswered: false}, {autoBind: true});
  }

  get isYao() {
    return this.yaogua.yaoCoin;
  }

  get isDone() {
    return this.lines.length === LINES;
  }

  get butValue() {
    if (this.isYao) return t('bus.qigua.yaogua.stop');
    if (this.isDone) return t('bus.qigua.yaogua.done');
    return this.lines.length ? t('bus.qigua.yaogua.yao1', {num: this.lines.length}) : t('bus.qigua.yaogua.yao');
  }

  setDesc(text: string) {
    if (isSendable(text)) this.desc = text;
  }

  /** The button throws the coins, and lets them land. After the last toss it leads back to all of them. */
  yaoGua() {
    if (this.isDone) this.showModal();
    else if (this.isYao) this.yaogua.stop();
    else this.yaogua.start();
  }

  yaoGuaData({result, yao}: Toss) {
    this.guaArr = [...this.guaArr, result];
    this.lines = [{value: yao, index: this.lines.length}, ...this.lines];
    if (!this.isDone) return;
    preloadPage(RESULT);
    // The last coins land first.
    autoTimeout(this, this.showModal, undefined, LANDING + 300);
  }

  showModal() {
    this.modalVisible = this.isDone;
  }

  hideModal() {
    this.modalVisible = false;
  }

  /** The tosses go once they have their chart: until then the same can be sent again. */
  async _qiguaYao(method: number = qiguaType.APPOINTED) {
    if (await this.qigua(method, this.lines.map(({value}) => value).join())) this.reset();
  }

  /** Casts with a typed number. */
  async skipPage(typed: string, method: number = qiguaType.SINGULAR) {
    if (/^[0-9]{1,12}$/.test(typed)) await this.qigua(method, typed);
    else Log.warn(t('bus.qigua.numberQiuCe.numberAttention'));
  }

  reset() {
    this.guaArr = [];
    this.lines = [];
    this.modalVisible = false;
    this.yaogua.reset();
  }

  /** Answers whether there is a chart. */
  private async qigua(qigua: number, qiguaData: string) {
    if (this.isQiguaing) return false;
    this.isQiguaing = true;
    const {type1Id, type2Id} = this.entity;
    if (this.unanswered?.qiguaData !== qiguaData) this.unanswered = {qiguaData, inputTime: nowText()};
    const outcome = await castChart({
      ...this.unanswered,
      qigua,
      type1: type1Id || 0,
      type2: type2Id || 0,
      description: this.desc.trim(),
      sex: SexEnum.secret,
      isLeapMonth: false,
      dateType: 0,
      autoSave: true,
    });
    runInAction(() => (this.isQiguaing = false));
    if (outcome.end !== 'failed') this.unanswered = undefined;
    if (outcome.end !== 'cast') return false;
    await gotoCheck(RESULT, undefined, outcome.answer);
    return true;
  }
}
