/*
 * Checks what `ReleaseStore` makes of a payment whose end the app never heard. The tests run
 * against a started service and its database. `question` prepares a chart with a level chosen,
 * `payPage` stands in for the opened page, and `begin` starts a payment, loses sight of it and
 * returns the means to settle it later.
 */
import {expect, test, vi} from 'vitest';
import {book, coinsOf, purseOf} from '../../../service/ground/ledger/index.ts';
import {startApp} from '../../testing/app.ts';
import {goOffline, goOnline} from '../../testing/network.ts';
import {initWeb} from '../../entrance/web/index.ts';
import {ask} from '../../ground/network/ask.ts';
import {COINS, initPayments, purchase} from '../../money/payments/index.ts';
import {initPublish} from './index.ts';
import {ReleaseStore} from './ReleaseStore.ts';

const {service, logIn, opened} = await startApp({seed: true});
const {db} = service;
initPayments();
initWeb();
initPublish();

const ALIPAY = 'AppAlipay';

/**
 * Both tests log in the same user and book a gift for each chart, so a balance is to be compared
 * with an earlier one and not with a fixed number.
 */
async function question() {
  const userId = logIn('林小满');
  const casting = {qigua: 2, qiguaData: '1,0,3,0,1,0', inputTime: '2026-01-05 10:00', type1: 6, type2: 602};
  const {pid} = await ask('lyPaipan', 'savePaipan', {...casting, desc: '能过线吗？', castId: String(Math.random())});
  book(db, {key: `gift ${pid}`, from: 'house', to: purseOf(userId), amount: 5000, kind: {}});
  const store = new ReleaseStore(pid);
  await store.load();
  store.choose(2);
  return {store, coins: () => coinsOf(db, userId)};
}

/** The page on which somebody pays, once it has opened. */
const payPage = (times = 1) =>
  vi.waitFor(() => {
    // Counts the pay pages opened so far and returns the newest. Waiting for 2 therefore can't
    // hand out the first page again.
    const pages = opened.filter(([name]) => name === 'payPage');
    expect(pages).toHaveLength(times);
    return pages.at(-1)![1];
  });

/** The phone loses the network while they pay: nobody knows how it has ended. */
async function begin(payData: object) {
  const paying = purchase(ALIPAY, 'ReleasePaipanBus', payData as never);
  await vi.waitFor(() => expect(opened.at(-1)![0]).toBe('webViewPage'));
  const {url, goBack} = opened.at(-1)![1];
  // The network has to go before the page is left; otherwise the app could still ask how the
  // payment stands, and it might not end as `open`.
  goOffline();
  goBack();
  expect(await paying).toMatchObject({end: 'open'});
  goOnline();
  // Writes straight to the database, past the app, so that each test picks the moment at which the
  // money arrives. The last part of the address is the payment's token.
  return (state: string) => db.run('UPDATE standInPayment SET state = ? WHERE token = ?', state, url.split('/').at(-1));
}

test('a payment that arrives after its page was left counts, and is not asked for again', async () => {
  const {store, coins} = await question();
  const before = coins();
  const first = store.pay();
  const {payData, onEnd} = await payPage();
  const settle = await begin(payData);
  onEnd({end: 'open'});
  expect(await first).toBeUndefined();

  settle('paid');
  expect(await store.pay()).toBe('releaseModeChoicePage');
  // The second `pay` found the earlier payment: the question runs, no coins were spent and no
  // second pay page was opened.
  expect([store.isRunning, coins(), opened.filter(([name]) => name === 'payPage').length]).toEqual([true, before, 1]);
});

test('who pays anew can’t also pay what they began before', async () => {
  const {store} = await question();
  const first = store.pay();
  const {payData, onEnd} = await payPage();
  const settle = await begin(payData);
  onEnd({end: 'open'});
  await first;

  const second = store.pay();
  const again = await payPage(2);
  // The second page opens only after `pay` has given up the earlier order, so this money comes too
  // late for it.
  settle('paid');
  again.onEnd(await purchase(COINS, 'ReleasePaipanBus', again.payData));
  expect(await second).toBe('releaseModeChoicePage');
  // Newest first: the order paid in coins, then the one given up.
  const orders = db.all('SELECT payType, state FROM payOrder ORDER BY id DESC LIMIT 2');
  expect(orders).toEqual([
    {payType: COINS, state: 'paid'},
    {payType: ALIPAY, state: 'cancelled'},
  ]);
});
