/*
 * Plays whole stories of an account against a test service: sessions that end, logins kept on the
 * phone, binding, and replaced passwords. Most tests launch the app, register a user, disturb the
 * network or the service's database, and then look at toasts, opened pages and stored rows.
 * Modules of the app are imported inside the tests, after the launch. The order of going offline,
 * waiting and going online decides what each test proves, so steps can't be swapped freely.
 */
import {expect, test, vi} from 'vitest';
import {closeSessions} from '../../../service/ground/sessions.ts';
import {codeFor, knowPassword, ownService, PASSWORD, register, launch} from '../../testing/launch.ts';
import {goOffline, goOnline, holdReplies, loseReplies, reroute} from '../../testing/network.ts';

const service = ownService();

/** Which pages the app was sent to. */
async function watchPages() {
  // Navigation is recorded but not carried out, so a test can also assert that no page was opened.
  const {router} = await import('../shell/router.ts');
  return vi.spyOn(router, 'navigate').mockImplementation(() => {});
}

test('a session that has ended elsewhere leads to the login page, where the user can log in again', async () => {
  const app = await launch(service);
  const {mail, userId} = await register(app, service);
  const opened = await watchPages();
  // The sessions end on the service alone; the app still takes its user for logged in until a
  // request is refused.
  closeSessions(service.db, userId);
  const notice = vi.fn();
  app.provideToLogin({showNotice: notice});
  // The promise is awaited only at the end of the test, since the login page opens while the press
  // is still under way.
  const pressed = app.weChatAccount.unbind().catch(() => {});
  await vi.waitFor(() => expect(opened).toHaveBeenCalledWith('loginPage'));
  expect([app.toasts.length, notice.mock.calls.length]).toEqual([1, 0]);
  await app.loginManager.accountLogin(mail, PASSWORD, app.AccountType.EMAIL);
  expect(app.LoginContext.isLoginUser(userId)).toBe(true);
  // The press has its answer after all.
  await pressed;
});

test('pages that are refused for a session that has ended elsewhere tell of it once, and lead nowhere by themselves', async () => {
  const app = await launch(service);
  const {userId} = await register(app, service);
  const opened = await watchPages();
  const {ask} = await import('../network/ask.ts');
  const notice = vi.fn();
  app.provideToLogin({showNotice: notice});
  closeSessions(service.db, userId);
  // Three requests meet the ended session together, and one more follows after the logout. All of
  // them may cause one notice between them, and no toast, because nobody pressed anything.
  const asked = [ask('user', 'loadUser'), ask('user', 'loadUser'), app.loginManager.manualUpdateUser()];
  await Promise.allSettled(asked);
  await vi.waitFor(() => expect(app.LoginContext.isLogged()).toBe(false));
  await Promise.allSettled([ask('user', 'loadUser')]);
  expect([notice.mock.calls.length, opened.mock.calls.length, app.toasts]).toEqual([1, 0, []]);
});

test('what is still on its way when its user leaves never goes out for the next one on that phone', async () => {
  const app = await launch(service);
  await register(app, service);
  const {ask} = await import('../network/ask.ts');
  const reach = globalThis.fetch;
  const lines: (() => void)[] = [];
  reroute((url, options) => {
    // Only the first attempt to save is held. A repeated one would pass through to the service and
    // leave a row in chart, which the query at the end would find.
    if (!String(options?.body).includes('savePaipan') || lines.length) return reach(url, options);
    return new Promise((_, reject) => lines.push(() => reject(new TypeError('The line has broken'))));
  });
  const cast = {qigua: 2, qiguaData: '1,0,3,0,1,0', inputTime: '2026-01-05 10:00', desc: '要不要离婚', castId: 'first'};
  const saving = ask('lyPaipan', 'savePaipan', cast).catch(failure => failure);
  await vi.waitFor(() => expect(lines).toHaveLength(1));
  await app.loginManager.logout();
  await register(app, service);
  // The line breaks only now that another user is logged in, the moment at which a repeat would go
  // out under the wrong account.
  lines[0]();
  expect(await saving).toMatchObject({isUnanswered: true});
  expect([service.db.all("SELECT userId FROM chart WHERE desc = '要不要离婚'"), app.toasts]).toEqual([[], []]);
});

test('a refusal from before the login does not end it', async () => {
  const app = await launch(service);
  const opened = await watchPages();
  const release = holdReplies();
  const early = app.weChatAccount.unbind().catch(() => {});
  // The reply has to be held before the network is freed, or it would arrive before the login and
  // the test would prove nothing.
  await vi.waitFor(() => expect(release.held()).toBe(1));
  // Only that one reply is held back.
  goOnline();
  await register(app, service);
  release();
  await early;
  // That nothing happens can't be polled for, so a late logout or navigation gets a tenth of a
  // second to show itself.
  await new Promise(resolve => setTimeout(resolve, 100));
  expect(app.LoginContext.isLogged()).toBe(true);
  expect(opened).not.toHaveBeenCalled();
});

test('a login that the phone keeps is there for the first request, and waits for a service that is silent', async () => {
  const first = await launch(service);
  const {userId} = await register(first, service);
  // The second launch finds the login only if the first has finished writing it.
  await first.written();
  const app = await launch(service);
  const opened = await watchPages();
  const {loggedIn} = await import('../shell/loggedIn.ts');
  const {ask} = await import('../network/ask.ts');
  const {sendForm} = await import('../network/sendForm.ts');
  expect((await ask('user', 'loadUser')).user.userInfo.userId).toBe(userId);
  const headers = {'Content-Type': 'application/x-www-form-urlencoded'};
  const file = `status=md5Check&size=1&md5=${'0'.repeat(32)}`;
  expect(await sendForm('/fileUpload/chunkUpload/6.html', file, {headers})).toEqual({ifExist: 0});
  // Both requests were answered although no login has taken place in this run: the kept one was
  // enough for them.
  expect(app.LoginContext.isLogged()).toBe(false);

  goOffline();
  // The wish stays open while the service is silent. It has to end with true after the automatic
  // login, without a visit to the login page.
  const wish = loggedIn();
  await vi.waitFor(() => expect(app.toasts).toEqual(['网络异常，请检查网络后再试']));
  goOnline();
  await app.loginManager.autoLogin();
  expect([await wish, opened.mock.calls.length]).toEqual([true, 0]);
});

test('who logs out without a network is out at once, and the service hears of it after the next start', async () => {
  const app = await launch(service);
  const {userId} = await register(app, service);
  const opened = await watchPages();
  const sessions = () => service.db.all('SELECT 1 FROM session WHERE userId = ?', userId).length;
  goOffline();
  await app.loginManager.logout();
  expect(app.LoginContext.isLogged()).toBe(false);
  await app.written();
  // The logout that the service hasn't heard of is kept under this name, apart from the login, so
  // that a later start can deliver it.
  await expect.poll(() => app.vault.read('farewells')).toBeTruthy();
  const next = await launch(service);
  await expect(next.LoginContext.getLocalInfo()).resolves.toBeUndefined();
  // The phone has already forgotten the user, while the service still counts the session as open.
  expect(sessions()).toBe(1);
  goOnline();
  next.loginManager.initAutoLogin();
  await expect.poll(sessions).toBe(0);
  // The entry has to go once it is delivered, or each start would send it again.
  await expect.poll(() => next.vault.read('farewells')).toBeUndefined();
  expect([app.toasts, next.toasts, opened.mock.calls]).toEqual([[], [], []]);
});

test('binding writes the address into the profile, tells a wrong code, and ignores a second press', async () => {
  const app = await launch(service);
  await register(app, service);
  knowPassword(app);
  const done = vi.fn();
  const failed = vi.fn();
  const phoneNum = '13800000020';
  const start = {principal: phoneNum, principalTypes: [app.AccountType.PHONE]};
  const form = new app.BindForm(start, {onSuccess: done, onError: failed});
  await app.SmsModel.sendCode(phoneNum, app.AccountType.PHONE);
  const code = codeFor(service, phoneNum);
  // The code differs from run to run, so a wrong one is picked by comparison: 222222 if the right
  // one happens to be 111111.
  form.setCredential(code === '111111' ? '222222' : '111111');
  await form.doBind();
  goOffline();
  await form.doBind();
  goOnline();
  form.setCredential(code);
  // Neither the wrong code nor the press without a network has used up the right one. Of these two
  // presses one counts, hence a single onSuccess and a single toast.
  await Promise.all([form.doBind(), form.doBind()]);
  // It has served, and no care in typing makes it good again.
  await form.doBind();
  // One message for each failed press, in order: the wrong code, the missing network, the code
  // that has already served.
  expect(failed.mock.calls.flat()).toEqual([
    '请输入正确的验证码',
    '手机号绑定失败：网络异常，请检查网络后再试',
    '验证码已失效，请重新获取',
  ]);
  expect([done.mock.calls.length, app.toasts]).toEqual([1, ['绑定成功']]);
  expect(app.LoginContext.getLoginUser().phoneNum).toBe(phoneNum);
});

test('a number is bound only by who knows the password or reads the codes of the account', async () => {
  const app = await launch(service);
  const {mail} = await register(app, service);
  // Their registration has long since ceased to tell whose account it is.
  service.db.run("DELETE FROM attempt WHERE kind = 'ownerProved'");
  const phoneNum = '13800000022';
  await app.SmsModel.sendCode(phoneNum, app.AccountType.PHONE);
  const form = new app.BindForm({principal: phoneNum, principalTypes: [app.AccountType.PHONE]});
  form.setCredential(codeFor(service, phoneNum));
  // The app will answer the question for the password with a wrong one, so the binding fails
  // although the code to the phone is right.
  knowPassword(app, 'wrong-horse');
  await form.doBind();
  expect(form.failure).toBe('手机号绑定失败：请先确认这是您的账号');

  // The code already sent to the phone outlives this: the same form binds with it below, without
  // asking for another.
  service.db.run('DELETE FROM attempt');
  app.provideToLogin({
    async showOwnerProof(onEnd) {
      // doBind waits while the proof is given, and onEnd(true) lets it go on with the binding.
      const proof = new app.ProofForm({onSuccess: () => onEnd(true)});
      expect(proof.ways.map(({address}) => address)).toEqual(['', mail]);
      proof.choose(proof.ways[1]);
      await app.SmsModel.sendCode(mail, app.AccountType.EMAIL);
      proof.setCredential(codeFor(service, mail));
      await proof.prove();
    },
  });
  await form.doBind();
  expect([app.toasts.at(-1), app.LoginContext.getLoginUser().phoneNum]).toEqual(['绑定成功', phoneNum]);
});

test.each([
  ['en_US', "The phone number wasn't linked: Wrong code"],
  ['ja_JP', '電話番号を登録できませんでした：コードが違います'],
] as const)('in %s the reason of a failure is in the language of the rest', async (language, said) => {
  await launch(service);
  const {I18n, prepareLocale, t} = await import('../shell/I18n.ts');
  const {withReason} = await import('./forms/AccountForm.ts');
  await prepareLocale(language);
  I18n.switch(language);
  // The reason comes in as Chinese text and has to be translated before it is joined to the
  // sentence, or the message would mix two languages.
  expect(withReason(t('ModuleLogin.Bind.PhoneBindError'), '验证码错误')).toBe(said);
});

test('a forgotten password is replaced with a code to the phone number alone', async () => {
  const app = await launch(service);
  const phoneNumber = '13800000021';
  await app.SmsModel.sendCode(phoneNumber, app.AccountType.PHONE);
  // A code login with a password creates the account, here with a phone number and no mail
  // address.
  await app.loginManager.codeLogin(phoneNumber, codeFor(service, phoneNumber), app.AccountType.PHONE, {
    password: PASSWORD,
  });
  app.LoginContext.clearUser();

  service.db.run('DELETE FROM attempt');
  const failed = vi.fn();
  const {EMAIL, PHONE} = app.AccountType;
  // Both kinds are offered, so the form has to cope with a principal that is a phone number.
  const form = new app.ResetForm({principal: phoneNumber, principalTypes: [EMAIL, PHONE]}, {onError: failed});
  await app.SmsModel.sendCode(phoneNumber, PHONE);
  form.setFirstPassword('new-password');
  form.setSecondPassword('new-password');
  form.setCredential('000000');
  await form.doReset();
  expect(failed).toHaveBeenCalledWith('验证码错误');
  form.setCredential(codeFor(service, phoneNumber));
  await form.doReset();
  expect(app.toasts.at(-1)).toBe('重置密码成功');
  // No expect is needed: a login that is rejected fails the test by itself.
  await app.loginManager.accountLogin(phoneNumber, 'new-password', app.AccountType.PHONE);
});

test('what was done while the answer was lost is told at the second press: an account, a phone number, a password', async () => {
  const app = await launch(service);
  const {EMAIL, PHONE} = app.AccountType;
  // At the first press the service does its work but the reply is lost, so a failure is swallowed.
  // The second press isn't caught and has to succeed, although the work is already done and the
  // code has been used.
  const twice = async (press: () => Promise<unknown>) => {
    loseReplies();
    await press().catch(() => {});
    goOnline();
    await press();
  };
  const mail = 'lost@example.com';
  await app.SmsModel.sendCode(mail, EMAIL);
  await twice(() => app.loginManager.codeLogin(mail, codeFor(service, mail), EMAIL, {password: PASSWORD}));
  expect(app.LoginContext.getLoginUser().email).toBe(mail);

  const phoneNumber = '13800000032';
  knowPassword(app);
  const binding = new app.BindForm({principal: phoneNumber, principalTypes: [PHONE]}, {});
  await app.SmsModel.sendCode(phoneNumber, PHONE);
  binding.setCredential(codeFor(service, phoneNumber));
  // A used code is accepted again only because the first success was never heard. In the binding
  // test above, where it was heard, the same code is refused.
  await twice(() => binding.doBind());
  expect([app.toasts.at(-1), app.LoginContext.getLoginUser().phoneNum]).toEqual(['绑定成功', phoneNumber]);

  service.db.run('DELETE FROM attempt');
  const form = new app.ResetForm({principal: phoneNumber, principalTypes: [PHONE]}, {});
  await app.SmsModel.sendCode(phoneNumber, PHONE);
  form.setFirstPassword('new-password');
  form.setSecondPassword('new-password');
  form.setCredential(codeFor(service, phoneNumber));
  await twice(() => form.doReset());
  expect(app.toasts.at(-1)).toBe('重置密码成功');
});

test('QQ without its kit says so and frees the way for other logins', async () => {
  const app = await launch(service);
  // The rejection carries no reason, as the toast has already told it. isLogging has to be false
  // again, or another login couldn't begin.
  await expect(app.loginManager.qqLogin()).rejects.toBeUndefined();
  expect([app.toasts, app.LoginContext.isLogging()]).toEqual([['这个版本还不能使用 QQ'], false]);
});

test('a record that didn’t come at the login comes as soon as the service is heard again', async () => {
  const app = await launch(service);
  await register(app, service);
  const {userZyDataStore} = await import('./UserZyDataStore.ts');
  const {emitter} = await import('../shell/ListenerManager.ts');
  // The record that belongs to the login has to arrive first; otherwise it could come in later and
  // fill the store that is emptied below.
  await vi.waitFor(() => expect(userZyDataStore.userZyData).toBeTruthy());
  goOffline();
  await userZyDataStore.getUserData();
  userZyDataStore.setUserZyData(null);
  goOnline();
  // Nobody calls getUserData after this, so the record can only come back because the store itself
  // makes up for the load that failed.
  emitter.emit('pushOpened');
  await vi.waitFor(() => expect(userZyDataStore.userZyData).toBeTruthy());
});
