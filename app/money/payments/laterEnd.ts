import {emitter, ListenerManager} from '../../ground/shell/ListenerManager.ts';
import {attend} from './attended.ts';
import {payRecords} from './payRecords.ts';
import {type PayEnd, queryPayOrder} from './purchase.ts';
import {tellLater} from './tellLater.ts';

const {socketNews} = ListenerManager.NAME;

/** The service pushes this when it has learnt later what has become of a payment. */
type Ended = {pageName: 'orderEnded'; orderId: number};
export const isEnded = (item: {pageName?: string}): item is Ended => item.pageName === 'orderEnded';

const SHORTEST = 3000;
const LONGEST = 30_000;

/** Tells the end of a payment that was unclear, as soon as anybody knows. Waits until then, or until the page is left. */
export async function laterEnd(orderId: number, left: AbortSignal): Promise<PayEnd | undefined> {
  const leave = attend(orderId);
  try {
    for (let pause = SHORTEST; ; pause = Math.min(pause * 1.5, LONGEST)) {
      await news(orderId, pause, left);
      if (left.aborted) return undefined;
      const record = await payRecords.of(orderId);
      const end = await queryPayOrder(orderId, {busy: false}).catch(() => undefined);
      if (left.aborted) return void tellLater(record, end);
      if (end && end.end !== 'open') return end;
    }
  } finally {
    leave();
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
