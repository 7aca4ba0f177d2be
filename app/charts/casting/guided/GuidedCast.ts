import {makeAutoObservable, runInAction} from 'mobx';
import {castChart, type CastAnswer, PaiPanService, phoneBound, qiguaType, SexEnum} from '../../paipan/index.ts';
import {loggedIn} from '../../../ground/shell/loggedIn.ts';
import {YaoguaAction} from '../coins/YaoguaAction.ts';
import {nowText} from '../../inputs/index.ts';
import {formatQiguaData, LINES} from '../methods/tosses.ts';
import type {QiguaEntity} from '../QiguaEntity.ts';

/** The way from a quiet moment to the hexagram: its scenes only go forwards. */
export class GuidedCast {
  scene: 'quiet' | 'toss' | 'formed' = 'quiet';
  readonly coins = new YaoguaAction();
  /** Line codes, the latest first. */
  tosses: number[] = [];
  answer: CastAnswer | undefined;
  /** The cast had no answer. The tosses are kept for another try. */
  isFailed = false;
  private readonly entity: QiguaEntity;
  /** A second try is the same cast, at the same time. */
  private inputTime = '';

  constructor(entity: QiguaEntity) {
    this.entity = entity;
    makeAutoObservable<this, 'entity'>(this, {coins: false, entity: false}, {autoBind: true});
  }

  get lines() {
    return formatQiguaData(this.tosses.join());
  }

  get isDone() {
    return this.tosses.length === LINES;
  }

  begin() {
    this.scene = 'toss';
  }

  /** A press throws the coins, the next one lets them land. */
  press() {
    if (this.isDone) return;
    if (this.coins.yaoCoin) this.tosses = [this.coins.stop(), ...this.tosses];
    else this.coins.start();
  }

  async cast() {
    this.scene = 'formed';
    this.isFailed = false;
    this.inputTime ||= nowText();
    const {desc, type1Id, type2Id} = this.entity;
    const outcome = await castChart({
      qigua: qiguaType.APPOINTED,
      qiguaData: this.tosses.join(),
      inputTime: this.inputTime,
      description: desc,
      sex: SexEnum.secret,
      type1: type1Id || 0,
      type2: type2Id || 0,
    });
    runInAction(() => {
      if (outcome.end === 'cast') this.answer = outcome.answer;
      else this.isFailed = true;
    });
  }

  /** Answers the id of the chart; nothing when it wasn't saved, which the user has been told. */
  async save() {
    if (!(await loggedIn('登录后保存此盘')) || !(await phoneBound())) return undefined;
    const saved = await PaiPanService.savePaipan(this.answer!.paipan).catch(() => undefined);
    if (saved) void PaiPanService.writeQuiCeLog(saved.pid).catch(() => {});
    return saved?.pid;
  }
}
