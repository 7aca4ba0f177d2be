import {ErrorLogUtil, ErrorType} from '../../ground/network/cache/ErrorLogUtil.ts';
import {confirm} from '../../ground/kit/Confirm.tsx';
import {ask, Refused} from '../../ground/network/ask.ts';
import type {Reply} from '../../ground/network/contract.ts';
import {DomainUtil} from '../../ground/network/DomainUtil.ts';
import {PublicState, waitUnderOverlay} from '../../ground/network/indicators.ts';
import {appStore} from '../../ground/platform/appStore';
import {isComputer} from '../../ground/platform/computer.ts';
import {getNavigation} from '../../ground/shell/navigation.ts';
import {pageLeft} from '../../ground/shell/pageLeft.ts';
import {router} from '../../ground/shell/router.ts';
import {Toast} from '../../ground/shell/Toast.ts';
import {loginManager} from '../../ground/account/index.ts';
import {attend} from './attended.ts';
import {Config} from './Config.ts';
import {isStore} from './payMethods.ts';
import {type PayRecord, payRecords} from './payRecords.ts';
import {UserOrderStore} from './UserOrderStore.ts';
import type {PayData} from './PayData.ts';

type PayAnswer = Reply<'payManager', 'queryOrder'> & {orderId: number};

/** `open`: nobody knows yet; the service goes on asking. */
export type PayEnd =
  | {end: 'paid'; answer: PayAnswer}
  | {
      end: 'open' | 'cancelled' | 'failed';
      orderId?: number;
      word?: string;
      isShort?: boolean;
      /** It was paid for, could not be had any more, and the money has come back as coins. */
      isBack?: boolean;
    };

/** An order as the service has kept it, with what the way to pay it needs. */
type Placed = Reply<'payManager', 'createOrder'>;

export const COINS = 'AppYBPay';
const ORDERING = {busy: true, reason: '登录后支付'};
const SHORT_OF_COINS = 4001;
/** The service was never heard. It may have done what it was asked for nevertheless. */
const UNHEARD = -1;
const ends: Record<number, PayEnd['end']> = {
  1000: 'paid',
  2000: 'open',
  3000: 'failed',
  4000: 'open',
  6001: 'cancelled',
};

const QUESTIONS = 4;

let isPaying = false;

/** Orders and pays. */
export function purchase(
  payType: string,
  busType: string,
  {gotoPageName, gotoPageData, ...wanted}: PayData,
  productType = '',
) {
  const {module, orderAction} = Config.payManager;
  const place = () => ask(module, orderAction, {...wanted, payType, busType, productType}, ORDERING);
  return payOrder(place, {...wanted, gotoPageName, gotoPageData, payType, busType});
}

/** A user who has paid, and sees nothing of it, pays a second time. */
const AGAIN = {
  title: '上一笔支付还在确认',
  content: '如果已经付过，请稍等，到账后会自动继续。再付之前会先取消上一笔。',
  action: '仍要支付',
  wayOut: '再等等',
};

/** The unclear order that the user is being asked about. */
let asked: {orderId: number; isKnown: AbortController} | undefined;

/** Whether to pay once more. The question goes by itself when the earlier payment is known: `isKnown`. */
async function askAgain(orderId: number) {
  const isKnown = new AbortController();
  asked = {orderId, isKnown};
  const isWanted = await confirm({...AGAIN, signal: isKnown.signal});
  asked = undefined;
  return {isWanted, isKnown: isKnown.signal.aborted};
}

type Begun = Omit<PayRecord, 'orderId' | 'userId'> & Pick<PayData, 'orderId'>;

/** An earlier payment for the same thing that has been made by now, or may have been. */
async function unclearFor({orderId, busType, orderName, orderPrice}: Begun) {
  const earlier = (await payRecords.all()).find(
    each =>
      // Coins are taken at once, and stores look after what they have sold.
      each.payType !== COINS &&
      !isStore(each.payType) &&
      (each.orderId === Number(orderId) ||
        (each.busType === busType && each.orderName === orderName && each.orderPrice === orderPrice)),
  );
  if (!earlier) return undefined;
  const known = await queryPayOrder(earlier.orderId).catch(() => undefined);
  if (known?.end === 'paid') return known;
  return known && known.end !== 'open' ? undefined : {end: 'open' as const, orderId: earlier.orderId};
}

/** Pays what `place` orders. One payment at a time: what a second press asks for meanwhile ends at once. */
export async function payOrder(place: () => Promise<Placed>, record: Begun): Promise<PayEnd> {
  if (isPaying) return {end: 'open'};
  isPaying = true;
  let orderId: number | undefined;
  let leave: (() => void) | undefined;
  try {
    const earlier = await unclearFor(record);
    if (earlier?.end === 'paid') return earlier;
    if (earlier) {
      const {isWanted, isKnown} = await askAgain(earlier.orderId);
      if (!isWanted && !isKnown) return earlier;
      // Then nobody can pay it any more, unless it has been paid after all.
      const given = await queryPayOrder(earlier.orderId, {payState: '6001'});
      if (given.end === 'paid' || !isWanted) return given;
    }
    const order = await place();
    ({orderId} = order);
    leave = attend(orderId);
    void UserOrderStore.requestUserOrderData();
    payRecords.keep({...record, orderId});
    const {productId} = order;
    if (productId)
      return await queryPayOrder(orderId, {payState: (await buyInStore(orderId, productId)) ? '2000' : '6001'});
    if (!order.payUrl) return await queryPayOrder(orderId, {payState: '1000'});
    return (await showPayment(order))
      ? await queryPayOrder(orderId, {questions: QUESTIONS})
      : await queryPayOrder(orderId, {payState: '6001'});
  } catch (failure) {
    const {message: word, code} = failure as Refused;
    const isBroken = !(failure instanceof Refused);
    if (isBroken || code === UNHEARD) {
      const {payType, busType} = record;
      const parameterJson = JSON.stringify({orderId, payType, busType});
      ErrorLogUtil.save({type: ErrorType.pay, title: '支付异常', desc: word, parameterJson, error: String(failure)});
    }
    if (isBroken) return {end: 'failed', orderId, word: '暂时无法支付，请换一种方式'};
    if (code === UNHEARD)
      return orderId ? {end: 'open', orderId} : {end: 'failed', word: '创建订单失败，请检查网络后重试'};
    // Coins are taken at once or not at all, and the buyer is told why not.
    if (orderId && record.payType === COINS) payRecords.settled(orderId);
    return {end: 'failed', orderId, word, isShort: code === SHORT_OF_COINS};
  } finally {
    isPaying = false;
    leave?.();
  }
}

const saleFor = async (orderId: number) => (await appStore.unfinished()).find(sale => sale.orderId === orderId);

/** A sale of the store that the service has not heard of isn't made again. */
async function buyInStore(orderId: number, productId: string) {
  const sales = await appStore.unfinished();
  if (sales.some(sale => sale.orderId === orderId)) return true;
  // Stores sell nothing a second time before the first sale is finished.
  for (const sale of sales) {
    // It may have been sold to somebody else who was logged in here, and waits for them.
    const earlier = await queryPayOrder(sale.orderId).catch(() => undefined);
    if (earlier?.end === 'paid') Toast.show('购买恢复成功');
  }
  // The store's own windows may stay open for long, and the page below must not be left meanwhile.
  const show = () => PublicState.showState('正在处理中，请稍后...', show);
  const done = waitUnderOverlay(show);
  return appStore.buy({orderId, productId}).finally(done);
}

/** False when the user has given it up. */
async function showPayment({orderId, payUrl, money}: Placed) {
  const url = DomainUtil.getUrl(payUrl!);
  if (isComputer()) {
    const {scanToPay} = await import('./ScanSheet.tsx');
    const end = await scanToPay({orderId, url, yuan: Number(money)});
    if (end !== 'here') return end === 'settled';
  }
  await openPayment(url);
  return true;
}

/**
 * Lies over the app until the user has paid, cancelled or left. Nobody can pay again before that is known, so it opens also right
 * after another page, where the router would take it for a second tap.
 */
const openPayment = (url: string) =>
  new Promise<void>(resolve => {
    const page = {
      url,
      title: '支付',
      goBack() {
        router.goBack();
        resolve();
      },
    };
    getNavigation().gotoPage('webViewPage', page);
    void pageLeft(page).then(resolve);
  });

type Question = {
  /** The end that the phone believes in. */
  payState?: string;
  /** How often it asks while the answer is open. */
  questions?: number;
  /** The user waits for the answer. */
  busy?: boolean;
};

/** The state of an order, as the service knows it. */
export async function queryPayOrder(
  orderId: number,
  {payState = '2000', questions = 1, busy = true}: Question = {},
): Promise<PayEnd> {
  const {module, queryAction} = Config.payManager;
  const {payType} = (await payRecords.of(orderId)) ?? {};
  const receipt = (await saleFor(orderId))?.receipt;
  for (let question = 1; ; question++) {
    const answer = await ask(module, queryAction, {orderId, payState, receipt}, {busy, tells: false});
    const known = ends[answer.payState] ?? 'open';
    // Coins are never taken later on: if they haven't been taken by now, they won't be.
    const isLost = known === 'open' && payType === COINS;
    const end = isLost ? 'failed' : known;
    if (end === 'open' && question < questions) {
      await new Promise(resolve => setTimeout(resolve, Config.payManager.pause));
      continue;
    }
    // The service has the money's proof now: only then may the store forget it.
    if (end !== 'open' && receipt) await appStore.finish(receipt).catch(() => {});
    if (end !== 'open') await orderEnded(orderId, end === 'paid');
    return end === 'paid'
      ? {end, answer: {...answer, orderId}}
      : {end, orderId, word: isLost ? '支付没有成功，请再试一次' : answer.payMsg, isBack: answer.isBack};
  }
}

/** Nobody has to ask about it any more. */
export async function orderEnded(orderId: number, isPaid: boolean) {
  payRecords.settled(orderId);
  if (asked?.orderId === orderId) asked.isKnown.abort();
  if (!isPaid) return;
  void UserOrderStore.requestUserOrderData();
  // The balance has changed, and perhaps what the user may do.
  await loginManager.manualUpdateUser().catch(() => {});
}
