/*
 * Plays orders through `pay`, `queryOrder` and `checkOrder` against a seeded service and its
 * database, with the paying itself acted out by test helpers. The tests share one started app and
 * one course, whose `deliver` mock counts how often goods are handed over. They follow a payment
 * that leaves the app, a code that is paid from elsewhere, and coins.
 */
import {expect, test, vi} from 'vitest';
import {coinsOf} from '../../../service/ground/ledger/index.ts';
import {provideGoods} from '../../../service/money/orders/index.ts';
import {initWeb} from '../../entrance/web/index.ts';
import {loginManager} from '../../ground/account/index.ts';
import {startApp} from '../../testing/app.ts';
import {goOffline, goOnline} from '../../testing/network.ts';
import {type Ending, leavePayment} from '../../testing/payment.ts';
import {PayManager} from '../payments/index.ts';
import {checkOrder, pay, PayType, queryOrder} from './index.ts';

const {service, logIn, opened} = await startApp({seed: true});
const {db} = service;
vi.spyOn(loginManager, 'manualUpdateUser').mockResolvedValue(undefined as never);
initWeb();
const deliver = vi.fn<() => void>();
provideGoods({CourseBus: {offer: () => ({price: 300, name: '课程'}), deliver}});

const LATE = 60_000;
const course = {busType: 'CourseBus', subject: '课程', body: '课程', money: 30, orderPrice: 30};
const sum = () => db.get<{sum: number}>('SELECT sum(balance) AS sum FROM account')!.sum;

// `handedOver` is counted after the later checks, so a late payment answers 2000 to the buyer and
// still ends with 1 delivery.
test.each<[string, Ending, delay: number, code: string, handedOver: number]>([
  ['that is made', 'paid', 0, '1000', 1],
  ['that is cancelled', 'cancelled', 0, '6001', 0],
  ['that fails', 'failed', 0, '3000', 0],
  ['whose answer comes late', 'paid', LATE, '2000', 1],
  ['that is never heard of', 'open', 0, '2000', 0],
])(
  'a payment %s ends as it should, also when the app is started again meanwhile',
  async (_, end, delay, code, times) => {
    logIn('沈知微');
    deliver.mockClear();
    // Not awaited yet, because it settles only once the payment has been left; `leavePayment` is
    // retried until it stops throwing.
    const paying = pay({...course, payType: PayType.ALI_PAY});
    await vi.waitFor(() => leavePayment(db, opened, end, delay));
    const result = await paying;
    expect(result).toMatchObject({code, order: {chargeType: 0}});
    expect(result.openOrder).toBe(code === '2000' ? result.order!.orderId : undefined);
    // Puts the answer that was delayed by `LATE` into the past, so that the next check can hear
    // it.
    db.run('UPDATE standInPayment SET answersAt = 0');
    await PayManager.checkPayInfos();
    // A second check must not hand the goods over again.
    await PayManager.checkPayInfos();
    expect([deliver.mock.calls.length, sum()]).toEqual([times, 0]);
    // A payment nobody has heard of stays on record, to be asked about later.
    expect(await PayManager.getPayOrders()).toHaveLength(end === 'open' ? 1 : 0);
  },
  20_000,
);

test('a code is paid for by somebody else, and the order is found when it is asked about', async () => {
  const userId = logIn('林小满');
  const before = coinsOf(db, userId);
  const recharge = {busType: 'RechargeBus', money: 20, payType: PayType.QR_CODE_WE_CHAT_PAY};
  const {order, ...made} = await pay(recharge);
  expect(made).toEqual({code: '1000', message: '二维码生成成功'});
  expect(opened).toEqual([]);
  // 2000 doesn't end the order, so it stays on record for `checkOrder` below.
  expect(await queryOrder(order!.orderId)).toMatchObject({code: '2000'});

  const payer = new URLSearchParams({answer: 'pay'});
  await fetch(order!.qrCodeUrl!, {method: 'POST', body: payer});
  goOffline();
  expect(await checkOrder()).toMatchObject({code: '1003'});
  goOnline();
  // The entries are awaited in turn: the first check settles the order, the second finds none
  // left.
  expect([await checkOrder(), await checkOrder()]).toMatchObject([{code: '1000'}, {code: '1001'}]);
  expect(coinsOf(db, userId)).toBe(before + 200);
});

test('coins pay at once where there are enough, whatever the caller calls its way to pay', async () => {
  expect(await pay({...course, payType: PayType.INTERNAL_PAY})).toEqual({code: '100', message: '请登录后再试'});
  logIn('周慎之');
  const paid = await pay({...course, payType: 'ReadyMoneyPay', deputyPayType: PayType.INTERNAL_PAY});
  expect(paid).toMatchObject({code: '1000', order: {chargeType: 4}});
  expect(await pay({...course, payType: 'ReadyMoneyPay'})).toMatchObject({
    code: '102',
    message: '暂不支持这种支付方式',
  });
  logIn();
  // The order was placed and only paying it failed, hence 3000 and not the 102 of an order that
  // was refused.
  expect(await pay({...course, payType: PayType.INTERNAL_PAY})).toMatchObject({code: '3000', message: '易币余额不足'});
});
