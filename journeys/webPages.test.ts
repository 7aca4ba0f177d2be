/*
 * Drives pages under /account and /help in a browser, once as a page of its own and otherwise in
 * the iframe that the app opens for webViewPage. One app, started before the tests, serves them
 * all. The first test puts its user and session straight into the database and takes the code from
 * the outbox; the others open the app before they go to a page. What the page shows is looked up
 * through frameLocator, what the app shows on the phone itself.
 */
import {expect, test} from 'vitest';
import {createUser, userOf} from '../service/ground/account/index.ts';
import {hashPassword} from '../service/ground/account/passwords.ts';
import {openSession} from '../service/ground/sessions.ts';
import {startApp} from './phone.ts';

const app = await startApp();

test('a user binds an e-mail address on the page that the app shows for it, and the app hears of it', async () => {
  const {db, outbox} = app.service;
  const passwordHash = await hashPassword('correct-horse');
  // Without an e-mail address there is something to bind, and the password is the one that the
  // page asks for below.
  const userId = createUser(db, {nickName: '新来的', phoneNum: '13800000093', passwordHash});
  const {autoLoginToken, jsessionId} = openSession(db, userId, 'phone');
  const page = await app.phone();
  await page.goto(`${app.address}/account/bind?accountType=1&uid=${userId}&sid=${jsessionId}&t=${autoLoginToken}`);
  // The secrets leave the address, where histories and screenshots would keep them.
  expect(page.url()).toBe(`${app.address}/account/bind`);
  // Outside the app the page posts to its own window.
  const messages = page.evaluate(
    () =>
      new Promise<string[]>(resolve => {
        // This promise is awaited only after the binding: the listener has to be there before the
        // page posts, and waiting here would hold up the clicks that lead to the messages. push
        // returns the new length, so the second message settles it.
        const heard: string[] = [];
        window.addEventListener('message', ({data}) => heard.push(data) === 2 && resolve(heard));
      }),
  );

  await page.getByLabel('邮箱').fill('new@example.com');
  await page.getByText('获取验证码').click();
  await page.getByText('秒后重发').waitFor();
  await page.getByLabel('验证码').fill('000000');
  await page.getByText('确认绑定').click();
  await page.getByText('验证码错误').waitFor();
  await page.getByLabel('验证码').fill(outbox.sent.at(-1)?.text ?? '');
  await page.getByText('确认绑定').click();
  await page.getByLabel('密码').fill('wrong-horse');
  await page.getByText('确认绑定').click();
  await page.getByText('密码错误').waitFor();
  // Only the password is typed again, so a wrong one must not use up the code.
  await page.getByLabel('密码').fill('correct-horse');
  await page.getByText('确认绑定').click();

  const bound = {type: 'bind', data: {principal: 'new@example.com', principalType: 1}};
  expect((await messages).map(text => JSON.parse(text))).toEqual([bound, {type: 'close'}]);
  expect(userOf(db, userId)?.email).toBe('new@example.com');
});

test('a link opens a page of ours inside the app, and the page can close itself', async () => {
  const phone = await app.phone();
  await phone.open();
  const pageData = {url: `${app.address}/account/bind?accountType=0`, hideTitle: true};
  await phone.go('webViewPage', pageData);
  const page = phone.frameLocator('iframe');
  await page.getByText('绑定手机号').waitFor();
  await page.getByLabel('返回').click();
  await phone.locator('iframe').waitFor({state: 'detached'});
  await phone.getByRole('tab', {name: '排盘'}).waitFor();
});

test('however far a page of ours has led on inside the app, one press leaves it', async () => {
  const phone = await app.phone();
  await phone.open();
  const pageData = {url: `${app.address}/account/bind?accountType=0`, title: '绑定'};
  await phone.go('webViewPage', pageData);
  await phone.frameLocator('iframe').getByText('绑定手机号').waitFor();
  // With the first page this makes three in the frame, of types 0, 1 and 0, and one press has to
  // leave them all. Waiting for each text keeps the next step from overtaking the one before.
  for (const next of ['1', '0']) {
    await phone.frames()[1].evaluate(type => location.assign(`/account/bind?accountType=${type}`), next);
    await phone
      .frameLocator('iframe')
      .getByText(next === '1' ? '绑定邮箱' : '绑定手机号')
      .waitFor();
  }
  await phone.getByLabel('返回').last().click();
  await phone.locator('iframe').waitFor({state: 'detached'});
  await expect.poll(() => phone.url()).toBe(`${app.address}/`);
});

test('without a connection a page of ours can be tried again, and one that is missing says so', async () => {
  const phone = await app.phone();
  await phone.open();
  const open = (path: string) => phone.go('webViewPage', {url: app.address + path, hideTitle: true});
  await phone.route('**/help/*', route => route.abort('internetdisconnected'));
  await open('/help/solarTime.html');
  await phone.getByText('页面没有打开').waitFor();
  // Even with hideTitle the app's own notice needs a way back.
  await phone.getByLabel('返回').waitFor();
  // Lifted before the next try, which would be cut off as well otherwise.
  await phone.unroute('**/help/*');
  await phone.tap('重试');
  await phone.frameLocator('iframe').getByText('全国各地经度与时差').waitFor();
  await open('/help/moved');
  await phone.frameLocator('iframe').getByText('没有这个页面').waitFor();
});

test('a stranger’s page to whom a page of ours leads can’t take the place of the app', async () => {
  const phone = await app.phone();
  await phone.open();
  const pageData = {url: `${app.address}/help/solarTime.html`, title: '帮助'};
  await phone.go('webViewPage', pageData);
  await phone.frameLocator('iframe').getByText('全国各地经度与时差').waitFor();
  // The same server under another host is another origin to the browser, so its page counts as a
  // stranger's. This holds only while the app's address contains localhost.
  const stranger = `${app.address.replace('localhost', '127.0.0.1')}/account/bind`;
  await phone.frames()[1].evaluate(address => location.assign(address), stranger);
  const page = phone.frameLocator('iframe');
  await page.getByText('绑定邮箱').waitFor();
  await phone.frames()[1].evaluate(() => {
    const link = Object.assign(document.createElement('a'), {href: '/evil', target: '_top', textContent: '中奖了'});
    document.body.append(link);
  });
  await page.getByText('中奖了').click();
  await phone.getByText('帮助').waitFor();
  // Had the link taken the whole window, the address would now be /evil at 127.0.0.1.
  expect(phone.url()).toContain(app.address);
});
