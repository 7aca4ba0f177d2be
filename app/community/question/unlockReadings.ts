import {completeForMasters} from '../../charts/result/index.ts';
import {confirm} from '../../ground/kit/Confirm.tsx';
import {coinText, tenthsOf} from '../../ground/kit/money.ts';
import {ask} from '../../ground/network/ask.ts';
import {t} from '../../ground/shell/I18n.ts';
import {ListenerManager} from '../../ground/shell/ListenerManager.ts';
import {Toast} from '../../ground/shell/Toast.ts';
import {payFor} from '../../money/payments/index.ts';
import type {ReadingLock} from './records.ts';
import type {Thread} from './Thread.ts';

const text = (key: string, values?: object) => t(`bus.question.lock.${key}`, {...values});

/** Pays for all of the service's readings of a chart. The chart's owner may publish it for nothing afterwards. */
export async function unlockReadings(thread: Thread, {labels, price}: ReadingLock): Promise<void> {
  const {id: paipanId, shareKey} = thread.chart;
  const orderName = text('order', {count: labels.length});
  const {end} = await payFor({
    busType: 'ReplyPayBus',
    productType: 'ReplyPay',
    payData: {
      paipanId,
      shareKey,
      orderName,
      orderPrice: price,
      gotoPageName: 'publicResultPage',
      gotoPageData: {paipan: {id: paipanId, shareKey}},
    },
  });
  if (end === 'cancelled') return;
  // Also after a payment of which nobody knows yet: it may have come through meanwhile.
  await thread.loadReadings().catch(() => {});
  const {freeOffer = 0} = thread.lock ?? {};
  if (end !== 'paid') return;
  if (!freeOffer) return Toast.show(text('done'));
  const question = {title: text('done'), content: text('offer', {reward: coinText(tenthsOf(freeOffer))})};
  if (await confirm({...question, action: text('publish')})) await publishForNothing(thread);
}

/** Facts that masters need are asked for first. */
export async function publishForNothing(thread: Thread): Promise<void> {
  if (await completeForMasters(thread.chart, text('publish'))) await convert(thread);
}

async function convert(thread: Thread) {
  const {id: paipanId} = thread.chart;
  const done = await ask('publicReply', 'convertToOffer', {paipanId}, {busy: true}).catch(() => undefined);
  if (!done) return;
  thread.store.setReadings(thread.readings);
  Toast.show(text('published'));
  ListenerManager.sendListener(ListenerManager.NAME.xuanshang, {paiPanId: paipanId});
}
