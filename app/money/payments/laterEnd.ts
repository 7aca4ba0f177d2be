import {emitter, ListenerManager} from '../../ground/shell/ListenerManager.ts';
import {Toast} from '../../ground/shell/Toast.ts';
import {payRecords} from './payRecords.ts';
import {type PayEnd, queryPayOrder} from './purchase.ts';

const {socketNews} = ListenerManager.NAME;

/** The service pushes this when it has learnt later what has become of a payment. */
type Ended = {pageName: 'orderEnded'; orderId: number};
const isEnded = (item: {pageName?: string}): item is Ended => item.pageName === 'orderEnded';

/** Orders that a page waits for. */
const awaited = new Set<number>();

const SHORTEST = 3000;
const LONGEST = 30_000;

/** Tells the end of a payment that was unclear, as soon as anybody knows. Waits until then, or until the page is left. */
export async function laterEnd(orderId: number, left: AbortSignal): Promise<PayEnd | undefined> {
  awaited.add(orderId);
  try {
    for (let pause = SHORTEST; ; pause = Math.min(pause * 1.5, LONGEST)) {
      await news(orderId, pause, left);
      if (left.aborted) return undefined;
      const end = await queryPayOrder(orderId, {busy: false}).catch(() => undefined);
      if (end && end.end !== 'open') return end;
    }
  } finally {
    awaited.delete(orderId);
  }
}

/** Settles when the service tells of the order, at the latest after this pause. */
const news = (orderId: number, pause: number, left: AbortSignal) =>
  new Promise<void>(resolve => {
    const done = () => {
      clearTimeout(timer);
      heard.remove();
      left.removeEventListener('abort', done);
      resolve();
    };
    const timer = setTimeout(done, pause);
    const heard = emitter.addListener(socketNews, item => void (isEnded(item) && item.orderId === orderId && done()));
    left.addEventListener('abort', done);
  });

/** Tells of payments that come through when their page has been left. */
export function followPayments() {
  emitter.addListener(socketNews, async item => {
    if (!isEnded(item) || awaited.has(item.orderId)) return;
    const record = await payRecords.of(item.orderId);
    if (!record) return;
    const end = await queryPayOrder(item.orderId, {busy: false}).catch(() => undefined);
    if (end?.end === 'paid') Toast.show(`支付成功：${record.orderName || '订单'}`);
  });
}
