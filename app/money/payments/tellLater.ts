import {Banner} from '../../ground/kit/Banner.tsx';
import {emitter} from '../../ground/shell/ListenerManager.ts';
import {leadTo} from '../../ground/shell/powers.ts';
import {topPage} from '../../ground/shell/stack.ts';
import type {PayRecord} from './payRecords.ts';
import type {PayEnd} from './purchase.ts';

type Begun = Pick<PayRecord, 'orderId'> & Partial<PayRecord>;

const told = new Set<string>();

const isShown = (page: string, data?: object) => {
  const {name, params} = topPage() ?? {};
  return name === page && holds((params as {pageData?: object})?.pageData, data);
};

/** A page may know more of what it shows than its link did. */
const holds = (all: any, part: unknown): boolean =>
  part && typeof part === 'object'
    ? Object.entries(part).every(([name, value]) => holds(all?.[name], value))
    : part === undefined || all === part;

/** Tells a buyer who has gone on what has become of their payment, once. */
export function tellLater(record: Begun | undefined, end: PayEnd | undefined) {
  if (!record || !end || end.end === 'open' || told.has(`${record.orderId} ${end.end}`)) return;
  // Orders that have no page of their own stand in the user's list.
  const {orderId, busType, paipanId, orderName, gotoPageName = 'userOrder', gotoPageData} = record;
  // One that has failed may be paid again.
  told.add(`${orderId} ${end.end}`);
  const text = String(orderName || '订单');
  if (end.end === 'paid') {
    emitter.emit('paidLater', {orderId, busType, paipanId: Number(paipanId) || undefined});
    // A buyer may be looking at it already, such as at their purse.
    const lead = () => void (isShown(gotoPageName, gotoPageData) || leadTo(gotoPageName, {...gotoPageData, orderId}));
    Banner.show({title: '支付成功', text, action: '查看', onPress: lead});
  } else if (end.end === 'failed') {
    // Money that has come back stands in the bill; anything else can be paid again.
    const page = end.isBack ? 'bill' : 'userOrder';
    const title = end.isBack ? '款项已退回' : '支付没有成功';
    Banner.show({title, text, action: '查看', isBad: true, onPress: () => leadTo(page)});
  }
}
