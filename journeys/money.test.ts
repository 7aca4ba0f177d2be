import {expect, test} from 'vitest';
import {startApp} from './phone.ts';

const app = await startApp();
const {db} = app.service;
const balance = () => {
  const {id} = db.get<{id: number}>("SELECT id FROM user WHERE nickName = '林小满'")!;
  return db.get<{balance: number}>('SELECT balance FROM account WHERE name = ?', `user:${id}`)!.balance;
};

test('coins that are paid for while the app is closed are there when it is opened again, once', async () => {
  const phone = await app.phoneOf('林小满');
  const before = balance();
  const recharge = async (end: string) => {
    await phone.go('walletPage');
    await phone.tap('充值');
    await phone.tap('20 易币');
    await phone.tap('支付 ¥20');
    await phone.frameLocator('iframe').getByText(end).click();
  };
  await recharge('支付 ¥20.00');
  await phone.getByText('20 易币已到账').waitFor();

  // Who leaves the payment by the phone's own way back can pay again.
  await phone.tap('支付 ¥20');
  await phone.locator('iframe').waitFor();
  await phone.goBack();
  await phone.getByText('支付结果确认中，到账后余额会更新').waitFor();

  await recharge('模拟稍后到账');
  await phone.locator('iframe').waitFor({state: 'detached'});
  await phone.goto('about:blank');
  expect(balance()).toBe(before + 200);
  db.run('UPDATE standInPayment SET answersAt = 0');
  await phone.go('walletPage');
  await phone.getByText(`${((before + 400) / 10).toFixed(1)} 易币`).waitFor();
  expect(balance()).toBe(before + 400);
});
