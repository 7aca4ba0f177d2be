/*
 * Takes the network or the service away from phones and checks that the app still opens, and that
 * a chart cast meanwhile reaches the database later, under the right member. The phones are of the
 * kind that allows a service worker, and `keepsApp` must have waited for it before the cut, or
 * there would be nothing to start from. The first journey switches the browser offline; the others
 * leave the line up and silence the service with `cutService`.
 */
import type {ServerResponse} from 'node:http';
import {expect, test} from 'vitest';
import {type MemberName, memberId} from '../service/ground/account/index.ts';
import {type Phone, startApp} from './phone.ts';

const app = await startApp();

/** The browser has kept the app. */
const keepsApp = (phone: Phone) => phone.evaluate(async () => void (await navigator.serviceWorker.ready));

async function toss(phone: Phone) {
  // The label changes between presses and is looked up anew for each, so the pattern has to fit
  // both wordings.
  const coins = phone.getByLabel(/铜钱|停住/).first();
  for (let press = 0; press < 12; press++) await coins.press('Enter');
  await phone.tap('看卦');
}

test('without a network the app opens, shows what was read, and casts a chart that is kept later', async () => {
  // The name becomes part of the device id, "train of" and the member's number, by which the
  // sessions are found at the end.
  const phone = await app.phoneOf('林小满', undefined, 'train', 'keepsApp');
  const question = {paipan: {id: 1000}};
  await phone.go('publicResultPage', question);
  await phone.getByText('展开全文').first().waitFor();
  await keepsApp(phone);
  await phone.open();

  // Chromium doesn't tell the pages that open from now on. Phones are often as wrong.
  await phone.context().setOffline(true);
  await phone.go('publicResultPage', question);
  await phone.getByText('展开全文').first().waitFor();
  await phone.getByText(/内容截至/).waitFor();
  await phone.open();
  await phone.getByLabel('占问', {exact: true}).fill('末班车赶得上吗');
  // The question is typed and the app started anew without a network, so only the phone itself can
  // bring the draft back.
  await phone.restart();
  await expect.poll(() => phone.getByLabel('占问', {exact: true}).inputValue()).toBe('末班车赶得上吗');
  await toss(phone);
  await phone.getByRole('img', {name: /^六爻，.+，[阴阳]/}).waitFor();

  await phone.context().setOffline(false);
  await phone.told('没有网络时起的卦，已保存到“我的排盘”');
  const kept = app.service.db.all<{userId: number}>("SELECT userId FROM chart WHERE desc = '末班车赶得上吗'");
  // One row exactly: a chart that was sent twice would show up as two.
  expect(kept).toEqual([{userId: memberId(app.service.db, '林小满')}]);

  // Whoever has the phone next finds nothing of what she has read.
  await phone.open();
  await phone.getByRole('tab', {name: '我的'}).click();
  // Offline before the logout, so the phone has to clear what it holds without the service's help.
  await phone.context().setOffline(true);
  await phone.logOut();
  await phone.go('publicResultPage', question);
  await phone.getByText('重试').waitFor();
  await phone.context().setOffline(false);
  // The service hears of it, too.
  const sessions = () => app.service.db.all("SELECT id FROM session WHERE device LIKE 'train of %'").length;
  // The logout reaches the service only after the connection is back, hence the polling.
  await expect.poll(sessions).toBe(0);
});

type Answer = (request: unknown, reply: ServerResponse) => void;

/** The line is there, and the service isn't. Answers how to end that. */
function cutService(answer: Answer) {
  const {server} = app.service;
  const names = ['request', 'upgrade'];
  // `listeners` gives a copy, which outlasts the removal below and is what the returned function
  // puts back.
  const heard = names.map(name => server.listeners(name) as (() => void)[]);
  // The port stays open, so connections succeed. Requests go to `answer`, which may leave them
  // hanging, and upgrades get no reply.
  for (const name of names) server.removeAllListeners(name).on(name, name === 'request' ? answer : () => {});
  return () => {
    // Takes the replacements off first, then restores the listeners in their old order. Until this
    // has run, no phone of this file gets an answer from the service.
    for (const [index, name] of names.entries()) {
      server.removeAllListeners(name);
      for (const hear of heard[index]) server.on(name, hear);
    }
  };
}

test.each<[string, MemberName, Answer]>([
  ['is connected to nothing, as in a lift', '许清川', () => {}],
  ['finds only a proxy, while the service is stopped', '赵一鸣', (_, reply) => reply.writeHead(502).end('Bad Gateway')],
])('a phone that %s opens the app, and the chart that is cast there is kept later', async (place, member, answer) => {
  const phone = await app.phoneOf(member, undefined, place, 'keepsApp');
  // Both runs share one database, and the member's name in the question keeps their rows apart.
  const question = `门会开吗，${member}`;
  await phone.open();
  await keepsApp(phone);
  // Cut only now: the app has to be loaded and its worker ready before.
  const speak = cutService(answer);
  await phone.open();
  await phone.getByLabel('占问', {exact: true}).fill(question);
  await toss(phone);
  await phone.getByRole('img', {name: /^六爻，.+，[阴阳]/}).waitFor();
  speak();
  await phone.told('没有网络时起的卦，已保存到“我的排盘”');
  const kept = app.service.db.all<{userId: number}>('SELECT userId FROM chart WHERE desc = ?', question);
  expect(kept).toEqual([{userId: memberId(app.service.db, member)}]);
});
