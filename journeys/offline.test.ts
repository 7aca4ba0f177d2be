import {expect, test} from 'vitest';
import {memberId} from '../service/ground/account/index.ts';
import {type Phone, startApp} from './phone.ts';

const app = await startApp();

/** The browser has kept the app. */
const keepsApp = (phone: Phone) => phone.evaluate(async () => void (await navigator.serviceWorker.ready));

/**
 * The network is gone, and the browser says so to every page. Chromium forgets to tell those that open later, which would then
 * wait for a service that may only be slow.
 */
async function loseNetwork(phone: Phone) {
  const tools = await phone.context().newCDPSession(phone);
  await tools.send('Page.enable');
  const source = "Object.defineProperty(navigator, 'onLine', {value: false, configurable: true})";
  const {identifier} = await tools.send('Page.addScriptToEvaluateOnNewDocument', {source});
  await phone.context().setOffline(true);
  return async () => {
    await tools.send('Page.removeScriptToEvaluateOnNewDocument', {identifier});
    await phone.context().setOffline(false);
    await phone.evaluate(() => {
      Reflect.deleteProperty(navigator, 'onLine');
      dispatchEvent(new Event('online'));
    });
  };
}

async function toss(phone: Phone) {
  const coins = phone.getByLabel(/铜钱|停住/).first();
  for (let press = 0; press < 12; press++) await coins.press('Enter');
  await phone.tap('看卦');
}

test('without a network the app opens, shows what was read, and casts a chart that is kept later', async () => {
  const phone = await app.phoneOf('林小满', undefined, 'train', 'keepsApp');
  const question = {paipan: {id: 1000}};
  await phone.go('publicResultPage', question);
  await phone.getByText('展开全文').first().waitFor();
  await keepsApp(phone);
  await phone.open();

  const findNetwork = await loseNetwork(phone);
  await phone.go('publicResultPage', question);
  await phone.getByText('展开全文').first().waitFor();
  await phone.getByText(/^没有网络，内容截至/).waitFor();
  await phone.open();
  await phone.getByLabel('占问', {exact: true}).fill('末班车赶得上吗');
  await phone.restart();
  await expect.poll(() => phone.getByLabel('占问', {exact: true}).inputValue()).toBe('末班车赶得上吗');
  await toss(phone);
  await phone.getByRole('img', {name: /^六爻，.+，[阴阳]/}).waitFor();

  await findNetwork();
  await phone.getByText('没有网络时起的卦，已保存到“我的排盘”').waitFor();
  const kept = app.service.db.all<{userId: number}>("SELECT userId FROM chart WHERE desc = '末班车赶得上吗'");
  expect(kept).toEqual([{userId: memberId(app.service.db, '林小满')}]);

  // Whoever has the phone next finds nothing of what she has read.
  await phone.open();
  await phone.getByRole('tab', {name: '我的'}).click();
  await phone.logOut();
  await loseNetwork(phone);
  await phone.go('publicResultPage', question);
  await phone.getByText('重试').waitFor();
});
