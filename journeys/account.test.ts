/*
 * Takes the account screens through a browser against a running service: registering, logging in
 * by password or code, resetting a password, binding an address or number, and losing a login from
 * elsewhere. The tests share one service, so accounts and sessions of one are still there for the
 * next, and each test therefore uses contacts of its own. A code is read from the service's
 * outbox, which fixes the order: ask for it on the phone, look it up, fill it in. The database is
 * changed directly only where a test would otherwise have to wait a minute or most of a year.
 */
import {expect, test} from 'vitest';
import {TestPhone} from '../service/testing/TestPhone.ts';
import {type Phone, startApp} from './phone.ts';

/**
 * Awaited at the top of the module, so no test is registered before the start has succeeded.
 */
const app = await startApp();
/**
 * The last test also enters it for an account made by TestPhone, so it has to be the password that
 * TestPhone registers with.
 */
const PASSWORD = 'correct-horse';

/**
 * The label has to match exactly, or 密码 would also find longer labels that contain it. Of several
 * visible matches the last in the document counts, so a sheet drawn over a page comes before the
 * page.
 */
const field = (phone: Phone, name: string) => phone.getByLabel(name, {exact: true}).filter({visible: true}).last();

/** The tab bar takes a press that follows another at once for a slip of the finger. */
async function openTab(phone: Phone, name: string) {
  const tab = phone.getByRole('tab', {name});
  // Every poll presses again and then reads the state, so a press that was swallowed is simply
  // repeated until the tab is selected or five seconds are over.
  const press = async () => {
    await tab.click();
    return tab.getAttribute('aria-selected');
  };
  await expect.poll(press, {timeout: 5000}).toBe('true');
}

/**
 * Waits for a letter to this address and gives the code of the last one. An older letter satisfies
 * it as well: whoever asks for a second code to the same address has to poll until the result
 * differs from the first.
 */
async function codeFor(to: string) {
  const find = () => app.service.outbox.sent.findLast(letter => letter.to === to)?.code;
  await expect.poll(find).toBeDefined();
  return find()!;
}

/**
 * Works only for somebody who is logged out and on a page with the tab bar.
 */
async function openLogin(phone: Phone) {
  await openTab(phone, '我的');
  await phone.tap('登录 / 注册');
  await phone.getByRole('heading', {name: '账号登录'}).waitFor();
}

/**
 * Fills in the password and its repetition, then sends the form with the button named by act. The
 * second field is never looked up: the words are typed wherever the focus is, so a form that
 * didn't lead on would fail here.
 */
async function givePassword(phone: Phone, act = '创建账号') {
  await field(phone, '密码').fill(PASSWORD);
  // The keyboard's own key leads to the next field.
  await phone.keyboard.press('Enter');
  await phone.keyboard.type(PASSWORD);
  await phone.tap(act);
}

test('a newcomer registers with an e-mail address, is still logged in after a restart, and comes back by password', async () => {
  const phone = await app.phone();
  const mail = 'newcomer@example.com';
  await phone.open();
  await openLogin(phone);
  await phone.shot('login');
  // This ends the page's connection to its storage, as browsers do by themselves to pages that slept.
  const tools = await phone.context().newCDPSession(phone);
  // Only IndexedDB is cleared. It happens before the account exists, so the login that has to
  // outlive the restart below is written after the connection was lost.
  await tools.send('Storage.clearDataForOrigin', {origin: app.address, storageTypes: 'indexeddb'});
  await phone.tap('创建账号');
  await field(phone, '邮箱/手机号').fill(mail);
  await phone.tap('获取验证码');
  await field(phone, '验证码').fill(await codeFor(mail));
  await givePassword(phone);
  // The sheet and the login page below it have gone.
  await phone.getByLabel('我的主页').waitFor();
  expect(await phone.getByText('账号登录').count()).toBe(0);

  await phone.restart();
  await phone.getByLabel('我的主页').waitFor();
  await phone.shot('mine');
  await openTab(phone, '排盘');
  // A locator is looked up anew at each use, so this one still serves after the logout.
  const question = phone.getByLabel('占问', {exact: true});
  await question.fill('只有我自己知道');
  await openTab(phone, '我的');
  await phone.logOut();
  // A question belongs to whoever asked it and mustn't be left for the next user. Reading the
  // value doesn't require the field to be visible, so no tab has to be opened for it.
  expect(await question.inputValue()).toBe('');

  await openLogin(phone);
  await field(phone, '邮箱/手机号/账号/ID').fill(mail);
  const password = phone.getByPlaceholder('密码');
  await password.fill('wrong-horse');
  const login = phone.getByRole('button', {name: '登录', exact: true});
  // This press has to stop at the missing consent; only the next one, after the consent, gets as
  // far as the wrong password.
  await login.click();
  await phone.getByText('请同意相关登录协议').waitFor();
  await phone.tap('我已阅读并同意用户协议和隐私政策');
  await login.click();
  await phone.getByRole('alert').getByText('密码错误').waitFor();
  await phone.tap('《用户协议》');
  await phone.getByRole('heading', {name: '用户协议'}).waitFor();
  await phone.tap('返回');
  // Reading the agreement mustn't cost what was typed. The consent has to last too, since the
  // login below doesn't give it again.
  expect(await password.inputValue()).toBe('wrong-horse');

  await password.fill(PASSWORD);
  await login.click();
  await phone.getByLabel('我的主页').waitFor();
});

/** Service and phone both know how long another code has to wait. */
async function passMinute(phone: Phone) {
  // Empties the table for all addresses, not just for this phone's.
  app.service.db.run('DELETE FROM attempt');
  await phone.evaluate(() => {
    // Object.keys has listed the names before the loop starts, so removing entries on the way
    // skips none.
    for (const place of Object.keys(localStorage)) if (place.includes('codePause')) localStorage.removeItem(place);
  });
}

test('a phone number that has no account yet goes on to register with the same code, and logs in by code from then on', async () => {
  const phone = await app.phone();
  const number = '13800000091';
  await phone.open();
  const loginByCode = async (code: string) => {
    await field(phone, '验证码').fill(code);
    await phone.tap('我已阅读并同意用户协议和隐私政策');
    await phone.getByRole('button', {name: '登录', exact: true}).click();
  };
  await openLogin(phone);
  await phone.tap('验证码登录');
  // As an address book writes it.
  await field(phone, '邮箱/手机号').fill('+86 138 0000 0091');
  await phone.tap('获取验证码');
  // The outbox is searched for the bare eleven digits, so the prefix and the spaces typed above
  // must be gone by the time the code is sent.
  const first = await codeFor(number);
  await loginByCode(first);
  await phone.getByText('验证码正确，设个密码就好').waitFor();
  await givePassword(phone);
  await phone.tap('个人资料');
  await phone.getByText('138****0091').waitFor();
  await phone.tap('返回');
  await phone.logOut();

  await passMinute(phone);
  await openLogin(phone);
  await field(phone, '邮箱/手机号/账号/ID').fill(number);
  await phone.tap('忘记密码？');
  // The number was typed into the login form and has to be carried over to this one.
  expect(await field(phone, '邮箱/手机号').inputValue()).toBe(number);
  await phone.tap('获取验证码');
  // The first letter would satisfy codeFor at once, so this waits until the latest code is another
  // one.
  await expect.poll(() => codeFor(number)).not.toBe(first);
  const second = await codeFor(number);
  await field(phone, '验证码').fill(second);
  await givePassword(phone, '重置密码');
  await phone.getByText('重置密码成功').waitFor();

  await passMinute(phone);
  await phone.tap('验证码登录');
  await field(phone, '邮箱/手机号').fill(number);
  await phone.tap('获取验证码');
  await expect.poll(() => codeFor(number)).not.toBe(second);
  await loginByCode(await codeFor(number));
  // The account has no e-mail address, so the app offers to bind one. Somebody who has only borrowed the phone can't.
  await phone.getByRole('heading', {name: '绑定邮箱'}).waitFor();
  const mail = 'later@example.com';
  await field(phone, '邮箱').fill(mail);
  await phone.tap('获取验证码');
  await field(phone, '验证码').fill(await codeFor(mail));
  await phone.tap('绑定');
  await phone.getByRole('heading', {name: '确认是您本人'}).waitFor();
  await field(phone, '密码').fill(PASSWORD);
  await phone.tap('验证');
  await phone.tap('个人资料');
  await phone.getByText('l****@example.com').waitFor();
});

test('a new password set on another phone logs the first one out, says so, and leads home', async () => {
  const phone = await app.phone();
  const mail = 'two-phones@example.com';
  await phone.open();
  await openLogin(phone);
  await phone.tap('创建账号');
  await field(phone, '邮箱/手机号').fill(mail);
  await phone.tap('获取验证码');
  const first = await codeFor(mail);
  await field(phone, '验证码').fill(first);
  await givePassword(phone);
  await phone.tap('个人资料');
  await phone.tap('手机号');
  // The form is filled in but never sent, so the login ends while this phone is in the middle of
  // something.
  await field(phone, '手机号').fill('13800000092');
  await phone.tap('获取验证码');
  await field(phone, '验证码').fill(await codeFor('13800000092'));

  // The first phone has just had a code sent to the same address. Only the service has to forget
  // that, as the other phone hasn't asked for one yet.
  app.service.db.run('DELETE FROM attempt');
  const other = await app.phone({width: 360, height: 640});
  await other.open();
  await openLogin(other);
  await field(other, '邮箱/手机号/账号/ID').fill(mail);
  await other.tap('忘记密码？');
  // No address is entered here; the form has it from the login page.
  await other.tap('获取验证码');
  await expect.poll(() => codeFor(mail)).not.toBe(first);
  await field(other, '验证码').fill(await codeFor(mail));
  await givePassword(other, '重置密码');
  await other.getByText('重置密码成功').waitFor();

  // Nothing has to be pressed for it.
  await phone.getByText('您的账号已退出登录，请重新登录。').waitFor();
  await phone.tap('知道了');
  await phone.getByRole('heading', {name: '六爻排盘'}).waitFor();
  expect(await phone.getByRole('heading', {name: '绑定手机号'}).count()).toBe(0);
});

test('a user whom the service can’t hear isn’t asked to log in, and goes on as soon as it can', async () => {
  const phone = await app.phoneOf('林小满');
  // The pattern fits every address, but only POST requests fail. The app's own files come by GET
  // and still load.
  await phone.route(/./, route => (route.request().method() === 'POST' ? route.abort() : route.continue()));
  await phone.open();
  await openTab(phone, '我的');
  const again = phone.getByRole('button', {name: '重试'}).filter({visible: true});
  await again.waitFor({timeout: 30_000});
  // Silence from the service doesn't mean that the login has ended. The stored login stays, and
  // the retry below goes on with it.
  expect(await phone.getByText('登录 / 注册').count()).toBe(0);
  await phone.unrouteAll();
  await again.click();
  await phone.getByLabel('我的主页').waitFor();
});

test('a phone number that has passed to somebody else opens them an account of their own, and its former owner keeps theirs', async () => {
  const {db} = app.service;
  const number = '13300000093';
  const former = new TestPhone(app.service);
  await former.register(number);
  // Moves the former owner's sessions back by 300 days of 86,400,000 ms each, so the account looks
  // long unused when its number turns up on a new phone.
  db.run('UPDATE session SET usedAt = usedAt - 300 * 86400000 WHERE userId = ?', former.userId);
  // Each call takes a new phone, logs in with the number and stops at the question whose account
  // it is. The answer is left to the caller.
  const meet = async () => {
    db.run('DELETE FROM attempt');
    const phone = await app.phone();
    await phone.go('loginPage');
    await phone.logIn(number);
    await phone.getByRole('heading', {name: '以前的账号是您的吗？'}).waitFor();
    return phone;
  };
  // Takes the newest session of the whole table, with rowid deciding between equal times. It isn't
  // tied to the given phone, so nobody else may log in meanwhile. The profile is awaited first,
  // because the session exists by then.
  const userOf = async (phone: Phone) => {
    await openTab(phone, '我的');
    await phone.getByLabel('我的主页').waitFor();
    return db.get<{userId: number}>('SELECT userId FROM session ORDER BY openedAt DESC, rowid DESC')!.userId;
  };

  const owner = await meet();
  await field(owner, '密码').fill(PASSWORD);
  await owner.tap('用密码登录');
  expect(await userOf(owner)).toBe(former.userId);

  // The owner's login has just made a fresh session, so the account has to look unused once more
  // before the second meeting.
  db.run('UPDATE session SET usedAt = usedAt - 300 * 86400000 WHERE userId = ?', former.userId);
  const stranger = await meet();
  await stranger.tap('创建自己的账号');
  await stranger.getByText('这是一个新账号', {exact: false}).waitFor();
  await givePassword(stranger);
  expect(await userOf(stranger)).not.toBe(former.userId);
});
