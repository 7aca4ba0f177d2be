/*
 * Drives the app in a browser through logins and logouts, against one service that the journeys
 * here share. Each journey starts on a new phone with storage of its own, while the accounts it
 * makes stay in the service's database. Checked is what becomes of a shortcut, a link or a socket
 * once a login comes or ends.
 */
import {expect, test} from 'vitest';
import {linkTo} from '../app/entrance/links/handleUrl.ts';
import {createUser} from '../service/ground/account/index.ts';
import {type Phone, startApp} from './phone.ts';

const app = await startApp();

let members = 0;

function newMember() {
  // The number rises before it is used, so the addresses run member1, member2 and so on, and no
  // two accounts share one.
  const email = `member${++members}@example.com`;
  return {email, id: createUser(app.service.db, {nickName: '常来的', email})};
}

async function openTab(phone: Phone, name: string) {
  await phone.rest();
  await phone.getByRole('tab', {name}).click();
}

test('a shortcut opens its page after the login, and nothing opens for who has left that', async () => {
  const phone = await app.phone({width: 360, height: 640});
  await phone.open();
  await phone.tap('学业考试');
  await phone.tap('开始求测');
  await phone.getByText('登录后开始求测').waitFor();
  // The first step back leaves the login, the second the shortcut's page: the wish is given up
  // before the login from the other tab.
  await phone.tap('返回');
  await phone.tap('返回');
  await openTab(phone, '我的');
  await phone.tap('登录 / 注册');
  await phone.logIn(newMember().email);
  await phone.getByLabel('我的主页').waitFor();
  // Nothing tells that a page stays away. Without this pause the count could be 0 just because the
  // page was late.
  await phone.waitForTimeout(500);
  expect(await phone.getByText('开始摇卦').count()).toBe(0);

  await phone.logOut();
  await openTab(phone, '排盘');
  await phone.tap('财运生意');
  await phone.tap('开始求测');
  await phone.logIn(newMember().email);
  await phone.getByText('开始摇卦').waitFor();
  await phone.tap('返回');
  await phone.tap('返回');
  await phone.getByText('快速求测').waitFor();
});

test('links to a private page wait for the login that the phone keeps, and lead guests to log in', async () => {
  const phone = await app.phoneOf('沈知微');
  await phone.route('**/*', async route => {
    // Only requests whose body names `autoLogin` wait a second, so the linked page surely starts
    // before its login is through.
    if (route.request().postData()?.includes('autoLogin')) await new Promise(resolve => setTimeout(resolve, 1000));
    await route.continue();
  });
  for (const link of [linkTo('personalDataPage'), 'linkName=personalDataPage&linkParams=1']) {
    await phone.follow(`/?${link}`);
    await phone.getByText('账号绑定').waitFor();
  }
  await phone.unrouteAll();

  await phone.open();
  await openTab(phone, '我的');
  await phone.logOut();
  await phone.go('personalDataPage');
  await phone.getByText('登录后继续').waitFor();
});

test('pushed items reach the phone from the login to the logout', async () => {
  const id = createUser(app.service.db, {nickName: '常来的'});
  const phone = await app.phoneOf(id);
  const received: string[] = [];
  let isOpen = false;
  phone.on('websocket', socket => {
    isOpen = true;
    socket.on('framereceived', ({payload}) => received.push(String(payload)));
    socket.on('close', () => (isOpen = false));
  });
  await phone.open();
  // A frame of whatever kind proves that the socket stands, so the push below has somewhere to go.
  await expect.poll(() => received).not.toEqual([]);
  app.service.push(id, {msgId: 5});
  // Heartbeats come whenever their time has come.
  await expect.poll(() => received).toContain('{"item":{"msgId":5}}');
  await openTab(phone, '我的');
  await phone.logOut();
  await expect.poll(() => isOpen).toBe(false);
});
