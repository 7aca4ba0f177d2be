/*
 * Pays through the app's checkout and compares what the pages say with what the ledger holds.
 * Payments that are to come late are left open on the phone and then released by a change in the
 * database, so the journeys decide when the money arrives. The service is shared, so each balance
 * is compared with the one at the start of its journey.
 */
import {expect, test} from 'vitest';
import {coinsOf} from '../service/ground/ledger/index.ts';
import {memberId} from '../service/ground/account/index.ts';
import {startApp} from './phone.ts';

const app = await startApp();
const {db} = app.service;
/**
 * The ledger counts tenths of what the pages show: 20 易币 are 200 here.
 */
const balance = () => coinsOf(db, memberId(db, '林小满'));

test('coins that are paid for while the app is closed are there when it is opened again, once', async () => {
  const phone = await app.phoneOf('林小满');
  const before = balance();
  // `end` is the button in the payment's frame, which settles it now or later. `isUnclear` is for
  // a purchase while an earlier one is unsettled: the app then asks once more before it goes on.
  const recharge = async (end: string, isUnclear = false) => {
    await phone.go('walletPage');
    await phone.tap('充值');
    await phone.tap('20 易币');
    await phone.tap('支付 ¥20');
    if (isUnclear) await phone.tap('仍要支付');
    await phone.frameLocator('iframe').getByText(end).click();
  };
  await recharge('支付 ¥20.00');
  await phone.getByText('20 易币已到账').waitFor();

  // A buyer who leaves the payment by the phone's own way back can pay again.
  await phone.tap('支付 ¥20');
  await phone.locator('iframe').waitFor();
  await phone.goBack();
  await phone.getByText('支付结果确认中，到账后余额会更新').waitFor();

  await recharge('模拟稍后到账', true);
  await phone.locator('iframe').waitFor({state: 'detached'});
  await phone.goto('about:blank');
  // Only the first purchase has counted. The one that was left and the late one have added nothing
  // so far.
  expect(balance()).toBe(before + 200);
  // A time in the past lets open payments answer now, while no page of the app is there to hear
  // it.
  db.run('UPDATE standInPayment SET answersAt = 0');
  await phone.go('walletPage');
  await phone.getByRole('alert').getByText('支付成功', {exact: true}).waitFor();
  // With 50 at the start this looks for (50 + 400) / 10, shown as "45.0 易币". The payment that was
  // left adds nothing, and the late one counts once.
  await phone.getByText(`${((before + 400) / 10).toFixed(1)} 易币`).waitFor();
  expect(balance()).toBe(before + 400);
});

test('who has left a payment hears of it when it is confirmed, also after a time without a network', async () => {
  const phone = await app.phoneOf('许清川');
  const {id} = db.get<{id: number}>("SELECT id FROM chart WHERE desc LIKE '供货商拖着%'")!;
  // The newest order is the one that this journey has just made.
  const state = () => db.get<{state: string}>('SELECT state FROM payOrder ORDER BY id DESC')!.state;
  await phone.follow(`/?type=1&id=${id}`);
  await phone.tap('找大师解读');
  await phone.tap('去支付 ¥20');
  await phone.tap('支付 ¥20');
  await phone.frameLocator('iframe').getByText('模拟稍后到账').click();
  await phone.getByText('支付结果确认中').waitFor();
  await phone.tap('返回');
  await phone.tap('返回');
  await phone.getByText('找大师解读').waitFor();

  await phone.context().setOffline(true);
  db.run('UPDATE standInPayment SET answersAt = 0');
  // The job that asks after the payment would otherwise run only at its own time.
  db.run("UPDATE job SET dueAt = 0 WHERE kind = 'askPayment'");
  // The order has to be paid while the phone is still offline. Otherwise the news could come live,
  // and catching up would go untested.
  await expect.poll(state).toBe('paid');
  await phone.context().setOffline(false);
  await phone.getByRole('alert').getByText('支付成功', {exact: true}).waitFor();
  // The page below shows it, too.
  await phone.getByText('补充说明').first().waitFor();
  await phone.tap('查看');
  await phone.getByText('占问已发布').waitFor();
});

test('a coupon lowers the reward of a question, and the coins that are missing are bought on the way', async () => {
  const phone = await app.phoneOf('林小满');
  const before = balance();
  await phone.go('couponCardPag');
  await phone.getByText('悬赏八折').waitFor();
  await phone.getByText('去使用').last().click();
  await phone.getByRole('tab', {name: '我的'}).click();
  await phone.getByRole('button', {name: '排盘'}).click();
  await phone.getByText('室友借的钱月底能还吗？').click();
  await phone.tap('找大师解读');
  await phone.getByRole('radio', {name: /5 位大师/}).click();
  await phone.tap('去支付 160 易币');

  // Another coupon doesn't serve here, and says so.
  await phone
    .getByRole('button', {name: /^优惠券 悬赏八折/})
    .last()
    .click();
  await phone.getByText('用支付宝或微信支付时可用').first().waitFor();
  await phone.shot('coupons');
  await phone.tap('关闭');

  await phone.getByText(/^还差 .* 易币，去充值$/).click();
  await phone.getByRole('dialog').getByText('支付 ¥100').click();
  await phone.frameLocator('iframe').getByText('支付 ¥100.00').click();
  await phone.tap('支付 160 易币');
  await phone.getByRole('radio', {name: '公开悬赏'}).waitFor();
  // The ¥100 bring 1000 and the question costs 1600, so 700 at the start would leave 100. The way
  // over the purchase exists only for a start below 1600, and it suffices only from 600 on.
  expect(balance()).toBe(before + 1000 - 1600);
  const sql =
    "SELECT useStatus FROM userCoupon JOIN coupon ON coupon.id = couponId WHERE name = '悬赏八折' AND userId = ?";
  expect(db.get(sql, memberId(db, '林小满'))).toEqual({useStatus: 1});
});
