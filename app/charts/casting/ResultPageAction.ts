import {makeAutoObservable, runInAction} from 'mobx';
import {castChart, isEncodable, qiguaType, SexEnum} from '../paipan/index.ts';
import {autoTimeout} from '../../ground/shell/autoTimeout.ts';
import {t} from '../../ground/shell/I18n.ts';
import {Log} from '../../ground/shell/Log.ts';
import {preloadPage} from '../../ground/shell/pages.ts';
import {gotoCheck} from '../../ground/shell/powers.ts';
import {LANDING} from './coins/Flight.ts';
import {YaoguaAction} from './coins/YaoguaAction.ts';
import {nowText} from '../inputs/index.ts';
import {formatQiguaData, LINES} from './methods/tosses.ts';
import type {QiguaEntity} from './QiguaEntity.ts';
import {type CastingInput, guidedInputDao} from './qiguaInputDao.ts';

const RESULT = 'publicResultPage';

/** Casts for a certain kind of question: with six tosses of the coins, or with a number. */
export class ResultPageAction {
  /** The faces of the three coins in each toss, the first toss first. */
  guaArr: number[][] = [];
  /** The line codes that they gave, the latest first. */
  guaData: number[] = [];
  isQiguaing = false;
  /** All six tosses are shown once more before the cast. */
  modalVisible = false;
  readonly yaogua = new YaoguaAction();
  /** The question */
  desc: string;
  descError = '';
  private readonly entity: QiguaEntity;
  /** The cast that has no answer yet. Sent again it keeps its time, and is the same chart. */
  private unanswered: CastingInput | undefined;

  constructor(entity: QiguaEntity) {
    this.entity = entity;
    this.desc = entity.desc;
    makeAutoObservable<this, 'entity' | 'unanswered'>(this, {entity: false, unanswered: false}, {autoBind: true});
  }

  get lines() {
    return formatQiguaData(this.guaData.join());
  }

  get isYao() {
    return this.yaogua.yaoCoin;
  }

  get isDone() {
    return this.guaData.length === LINES;
  }

  get butValue() {
    if (this.isYao) return t('bus.qigua.yaogua.stop');
    if (this.isDone) return '六次已摇完，去起卦';
    return this.guaData.length ? t('bus.qigua.yaogua.yao1', {num: this.guaData.length}) : t('bus.qigua.yaogua.yao');
  }

  setDesc(text: string) {
    this.descError = isEncodable(text) ? '' : t('bus.qigua.qiguaInput.inputError');
    if (!this.descError) this.desc = text;
  }

  /** The button throws the coins, and lets them land. After the last toss it leads back to all of them. */
  yaoGua() {
    if (this.isDone) this.showModal();
    else if (this.isYao) this.land();
    else this.yaogua.start();
  }

  showModal() {
    this.modalVisible = this.isDone;
  }

  hideModal() {
    this.modalVisible = false;
  }

  /** The tosses go once they have their chart: until then the same can be sent again. */
  _qiguaYao(method: number = qiguaType.APPOINTED) {
    return this.qigua(method, this.guaData.join());
  }

  /** Casts with a typed number. */
  async skipPage(typed: string, method: number = qiguaType.SINGULAR) {
    if (/^[0-9]{1,12}$/.test(typed)) await this.qigua(method, typed);
    else Log.warn(t('bus.qigua.numberQiuCe.numberAttention'));
  }

  reset() {
    this.guaArr = [];
    this.guaData = [];
    this.modalVisible = false;
    this.yaogua.reset();
    guidedInputDao._deleteAll();
  }

  /** Leaving the page gives these tosses up. */
  leave() {
    if (this.guaData.length) this.reset();
  }

  private land() {
    const yao = this.yaogua.stop();
    this.guaArr = [...this.guaArr, this.yaogua.coinData];
    this.guaData = [yao, ...this.guaData];
    // Tosses can't be repeated. Should the app end now, the casting tab goes on with them.
    guidedInputDao._insert(this.input(qiguaType.APPOINTED, this.guaData.join()));
    if (!this.isDone) return;
    preloadPage(RESULT);
    // The last coins land first.
    autoTimeout(this, this.showModal, undefined, LANDING + 300);
  }

  private async qigua(method: number, qiguaData: string) {
    if (this.isQiguaing) return;
    this.isQiguaing = true;
    const inputTime = this.unanswered?.qiguaData === qiguaData ? this.unanswered.inputTime : nowText();
    this.unanswered = this.input(method, qiguaData, inputTime);
    guidedInputDao._insert(this.unanswered);
    const outcome = await castChart({...this.unanswered, autoSave: true});
    runInAction(() => (this.isQiguaing = false));
    if (outcome.end !== 'failed') this.unanswered = undefined;
    if (outcome.end !== 'cast') return;
    this.reset();
    await gotoCheck(RESULT, undefined, outcome.answer);
  }

  private input(qigua: number, qiguaData: string, inputTime = ''): CastingInput {
    const {type1Id, type2Id, sex = SexEnum.secret} = this.entity;
    return {
      description: this.desc.trim(),
      myDescribe: '',
      userName: '',
      sex,
      type1: type1Id || 0,
      type2: type2Id || 0,
      inputTime,
      qigua,
      qiguaData,
    };
  }
}
