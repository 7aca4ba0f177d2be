import {expect, test, vi} from 'vitest';
import {noteAttempt} from '../../ground/account/attempts.ts';
import {deleteAccount, seedUser} from '../../ground/account/index.ts';
import {coinsOf} from '../../ground/ledger/index.ts';
import {refuse} from '../../ground/action.ts';
import {provideGoods, providePayments, standIn} from './index.ts';
import {testService} from '../../testing/service.ts';

const {service, db, host, as, desk} = await testService();
const {jobs} = service;
const handedOver: number[] = [];
let priceToday = 300;
provideGoods({
  TestBus: {
    offer: () => ({price: priceToday, name: '一次咨询', type1id: 15}),
    deliver: ({id}) => {
      handedOver.push(id);
      return {data: {id}};
    },
  },
});

/** The answer that it was for was deleted while it was being paid. */
provideGoods({GoneBus: {offer: () => ({price: 300, name: '鲜花'}), deliver: () => refuse('没有找到这个回答')}});

function newBuyer() {
  const userId = seedUser(db, {nickName: '买家', point4: 500, createdAt: Date.now()});
  const ask = (action: string, params: object) => as(userId, `payManager/${action}`, params);
  const pay = (payUrl: string, answer: string) =>
    fetch(host + payUrl, {method: 'POST', body: new URLSearchParams({answer})});
  /** What the phone's store gives for a payment. */
  const buy = async (orderId: number, productId: string) => {
    const body = new URLSearchParams({orderId: String(orderId), productId});
    return ((await (await fetch(`${host}/pay/store`, {method: 'POST', body})).json()) as {receipt: string}).receipt;
  };
  return {userId, ask, pay, buy};
}

test('only the word of the payment service makes an order paid, and however often it is asked the thing comes once', async () => {
  const {ask, pay} = newBuyer();
  const {orderId, payUrl} = await ask('createOrder', {busType: 'TestBus', payType: 'AppAlipay', money: 0.01});
  expect(await ask('queryOrder', {orderId, payState: 1000})).toMatchObject({payState: 2000});
  await pay(payUrl, 'pay');
  const answers = await Promise.all([1, 2, 3].map(() => ask('queryOrder', {orderId, payState: 2000})));
  expect(answers.map(({payState, rewardData}) => [payState, rewardData.data.id])).toEqual(
    Array(3).fill([1000, orderId]),
  );
  expect(handedOver.filter(id => id === orderId)).toHaveLength(1);
});

test('a payment reaches a buyer who has closed the app at once, and a little later if its notice was lost', async () => {
  const {userId, ask, pay} = newBuyer();
  const order = () => ask('createOrder', {busType: 'RechargeBus', payType: 'AppWxpay', money: 30});
  await pay((await order()).payUrl, 'pay');
  await jobs.run();
  expect(coinsOf(db, userId)).toBe(800);
  const {orderId} = await order();
  db.run("UPDATE standInPayment SET state = 'paid' WHERE orderId = ?", orderId);
  await jobs.run();
  expect(coinsOf(db, userId)).toBe(800);
  await jobs.run(Date.now() + 120_000);
  expect(coinsOf(db, userId)).toBe(1100);
});

test('whoever has many unpaid orders settles some before the next one', async () => {
  const {ask} = newBuyer();
  const order = () => ask('createOrder', {busType: 'TestBus', payType: 'AppAlipay'});
  const orders = [];
  for (let made = 0; made < 31; made++) orders.push(await order());
  expect(orders.map(({isSucc}) => isSucc)).toEqual([...Array(30).fill(1), -1]);
  await ask('queryOrder', {orderId: orders[0].orderId, payState: 6001});
  expect((await order()).isSucc).toBe(1);
});

test('coins are taken once, when the buyer says so, and never more than there are', async () => {
  const {userId, ask} = newBuyer();
  const buy = async () => (await ask('createOrder', {busType: 'TestBus', payType: 'AppYBPay'})).orderId;
  const orderId = await buy();
  expect(await ask('queryOrder', {orderId, payState: 2000})).toMatchObject({payState: 2000});
  await Promise.all([1, 2].map(() => ask('queryOrder', {orderId, payState: 1000})));
  expect(coinsOf(db, userId)).toBe(200);
  expect(await ask('queryOrder', {orderId: await buy(), payState: 1000})).toMatchObject({isSucc: -1, code: 4001});
  expect(coinsOf(db, userId)).toBe(200);
});

test('an order that is paid in another way can’t be paid in the first one as well', async () => {
  const {ask, pay} = newBuyer();
  const {orderId, payUrl} = await ask('createOrder', {busType: 'TestBus', payType: 'AppAlipay'});
  const again = await ask('createOrder', {orderId, busType: 'TestBus', payType: 'AppWxpay'});
  await pay(payUrl, 'pay');
  expect(await ask('queryOrder', {orderId, payState: 2000})).toMatchObject({payState: 2000});
  await pay(again.payUrl, 'cancel');
  expect(await ask('queryOrder', {orderId, payState: 6001})).toMatchObject({payState: 6001, error_code: -1});
});

test('nobody pays or sees a stranger’s order, nor takes a stranger’s coupon', async () => {
  const [one, other] = [newBuyer(), newBuyer()];
  const {orderId} = await one.ask('createOrder', {busType: 'TestBus', payType: 'AppAlipay'});
  expect(await other.ask('queryOrder', {orderId, payState: 1000})).toMatchObject({isSucc: -1});
  const couponId = db.insert('coupon', {name: '减 3 元', type: 1, discountType: 1, amount: 3, currencyType: 1});
  const userCouponId = db.insert('userCoupon', {userId: one.userId, couponId, availableTime: 0});
  const order = {busType: 'TestBus', payType: 'AppAlipay', userCouponId};
  expect(await other.ask('createOrder', order)).toMatchObject({isSucc: -1, succText: '这张优惠券不能用于本次支付'});
  expect(await one.ask('createOrder', order)).toMatchObject({money: '27.00'});
  expect(await one.ask('createOrder', order)).toMatchObject({isSucc: -1});
});

test('an order that is paid after all uses its coupon up, and one whose coupon went elsewhere can’t be paid', async () => {
  const {userId, ask, pay} = newBuyer();
  const couponId = db.insert('coupon', {name: '减 5 元', type: 1, discountType: 1, amount: 5, currencyType: 1});
  const userCouponId = db.insert('userCoupon', {userId, couponId, availableTime: 0});
  const order = {busType: 'TestBus', payType: 'AppAlipay'};
  const cancelled = async () => {
    const {orderId, payUrl} = await ask('createOrder', {...order, userCouponId});
    await pay(payUrl, 'cancel');
    await ask('queryOrder', {orderId, payState: 2000});
    return orderId;
  };
  const [first, second] = [await cancelled(), await cancelled()];
  const {payUrl, money} = await ask('createOrder', {...order, orderId: first});
  await pay(payUrl, 'pay');
  expect([money, await ask('queryOrder', {orderId: first, payState: 2000})]).toMatchObject(['25.00', {payState: 1000}]);
  expect(await ask('createOrder', {...order, orderId: second})).toMatchObject({isSucc: -1});
  expect(await ask('createOrder', {...order, userCouponId})).toMatchObject({isSucc: -1});
});

test('money that was taken for something that is gone meanwhile comes back as coins, once', async () => {
  const {userId, ask, pay} = newBuyer();
  const {orderId, payUrl} = await ask('createOrder', {busType: 'GoneBus', payType: 'AppAlipay'});
  await pay(payUrl, 'pay');
  for (const _ of [1, 2]) expect(await ask('queryOrder', {orderId, payState: 2000})).toMatchObject({payState: 3000});
  expect(coinsOf(db, userId)).toBe(800);
  expect(await ask('createOrder', {busType: 'GoneBus', payType: 'AppWxpay', orderId})).toMatchObject({isSucc: -1});
});

test('an order can’t be paid later at a price that holds no more, in whatever way', async () => {
  const {ask} = newBuyer();
  const order = {busType: 'TestBus', payType: 'AppAlipay'};
  const {orderId} = await ask('createOrder', order);
  priceToday = 400;
  for (const payType of ['AppAlipay', 'AppYBPay', 'AppIAPPay'])
    expect(await ask('createOrder', {...order, payType, orderId})).toMatchObject({
      isSucc: -1,
      succText: '价格已经变动，请重新下单',
    });
  priceToday = 300;
  expect(await ask('createOrder', {...order, orderId})).toMatchObject({orderId, money: '30.00'});
});

test('coins are not taken for an order that its buyer gave up, nor because somebody looks at it', async () => {
  const {userId, ask} = newBuyer();
  const {orderId} = await ask('createOrder', {busType: 'TestBus', payType: 'AppAlipay'});
  await ask('createOrder', {orderId, payType: 'AppYBPay'});
  await jobs.run(Date.now() + 120_000);
  expect(await ask('queryOrder', {orderId, payState: 6001})).toMatchObject({payState: 6001});
  expect(coinsOf(db, userId)).toBe(500);
});

test('a receipt of a phone’s store counts once, for its own user and order only, and also after the order was given up', async () => {
  const [one, other] = [newBuyer(), newBuyer()];
  const order = {busType: 'RechargeBus', payType: 'AppIAPPay', money: 48};
  const {orderId, productId} = await one.ask('createOrder', order);
  const receipt = await one.buy(orderId, productId);
  await one.ask('queryOrder', {orderId, payState: 6001});
  const others = await other.ask('createOrder', order);
  for (const claimed of [others.orderId, orderId])
    expect(await other.ask('queryOrder', {orderId: claimed, payState: 1000, receipt})).toMatchObject({isSucc: -1});
  const second = await one.ask('createOrder', order);
  expect(await one.ask('queryOrder', {orderId: second.orderId, payState: 2000, receipt})).toMatchObject({isSucc: -1});
  const answers = await Promise.all([1, 2, 3].map(() => one.ask('queryOrder', {orderId, payState: 2000, receipt})));
  expect(answers).toMatchObject(Array(3).fill({payState: 1000}));
  expect([coinsOf(db, one.userId), coinsOf(db, other.userId)]).toEqual([980, 500]);
});

test('phones’ stores sell coins at prices of their own, and nothing else brings more for them', async () => {
  const {userId, ask, buy} = newBuyer();
  const recharge = (money: number, more = {}) =>
    ask('createOrder', {busType: 'RechargeBus', payType: 'AppIAPPay', money, ...more});
  expect(await recharge(37)).toMatchObject({isSucc: -1});
  const {orderId, productId} = await recharge(20);
  expect(productId).toBe('coins.3000');
  expect(await recharge(20, {orderId, payType: 'AppAlipay'})).toMatchObject({isSucc: -1});
  const receipt = await buy(orderId, productId);
  expect(await ask('queryOrder', {orderId, payState: 2000, receipt})).toMatchObject({payState: 1000});
  expect(coinsOf(db, userId)).toBe(700);
});

test('what a store was paid for something else, or for an order that was paid already, is the buyer’s in coins, once', async () => {
  const {userId, ask, buy} = newBuyer();
  const order = {busType: 'TestBus', payType: 'AppIAPPay'};
  const {orderId, productId} = await ask('createOrder', order);
  await ask('createOrder', {...order, orderId});
  const cheap = await buy(orderId, 'coins.100');
  for (const _ of [1, 2])
    expect(await ask('queryOrder', {orderId, payState: 2000, receipt: cheap})).toMatchObject({payState: 3000});
  expect([coinsOf(db, userId), handedOver.includes(orderId)]).toEqual([510, false]);

  // A product brings the coins that the store sells for its price, whatever the order said.
  const recharge = await ask('createOrder', {busType: 'RechargeBus', payType: 'AppIAPPay', money: 20});
  const dear = await buy(recharge.orderId, 'coins.99800');
  await ask('queryOrder', {orderId: recharge.orderId, payState: 2000, receipt: dear});
  expect(coinsOf(db, userId)).toBe(510 + 7680);

  await ask('createOrder', {...order, orderId, payType: 'AppYBPay'});
  await ask('queryOrder', {orderId, payState: 1000});
  const late = await buy(orderId, productId);
  for (const _ of [1, 2])
    expect(await ask('queryOrder', {orderId, payState: 2000, receipt: late})).toMatchObject({payState: 1000});
  expect([coinsOf(db, userId), handedOver.filter(id => id === orderId)]).toEqual([510 + 7680 - 300 + 200, [orderId]]);
});

test('a coupon for yuan lowers neither a price in coins nor one of a phone’s store', async () => {
  const {userId, ask} = newBuyer();
  const couponId = db.insert('coupon', {name: '减 2 元', type: 1, discountType: 1, amount: 2, currencyType: 1});
  const userCouponId = db.insert('userCoupon', {userId, couponId, availableTime: 0});
  const {orderId, money} = await ask('createOrder', {busType: 'TestBus', payType: 'AppAlipay', userCouponId});
  expect(money).toBe('28.00');
  for (const payType of ['AppYBPay', 'AppIAPPay'])
    expect(await ask('createOrder', {payType, orderId})).toMatchObject({isSucc: -1});
});

test('where to send an order is forgotten with a buyer who leaves before paying', async () => {
  const {userId, ask} = newBuyer();
  const {orderId} = await ask('createOrder', {busType: 'TestBus', payType: 'AppAlipay', addressId: 7});
  const {id} = db.get<{id: number}>('SELECT max(id) AS id FROM session WHERE userId = ?', userId)!;
  noteAttempt(db, 'ownerProved', String(id));
  expect(await as(userId, 'user/destroyAccount')).toEqual({isSucc: 1});
  db.update('payOrder', orderId, {createdAt: Date.now() - 25 * 3_600_000});
  await jobs.run(Date.now() + 120_000);
  expect(db.get('SELECT state, wanted FROM payOrder WHERE id = ?', orderId)).toEqual({
    state: 'cancelled',
    wanted: '{}',
  });
});

test('a payment that comes after its buyer has left buys nothing, and can be paid out', async () => {
  const {userId, ask, pay} = newBuyer();
  const {orderId, payUrl} = await ask('createOrder', {busType: 'TestBus', payType: 'AppAlipay'});
  deleteAccount(service, userId);
  const left = coinsOf(db, userId);
  await pay(payUrl, 'pay');
  await jobs.run();
  expect([coinsOf(db, userId) - left, handedOver.includes(orderId)]).toEqual([300, false]);
  desk(`people-${userId} payout 30 退回支付宝`);
  expect(coinsOf(db, userId)).toBe(left);
});

test('two phones that set out to pay one order at the same moment can’t both pay it', async () => {
  const {ask} = newBuyer();
  const wanted = {busType: 'TestBus', payType: 'AppAlipay'};
  const {orderId} = await ask('createOrder', wanted);
  const alipay = standIn(db, 'AppAlipay');
  const both = Promise.withResolvers<void>();
  let closed = 0;
  const close: typeof alipay.close = async id => {
    if (++closed === 2) both.resolve();
    await both.promise;
    await alipay.close(id);
  };
  providePayments({AppAlipay: {...alipay, close}});
  await Promise.all([1, 2].map(() => ask('createOrder', {...wanted, orderId})));
  expect(db.all("SELECT 1 FROM standInPayment WHERE orderId = ? AND state = 'open'", orderId)).toHaveLength(1);
});

test('of two phones that pay one order in two ways only one can still pay', async () => {
  const {ask} = newBuyer();
  const wanted = {busType: 'TestBus', payType: 'AppAlipay'};
  const {orderId} = await ask('createOrder', wanted);
  const answered = Promise.withResolvers<void>();
  const [AppAlipay, wxpay] = ['AppAlipay', 'AppWxpay'].map(channel => standIn(db, channel));
  const start: typeof wxpay.start = payment => answered.promise.then(() => wxpay.start(payment));
  providePayments({AppAlipay, AppWxpay: {...wxpay, start}});
  const slow = ask('createOrder', {...wanted, orderId, payType: 'AppWxpay'});
  const payType = () => db.get<{payType: string}>('SELECT payType FROM payOrder WHERE id = ?', orderId)!.payType;
  await vi.waitFor(() => expect(payType()).toBe('AppWxpay'));
  await ask('createOrder', {...wanted, orderId});
  answered.resolve();
  expect(await slow).toMatchObject({isSucc: -1});
  const open = "SELECT channel FROM standInPayment WHERE orderId = ? AND state = 'open'";
  expect(db.all(open, orderId)).toEqual([{channel: 'AppAlipay'}]);
});

test('a phone that gives an order up leaves alone what another phone has begun to pay', async () => {
  const {ask, pay} = newBuyer();
  const wanted = {busType: 'TestBus', payType: 'AppAlipay'};
  const {orderId} = await ask('createOrder', wanted);
  const closed = Promise.withResolvers<void>();
  const [alipay, AppWxpay] = ['AppAlipay', 'AppWxpay'].map(channel => standIn(db, channel));
  const close = vi.fn(alipay.close).mockImplementationOnce(id => closed.promise.then(() => alipay.close(id)));
  providePayments({AppAlipay: {...alipay, close}, AppWxpay});
  const givenUp = ask('queryOrder', {orderId, payState: 6001});
  await vi.waitFor(() => expect(close).toHaveBeenCalled());
  const {payUrl} = await ask('createOrder', {...wanted, orderId, payType: 'AppWxpay'});
  closed.resolve();
  expect(await givenUp).toMatchObject({payState: 2000});
  await pay(payUrl, 'pay');
  expect(await ask('queryOrder', {orderId, payState: 1000})).toMatchObject({payState: 1000});
});

test('nobody can pay an order any more that an early answer has ended', async () => {
  const {ask} = newBuyer();
  const wanted = {busType: 'TestBus', payType: 'AppAlipay'};
  const {orderId} = await ask('createOrder', wanted);
  const alipay = standIn(db, 'AppAlipay');
  const slow = Promise.withResolvers<'cancelled'>();
  const askIt = vi.fn(alipay.ask).mockImplementationOnce(() => slow.promise);
  providePayments({AppAlipay: {...alipay, ask: askIt}});
  const asked = ask('queryOrder', {orderId, payState: 2000});
  await vi.waitFor(() => expect(askIt).toHaveBeenCalled());
  await ask('createOrder', {...wanted, orderId});
  slow.resolve('cancelled');
  expect(await asked).toMatchObject({payState: 6001});
  expect(db.all("SELECT 1 FROM standInPayment WHERE orderId = ? AND state = 'open'", orderId)).toEqual([]);
});
