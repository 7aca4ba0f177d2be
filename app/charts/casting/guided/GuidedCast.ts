import {makeAutoObservable, runInAction} from 'mobx';
import {castChart, type CastAnswer, PaiPanService, qiguaType, SexEnum} from '../../paipan/index.ts';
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
  private saving: Promise<number> | undefined;

  constructor(entity: QiguaEntity) {
    this.entity = entity;
    makeAutoObservable<this, 'entity' | 'saving'>(this, {coins: false, entity: false, saving: false}, {autoBind: true});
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

  get isSaved() {
    return Boolean(this.saving);
  }

  /** Answers the chart's id, 0 when it could not be saved. However often it is asked for, there is one chart. */
  save() {
    this.saving ??= PaiPanService.savePaipan(this.answer!.paipan).then(
      ({pid}) => {
        void PaiPanService.writeQuiCeLog(pid).catch(() => {});
        return pid;
      },
      () => {
        this.saving = undefined;
        return 0;
      },
    );
    return this.saving;
  }
}
