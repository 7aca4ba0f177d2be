/*
 * Plays a buyer on the pay page, against a seeded service whose database the tests read and change
 * directly. Each test logs a user in, opens the page, presses what it shows and then decides
 * through the database how the payment ends. The app, the service and the list of delivered orders
 * are shared by all tests, so counts are compared with earlier ones or rely on the order of the
 * tests.
 */
import {expect, test, vi} from 'vitest';
import {provideGoods} from '../../../service/money/orders/index.ts';
import {coinsOf} from '../../../service/ground/ledger/index.ts';
import {initWeb} from '../../entrance/web/index.ts';
import {purse} from '../../ground/account/index.ts';
import {coinFigure} from '../../ground/kit/money.ts';
import {startApp} from '../../testing/app.ts';
import {type Ending, leavePayment} from '../../testing/payment.ts';
import {holdReplies} from '../../testing/network.ts';
import {openPage, pass, press, see, shown} from '../../testing/screen.tsx';
import {initPayments, type PayPageData} from './index.ts';

const {service, logIn, opened} = await startApp({seed: true});
initPayments();
initWeb();
const handedOver: number[] = [];
provideGoods({
  ReleasePaipanBus: {
    // The ledger's 300 are what the page shows as ¥30 or as 30 易币.
    offer: () => ({price: 300, name: '悬赏', type1id: 15}),
    deliver: ({id}) => void handedOver.push(id),
  },
});

/** What the app knows of a user's purse comes with the login. */
function enter(name: '林小满' | '沈知微') {
  const userId = logIn(name);
  // A fixed figure from the moment of the login: it doesn't follow what is spent afterwards.
  vi.spyOn(purse, 'coins', 'get').mockReturnValue(coinsOf(service.db, userId));
  return userId;
}
const order = (more: Partial<PayPageData> = {}): PayPageData => ({
  payData: {orderName: '请 1 位大师解读', orderPrice: 30, money: 30, type1id: 15},
  busType: 'ReleasePaipanBus',
  onEnd: vi.fn(),
  ...more,
});

/** Lets time go on until this holds. */
const until = (check: () => unknown) =>
  vi.waitFor(async () => {
    // The check runs again until it stops throwing, so a press inside it is repeated until its
    // button is there.
    await pass(20);
    await check();
  });

const answer = (end: Ending) => until(() => leavePayment(service.db, opened, end));

test('the best coupon is taken off, and what is paid arrives once', async () => {
  enter('林小满');
  const data = order({onSuccess: vi.fn()});
  await openPage('payPage', data);
  await see('−¥8');
  await press('支付 ¥22');
  await answer('paid');
  await until(() => expect(data.onSuccess).toHaveBeenCalledOnce());
  // Holds because this test comes first: later deliveries go into the same list.
  expect(handedOver).toHaveLength(1);
});

test('a payment that was cancelled can be made in another way, for the same order', async () => {
  const userId = enter('沈知微');
  const before = coinsOf(service.db, userId);
  const count = () => service.db.get<{count: number}>('SELECT count(*) AS count FROM payOrder')!.count;
  const orders = count();
  await openPage('payPage', order());
  await press('支付 ¥30');
  await answer('cancelled');
  await see('应付');
  await press(`易币余额 ${coinFigure(before)}`);
  await until(() => press('支付 30 易币'));
  // One step back leaves the payment's web page, the other the pay page itself.
  await until(() => expect(opened.filter(([name]) => name === 'back')).toHaveLength(2));
  // Both attempts together add a single order, and only the second one takes coins.
  expect([coinsOf(service.db, userId), count()]).toEqual([before - 300, orders + 1]);
});

test('a payment that is confirmed late goes on by itself, and nobody makes a second one unasked', async () => {
  enter('沈知微');
  const data = order({onSuccess: vi.fn()});
  await openPage('payPage', data);
  await press('支付 ¥30');
  await until(() => leavePayment(service.db, opened, 'paid', 600_000));
  await until(() => see('支付结果确认中'));
  await press('支付 ¥30');
  await until(() => press('再等等'));
  // Opens the question once more and leaves it unanswered, so that the late confirmation has
  // something to take away.
  await until(async () => {
    await press('支付 ¥30');
    expect(shown()).toContain('再等等');
  });
  expect(opened.filter(([name]) => name === 'webViewPage')).toHaveLength(1);
  // The question goes when there is nothing left to decide.
  service.db.run('UPDATE standInPayment SET answersAt = 0');
  await until(() => expect(data.onSuccess).toHaveBeenCalledOnce());
  await until(() => expect(shown()).not.toContain('再等等'));
  expect(opened.filter(([name]) => name === 'back')).toHaveLength(2);
});

test('a buyer who leaves while the answer is on its way hears of it all the same, once', async () => {
  enter('沈知微');
  await openPage('payPage', order());
  await press('支付 ¥30');
  await until(() => leavePayment(service.db, opened, 'paid', 600_000));
  await until(() => see('支付结果确认中'));
  service.db.run('UPDATE standInPayment SET answersAt = 0');
  const release = holdReplies();
  // Makes sure that a question is under way before its page is left; otherwise the test would miss
  // the moment it is about.
  await until(() => expect(release.held()).toBeGreaterThan(0));
  await openPage('payPage', {} as PayPageData);
  release();
  await until(() => see('支付成功'));
  await press('关闭');
  // Time for a second notice to show up. The end has removed the payment's record, without which
  // follow tells nothing.
  await pass(5000);
  expect(shown()).not.toContain('支付成功');
});

test('on a computer a phone pays, and a code that was put away takes no money any more', async () => {
  vi.stubGlobal('matchMedia', () => ({matches: true, addEventListener() {}, removeEventListener() {}}));
  enter('沈知微');
  const data = order({onSuccess: vi.fn()});
  const state = () => service.db.get<{state: string}>('SELECT state FROM standInPayment ORDER BY orderId DESC')!.state;
  await openPage('payPage', data);
  await press('支付 ¥30');
  await see('扫码支付');
  await press('关闭');
  await until(() => expect(state()).toBe('cancelled'));

  await press('支付 ¥30');
  await see('扫码支付');
  // Touches the open payment alone, so the one cancelled before stays cancelled.
  service.db.run(`UPDATE standInPayment SET state = 'paid' WHERE state = 'open'`);
  await until(() => expect(data.onSuccess).toHaveBeenCalledOnce());
  // Only the pay page is left: the code was shown in a sheet, and no web page was opened.
  expect(opened).toEqual([['back']]);
  vi.unstubAllGlobals();
});
