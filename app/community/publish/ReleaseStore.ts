import {makeAutoObservable, observableRef, runInAction} from 'mobx';
import {ShanCeStatisticManager} from '../../charts/paipan/index.ts';
import {AdvertStatisticManager} from '../../entrance/adverts/index.ts';
import {payFor} from '../../money/payments/index.ts';
import {Toast} from '../../ground/kit/Toast.tsx';
import {ask} from '../../ground/network/ask.ts';
import type {Reply} from '../../ground/network/contract.ts';
import {ListenerManager} from '../../ground/shell/ListenerManager.ts';

type ReleaseData = Reply<'releasePaiPan', 'getReleaseData'>;
export type Level = ReleaseData['levels'][number];

const RUNNING = 1;
const ENDED = 2;
/** What most people choose. */
const USUAL_LEVEL = 3;

/** A question on its way to the masters: what its reward can be, and what has been paid already. */
export class ReleaseStore {
  chartId: number;
  data: ReleaseData | undefined = undefined;
  priceLevel = 0;
  /** The one that has been paid. */
  orderId: number | undefined = undefined;

  constructor(chartId: number) {
    this.chartId = chartId;
    makeAutoObservable(this, {data: observableRef});
  }

  async load() {
    let data = await ask('releasePaiPan', 'getReleaseData', {paipanId: this.chartId});
    if (data.chart.offerState === ENDED) {
      // An ended question is published anew as a copy; its answers stay where they are.
      const {paiPanId} = await ask('publicPaiPan', 'republishPaiPan', {paiPanId: this.chartId});
      data = await ask('releasePaiPan', 'getReleaseData', {paipanId: paiPanId});
    }
    runInAction(() => {
      this.data = data;
      this.chartId = data.chart.id;
      if (!this.levels.some(({priceLevel}) => priceLevel === this.priceLevel))
        this.priceLevel = (this.levels.find(each => each.priceLevel >= USUAL_LEVEL) ?? this.levels[0])?.priceLevel ?? 0;
    });
  }

  get isRunning() {
    return this.data?.chart.offerState === RUNNING;
  }

  /** A running reward can only grow. */
  get levels() {
    const {levels = [], chart} = this.data ?? {};
    return this.isRunning ? levels.filter(({priceLevel}) => priceLevel > chart!.priceLevel) : levels;
  }

  get level(): Level | undefined {
    return this.levels.find(({priceLevel}) => priceLevel === this.priceLevel);
  }

  /** What is left to pay for a level. */
  priceOf({money}: Level) {
    return this.isRunning ? money - this.data!.chart.offerAmount : money;
  }

  choose(priceLevel: number) {
    this.priceLevel = priceLevel;
  }

  /** Answers what comes next: who may answer, or nothing more to choose. */
  async pay(): Promise<'choice' | 'done' | undefined> {
    const {level, isRunning, chartId} = this;
    if (!level) return undefined;
    const orderName = isRunning ? '追加悬赏' : `请 ${level.masters} 位大师解读`;
    const payData = {
      paipanId: chartId,
      level: level.priceLevel,
      type1id: this.data!.chart.type1,
      orderName,
      orderPrice: this.priceOf(level),
    };
    const paid = await payFor({busType: 'ReleasePaipanBus', payData});
    // Also after a payment of which nobody knows yet: it may have come through meanwhile.
    await this.load().catch(() => {});
    if (paid.end !== 'paid') return undefined;
    runInAction(() => (this.orderId = paid.answer.orderId));
    const {isTwice} = (paid.answer.rewardData?.data ?? {}) as {isTwice?: boolean};
    if (isTwice) Toast.show('这个占问已经付过了，这次支付已退回为易币');
    if (!isRunning) {
      void ShanCeStatisticManager.createOfferPaiPanEvent();
      void AdvertStatisticManager.createOfferPaiPanEvent();
    }
    ListenerManager.sendListener(ListenerManager.NAME.xuanshang);
    return !isRunning && level.canAppoint ? 'choice' : 'done';
  }
}
