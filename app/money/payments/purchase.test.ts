/*
 * Runs purchases without the pay page, against a seeded service, and breaks the network or the
 * phone's store at chosen moments. Most tests buy, look at the end that purchase reports, then
 * bring the network back or check again, and compare coins, deliveries and unfinished sales. They
 * guard two rules: what was paid arrives exactly once, and what is unknown is called open, not
 * failed. The service and the deliver mock are shared, so counts are cleared or taken as
 * differences.
 */
import {expect, test, vi} from 'vitest';
import {coinsOf} from '../../../service/ground/ledger/index.ts';
import {provideGoods} from '../../../service/money/orders/index.ts';
import {ask} from '../../ground/network/ask.ts';
import {appStore} from '../../ground/platform/appStore';
import {AccessType} from '../../ground/shell/pages.ts';
import {router} from '../../ground/shell/router.ts';
import {container} from '../../ground/shell/stack.ts';
import {loginManager} from '../../ground/account/index.ts';
import {startApp} from '../../testing/app.ts';
import {addPages, named} from '../../testing/pages.ts';
import {leavePayment} from '../../testing/payment.ts';
import {goOnline, holdReplies, reroute} from '../../testing/network.ts';
import {COINS, laterEnd, payFor, PayManager, purchase, UserOrderStore} from './index.ts';

const {service, logIn, told, opened} = await startApp({seed: true});
// Every paid order waits for this update of the user, which has no part in these tests.
vi.spyOn(loginManager, 'manualUpdateUser').mockResolvedValue(undefined as never);
const deliver = vi.fn();
/**
 * Level 2 costs more than the user's coins, so that its purchase falls short.
 */
const prices: Record<number, number> = {1: 300, 2: 9_000_000};
provideGoods({TestBus: {offer: ({level}) => ({price: prices[level], name: '一次咨询'}), deliver}});

test('a payment whose answer is lost on the way has not failed, and is found at the next start', async () => {
  logIn('沈知微');
  const {fetch} = globalThis;
  reroute(async (...request) => {
    const reply = await fetch(...request);
    // Looked at after the service has done its work: the reply to the very request that delivered
    // is lost, and so is each one after it until goOnline.
    if (deliver.mock.calls.length) throw new TypeError('offline');
    return reply;
  });
  expect(await purchase(COINS, 'TestBus', {level: 1})).toMatchObject({end: 'open'});
  goOnline();
  expect(await PayManager.getPayOrders()).toHaveLength(1);
  await PayManager.checkPayInfos();
  // Asking again settles the record without delivering a second time.
  expect([await PayManager.getPayOrders(), deliver.mock.calls.length]).toEqual([[], 1]);
});

test('a second press while the first one pays buys nothing', async () => {
  logIn('沈知微');
  deliver.mockClear();
  // The first call sets isPaying before it waits for anything, so the second finds it set and ends
  // as open without placing an order.
  const both = await Promise.all([1, 2].map(() => purchase(COINS, 'TestBus', {level: 1})));
  expect([both.map(({end}) => end), deliver.mock.calls.length]).toEqual([['paid', 'open'], 1]);
});

test('coins that were never taken are not waited for', async () => {
  logIn('沈知微');
  const {fetch} = globalThis;
  // Orders still get through, but the question that would take the coins never reaches the
  // service.
  reroute((...request) =>
    JSON.stringify(request).includes('queryOrder') ? Promise.reject(new TypeError('offline')) : fetch(...request),
  );
  deliver.mockClear();
  const {end, orderId} = (await purchase(COINS, 'TestBus', {level: 1})) as {end: string; orderId: number};
  expect(end).toBe('open');
  goOnline();
  // After its first pause laterEnd asks again and hears that the order is still open. For coins
  // queryPayOrder turns that into failed, since they are taken at once or not at all.
  expect(await laterEnd(orderId, new AbortController().signal)).toMatchObject({end: 'failed'});
  expect(deliver).not.toHaveBeenCalled();
});

test('the payment opens also right after another page, where a second tap would be ignored', async () => {
  logIn('沈知微');
  addPages({help: {screen: () => null, access: AccessType.ANON}});
  router.push(named('help'));
  const paying = purchase('AppAlipay', 'TestBus', {level: 1});
  await vi.waitFor(() => leavePayment(service.db, opened, 'paid'));
  expect(await paying).toMatchObject({end: 'paid'});
});

test('a pay page whose code never came ends the payment when it is left', async () => {
  const listening = vi.spyOn(container!, 'addListener');
  const paying = payFor({busType: 'TestBus', payData: {}});
  await vi.waitFor(() => expect(listening).toHaveBeenCalled());
  // Calls the listener by hand, as the navigator would once the page is gone. No end was told
  // before, so payFor resolves as cancelled.
  (listening.mock.calls[0][1] as () => void)();
  expect(await paying).toEqual({end: 'cancelled'});
});

test('a payment for which coins were too few is not asked about at every start', async () => {
  logIn('沈知微');
  expect(await purchase(COINS, 'TestBus', {level: 2})).toMatchObject({end: 'failed', isShort: true});
  // The refusal removes the record that was kept when the order was placed.
  expect(await PayManager.getPayOrders()).toEqual([]);
});

test('orders that arrive after their user has left are not shown to the next one', async () => {
  logIn('沈知微');
  await UserOrderStore.done.refresh();
  expect(UserOrderStore.done.rows.length).toBeGreaterThan(0);
  const release = holdReplies();
  const late = UserOrderStore.done.refresh();
  await vi.waitFor(() => expect(release.held()).toBe(1));
  // This is what a logout calls, here while the refresh still waits for its reply.
  UserOrderStore.clearUserOrderData();
  release();
  await late;
  expect(UserOrderStore.done.rows).toHaveLength(0);
});

test('what a phone’s store was paid is not lost when the app ends before the service has heard of it', async () => {
  const userId = logIn('沈知微');
  const coins = () => coinsOf(service.db, userId);
  const before = coins();
  const {fetch} = globalThis;
  // The store's answer comes from this prompt: in these tests 1 buys, 2 fails, 3 sells only later
  // and null cancels.
  const answer = vi.spyOn(window, 'prompt').mockReturnValue('1');
  let isBought = false;
  reroute(async (address, ...request) => {
    // Checked before the flag is set, so the request to the store itself still passes and
    // everything after it fails: the sale is made, but the service doesn't hear of it.
    if (isBought) throw new TypeError('offline');
    isBought = String(address).endsWith('/pay/store');
    return fetch(isBought ? `http://localhost:${service.port}/pay/store` : address, ...request);
  });
  expect(await purchase('AppIAPPay', 'RechargeBus', {money: 20})).toMatchObject({end: 'open'});
  expect(coins()).toBe(before);
  goOnline();
  expect([await PayManager.checkPayInfos(), await PayManager.checkPayInfos()]).toEqual([true, false]);
  // 20 yuan become 200 in the ledger. The store's sale is finished only once the service has
  // confirmed the payment.
  expect([coins(), await appStore.unfinished()]).toEqual([before + 200, []]);

  answer.mockReturnValue(null);
  expect(await purchase('AppIAPPay', 'RechargeBus', {money: 20})).toMatchObject({end: 'cancelled'});
  answer.mockReturnValue('2');
  expect(await purchase('AppIAPPay', 'RechargeBus', {money: 20})).toMatchObject({end: 'failed'});
});

test('what a store sells only when somebody else has agreed arrives then, once, although the order was given up', async () => {
  const userId = logIn('沈知微');
  const before = coinsOf(service.db, userId);
  vi.spyOn(window, 'prompt').mockReturnValue('3');
  const {fetch} = globalThis;
  reroute((address, ...request) =>
    fetch(String(address).endsWith('/pay/store') ? `http://localhost:${service.port}/pay/store` : address, ...request),
  );
  expect(await purchase('AppIAPPay', 'RechargeBus', {money: 20})).toMatchObject({end: 'cancelled'});
  expect([await PayManager.checkPayInfos(), coinsOf(service.db, userId)]).toEqual([false, before]);
  // A minute later the store has its agreement, and the sale counts although the order had ended
  // as cancelled.
  vi.setSystemTime(Date.now() + 60_000);
  expect([await PayManager.checkPayInfos(), await PayManager.checkPayInfos()]).toEqual([true, false]);
  expect(coinsOf(service.db, userId)).toBe(before + 200);
  vi.useRealTimers();
});

test('what the store has sold to somebody else on this phone stays theirs, and keeps nobody from buying', async () => {
  vi.spyOn(window, 'prompt').mockReturnValue('1');
  const {fetch} = globalThis;
  reroute((address, ...request) =>
    fetch(String(address).endsWith('/pay/store') ? `http://localhost:${service.port}/pay/store` : address, ...request),
  );
  logIn('林小满');
  const wanted = {payType: 'AppIAPPay', busType: 'RechargeBus', money: 20};
  const {orderId, productId} = await ask('payManager', 'createOrder', wanted);
  // Bought past purchase, so nobody reports the receipt and the sale stays unfinished.
  await appStore.buy({orderId, productId: productId!});
  logIn('沈知微');
  expect(await purchase('AppIAPPay', 'RechargeBus', {money: 48})).toMatchObject({end: 'paid'});
  // The buyer's own sale is finished, while the other user's is still there for its owner's next
  // check.
  expect(await appStore.unfinished()).toMatchObject([{orderId}]);
  logIn('林小满');
  expect(await PayManager.checkPayInfos()).toBe(true);
});

test('a store that has sold something before gets that finished first, and then sells again', async () => {
  const userId = logIn('沈知微');
  const before = coinsOf(service.db, userId);
  vi.spyOn(window, 'prompt').mockReturnValue('1');
  const {fetch} = globalThis;
  reroute((address, ...request) =>
    fetch(String(address).endsWith('/pay/store') ? `http://localhost:${service.port}/pay/store` : address, ...request),
  );
  const wanted = {payType: 'AppIAPPay', busType: 'RechargeBus', money: 20};
  const {orderId, productId} = await ask('payManager', 'createOrder', wanted);
  await appStore.buy({orderId, productId: productId!});
  // Before it buys, buyInStore asks about the unfinished sale. That one turns out paid, is
  // finished and announced, and then the new one goes through.
  expect(await purchase('AppIAPPay', 'RechargeBus', {money: 48})).toMatchObject({end: 'paid'});
  expect([told, coinsOf(service.db, userId) - before, await appStore.unfinished()]).toEqual([
    ['购买恢复成功'],
    680,
    [],
  ]);
});
