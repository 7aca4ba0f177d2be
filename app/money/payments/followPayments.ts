import {Banner} from '../../ground/kit/Banner.tsx';
import {emitter, ListenerManager} from '../../ground/shell/ListenerManager.ts';
import {isAttended} from './attended.ts';
import {isEnded} from './laterEnd.ts';
import {payRecords} from './payRecords.ts';
import {queryPayOrder} from './purchase.ts';
import {tellLater} from './tellLater.ts';

const {login, socketNews, pushOpened} = ListenerManager.NAME;

/** At the start `PayManager.checkPayInfos` comes first, and opens what was bought. */
const START = 3000;

/** Looks after payments that nobody waits for any more: those are told of wherever their buyer is when the money comes. */
export function followPayments() {
  emitter.addListener(socketNews, item => void (isEnded(item) && follow(item.orderId)));
  // The news may have come while its page was still there, and left it to that.
  emitter.addListener('paymentLeft', orderId => void follow(orderId));
  // Nothing was heard while the phone had no network.
  emitter.addListener(pushOpened, () => setTimeout(catchUp, START));
  // The next user has bought something else.
  emitter.addListener(login, isLogged => void (isLogged || Banner.close()));
}

async function catchUp() {
  for (const {orderId} of await payRecords.all()) await follow(orderId);
}

async function follow(orderId: number) {
  const record = isAttended(orderId) ? undefined : await payRecords.of(orderId);
  if (!record) return;
  const end = await queryPayOrder(orderId, {busy: false}).catch(() => undefined);
  // Another page may have begun to wait for it: that one goes on by itself.
  if (!isAttended(orderId)) tellLater(record, end);
}
