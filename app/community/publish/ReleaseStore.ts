import {makeAutoObservable, observableRef, runInAction} from 'mobx';
import {ShanCeStatisticManager} from '../../charts/paipan/index.ts';
import {AdvertStatisticManager} from '../../entrance/adverts/index.ts';
import {releaseRequestReview} from '../../entrance/updates/index.ts';
import {lastChoice, PayManager, payFor, PayPageStore, queryPayOrder} from '../../money/payments/index.ts';
import {Toast} from '../../ground/kit/Toast.tsx';
import {ask} from '../../ground/network/ask.ts';
import type {Reply} from '../../ground/network/contract.ts';
import {ListenerManager} from '../../ground/shell/ListenerManager.ts';

type ReleaseData = Reply<'releasePaiPan', 'getReleaseData'>;
export type Level = ReleaseData['levels'][number];

/** The step after the payment: who may answer, or nothing more to choose. */
type Step = 'releaseModeChoicePage' | 'releaseResultPage';

export const RUNNING = 1;
const ENDED = 2;
const BUSINESS = 'ReleasePaipanBus';
const GIVEN_UP = '6001';
const OFFER = 'offer';

/** A question on its way to the masters: what its reward can be, and what has been paid already. */
export class ReleaseStore {
  chartId: number;
  data: ReleaseData | undefined = undefined;
  priceLevel = 0;
  /** Tells what is left to pay when the best coupon has been taken off. The pay page reckons the same. */
  payment: PayPageStore | undefined = undefined;
  /** The one that has been paid. */
  orderId: number | undefined = undefined;

  constructor(chartId: number) {
    this.chartId = chartId;
    makeAutoObservable(this, {data: observableRef, payment: observableRef});
  }

  async load() {
    const last = (await lastChoice.of(OFFER)) ?? 0;
    let data = await ask('releasePaiPan', 'getReleaseData', {paipanId: this.chartId});
    if (data.chart.offerState === ENDED) {
      // An ended question is published anew as a copy; its answers stay where they are.
      const {paiPanId} = await ask('publicPaiPan', 'republishPaiPan', {paiPanId: this.chartId}, {pressed: true});
      data = await ask('releasePaiPan', 'getReleaseData', {paipanId: paiPanId});
    }
    runInAction(() => {
      this.data = data;
      this.chartId = data.chart.id;
      if (!this.levels.some(({priceLevel}) => priceLevel === this.priceLevel))
        this.priceLevel = (this.levels.find(each => each.priceLevel >= last) ?? this.levels[0])?.priceLevel ?? 0;
      this.reckon();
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

  /** The rest to pay for a level. */
  priceOf({money}: Level) {
    return this.isRunning ? money - this.data!.chart.offerAmount : money;
  }

  choose(priceLevel: number) {
    this.priceLevel = priceLevel;
    lastChoice.keep(OFFER, priceLevel);
    this.reckon();
  }

  private reckon() {
    this.payment = this.level && new PayPageStore({busType: BUSINESS, payData: this.payDataOf(this.level)});
    void this.payment?.start();
  }

  private payDataOf(level: Level) {
    return {
      paipanId: this.chartId,
      level: level.priceLevel,
      type1id: this.data!.chart.type1,
      orderName: this.isRunning ? '追加悬赏' : `请 ${level.masters} 位大师解读`,
      orderPrice: this.priceOf(level),
    };
  }

  /** Answers the page that comes next; none while the question isn't paid for. */
  async pay(): Promise<Step | undefined> {
    const {level, isRunning: isRaised, chartId} = this;
    if (!level) return undefined;
    const step = !isRaised && level.canAppoint ? 'releaseModeChoicePage' : 'releaseResultPage';
    if (!(await this.settleEarlier(level))) {
      const next = {gotoPageName: step, gotoPageData: {paiPanId: chartId, isRaised}};
      const paid = await payFor({busType: BUSINESS, payData: {...this.payDataOf(level), ...next}});
      await this.load().catch(() => {});
      // The payment may have arrived unnoticed after its page was left, and now the question runs.
      if (paid.end !== 'paid' && !this.isPaidFor(level)) return undefined;
      if (paid.end === 'paid') {
        const {isTwice} = (paid.answer.rewardData?.data ?? {}) as {isTwice?: boolean};
        if (isTwice) Toast.show('这次支付没有用上，已退回为易币');
        runInAction(() => (this.orderId = paid.answer.orderId));
      }
    }
    if (!isRaised) {
      void ShanCeStatisticManager.createOfferPaiPanEvent();
      void AdvertStatisticManager.createOfferPaiPanEvent();
      void releaseRequestReview();
    }
    ListenerManager.sendListener(ListenerManager.NAME.xuanshang);
    return step;
  }

  private isPaidFor({priceLevel}: Level) {
    return this.isRunning && this.data!.chart.priceLevel >= priceLevel;
  }

  /**
   * A payment that was begun before, and of which nothing was heard, is given up: else it could still be made, beside the new one.
   * Answers whether it had come through after all.
   */
  private async settleEarlier(level: Level) {
    const begun = await PayManager.getPayOrders();
    // Other things are sold for a chart as well, and have no level.
    const earlier = begun.filter(order => order.level && order.paipanId === this.chartId);
    for (const {orderId} of earlier) await queryPayOrder(orderId, {payState: GIVEN_UP}).catch(() => {});
    if (earlier.length) await this.load().catch(() => {});
    return this.isPaidFor(level);
  }
}
