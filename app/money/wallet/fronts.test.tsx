/*
 * Runs each way of paying against each way a payment can end, while the app is cut off from the
 * network. A case logs in a new user, opens a front, goes offline as the payment is left, then
 * starts the app again and compares the ledger, the messages told and the orders still kept. The
 * fronts all buy 50 coins, which the ledger counts as 500 tenths, so one table of endings serves
 * them all.
 */
import {View} from 'react-native';
import {expect, test, vi} from 'vitest';
import {coinsOf} from '../../../service/ground/ledger/index.ts';
import {initWeb} from '../../entrance/web/index.ts';
import {enoughCoins, loginManager} from '../../ground/account/index.ts';
import {startApp} from '../../testing/app.ts';
import {goOffline, goOnline} from '../../testing/network.ts';
import {pageOnTop} from '../../testing/pages.ts';
import {type Ending, leavePayment} from '../../testing/payment.ts';
import {draw, openPage, pass, press} from '../../testing/screen.tsx';
import {buyHere, initPayments, PayManager} from '../payments/index.ts';
import {initWallet} from './index.ts';

const {service, logIn, told, opened} = await startApp();
const {db} = service;
initPayments();
initWallet();
initWeb();
vi.spyOn(loginManager, 'manualUpdateUser').mockResolvedValue(undefined as never);

/**
 * Lets 20 ms pass before each try; a check that throws is tried again, so steps can wait for a
 * button that isn't drawn yet.
 */
const until = <Result,>(check: () => Result) => vi.waitFor(() => pass(20).then(check));

/** Everywhere in the app where money is paid: each begins to buy 50 coins. */
const fronts: Record<string, () => Promise<unknown>> = {
  async 'the pay page'() {
    const payData = {orderName: '充值', orderPrice: 50, money: 50};
    await openPage('payPage', {busType: 'RechargeBus', payData});
    await until(() => press('支付 ¥50'));
  },
  async 'the page that sells coins'() {
    await openPage('recharge');
    await until(() => press('50 易币¥50'));
    await until(() => press('支付 ¥50'));
  },
  async 'the sheet that sells missing coins'() {
    await draw(<View />);
    // A new user has nothing, so 500 tenths are missing and the sheet offers ¥50. The promise is
    // dropped, since the app is to end before it settles.
    void enoughCoins(500);
    await until(() => press('支付 ¥50'));
  },
  async 'the sheet for courses and live rooms'() {
    await draw(<View />);
    const payData = {orderName: '充值', orderPrice: 50, money: 50};
    const words = {title: '充值', cover: null, about: [], note: '', later: ''};
    buyHere({busType: 'RechargeBus', payData, ...words, left: new AbortController().signal, onBought() {}});
    await until(() => press('支付 ¥50'));
  },
};

/**
 * `delay` holds back the service's answer in milliseconds; `arrives` is the final balance in
 * tenths.
 */
const endings: [what: string, end: Ending, delay: number, arrives: number][] = [
  ['is made', 'paid', 0, 500],
  ['is cancelled', 'cancelled', 0, 0],
  ['fails', 'failed', 0, 0],
  ['is answered late', 'paid', 600_000, 500],
  ['is never answered', 'open', 0, 0],
];

/** What the app does when it is started again. Answers whether there was news of a payment. */
async function start() {
  pageOnTop('Home');
  const checked = vi.fn<(isNews: boolean) => void>();
  // The callback runs only if the check succeeds, so a rejected check makes the wait below fail.
  void PayManager.checkPayInfos().then(checked);
  await until(() => expect(checked).toHaveBeenCalled());
  return checked.mock.lastCall![0];
}

// Four fronts times five endings make 20 cases.
test.each(Object.keys(fronts).flatMap(front => endings.map(ending => [front, ...ending] as const)))(
  '%s: a payment that %s while the app ends counts as often as it was made',
  async (front, _, end, delay, arrives) => {
    const userId = logIn();
    await fronts[front]();
    // From here on the app hears nothing, as if the phone had ended it.
    await until(() => {
      // Stands first, so that a retry happens before the network is cut or the payment is left.
      expect(opened.at(-1)?.[0]).toBe('webViewPage');
      goOffline();
      leavePayment(db, opened, end, delay);
    });
    await pass(10_000);
    expect(coinsOf(db, userId)).toBe(0);

    goOnline();
    // Messages from before the restart don't count.
    told.length = 0;
    const isEarly = await start();
    // A payment made without delay brings [true, 500] at once, a cancelled one [false, 0]. With a
    // delay the first start finds no news yet.
    expect([isEarly, coinsOf(db, userId)]).toEqual(delay ? [false, 0] : [arrives > 0, arrives]);
    // Makes a delayed answer due now, without waiting out the ten minutes.
    db.run('UPDATE standInPayment SET answersAt = 0');
    await start();
    // The second start must not credit the same payment again.
    await start();
    expect(coinsOf(db, userId)).toBe(arrives);
    expect(told).toHaveLength(arrives ? 1 : 0);
    // Only a payment without an answer stays on the list to be asked about again.
    expect(await PayManager.getPayOrders()).toHaveLength(end === 'open' ? 1 : 0);
    // Bookings move coins between accounts, so all balances together stay zero.
    expect(db.get('SELECT sum(balance) AS sum FROM account')).toEqual({sum: 0});
  },
);
