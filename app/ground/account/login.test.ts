/*
 * Runs the whole login against a service of its own, with a fake IndexedDB and a network that can
 * be cut, held or rerouted. A call of `launch` stands for a start of the app or for another tab,
 * and finds what an earlier one has stored unless the device is changed in between. Storage is
 * written after the login is reported, so a test awaits `written()` before it relies on what was
 * kept. Events, callbacks and stored records are then compared with what the user should meet.
 */
import {IDBDatabase} from 'fake-indexeddb';
import {expect, test, vi} from 'vitest';
import {closeSessions} from '../../../service/ground/sessions.ts';
import {type App, codeFor, newDevice, ownService, PASSWORD, register, launch} from '../../testing/launch.ts';
import {goOffline, goOnline, holdReplies, reroute} from '../../testing/network.ts';

const service = ownService();

/** The events that the rest of the app lives by. */
function record(app: App) {
  // The array goes on growing after it is returned, so later assertions see the events in their
  // order. Only a boolean payload is added to the name: a login gives 'loginListener true', an
  // object leaves the bare name.
  const heard: string[] = [];
  for (const name of ['loginListener', 'autoLoginSuccess', 'manualLoginSuccess', 'userDataUpdated'] as const)
    app.emitter.addListener(
      name,
      payload => void heard.push(typeof payload === 'boolean' ? `${name} ${payload}` : name),
    );
  return heard;
}

test('who registers is still logged in after a restart, also when it began offline', async () => {
  const first = await launch(service);
  const heard = record(first);
  const {userId, mail} = await register(first, service);
  expect(heard).toEqual(['loginListener true', 'manualLoginSuccess']);
  await first.written();

  const second = await launch(service);
  // Until `autoLogin` has run, the app goes on as the guest, whose id is 1, although the stored
  // login can be read already.
  expect(second.LoginContext.getLoginUid()).toBe(1);
  await expect(second.LoginContext.getLocalInfo()).resolves.toMatchObject({userInfo: {userId, email: mail}});
  goOffline();
  await expect(second.loginManager.autoLogin()).rejects.toBeUndefined();
  expect(second.LoginContext.isLogged()).toBe(false);
  // News of the user that pages learn meanwhile must not replace the stored login by the guest.
  second.LoginContext.updateLoginInfo({userInfo: {nickName: '游客'}});

  goOnline();
  const later = record(second);
  await second.loginManager.autoLogin();
  expect(second.LoginContext.getLoginUser()).toMatchObject({userId, email: mail});
  expect(later).toEqual(['loginListener true', 'autoLoginSuccess']);
  // With a user logged in, another `autoLogin` rejects and sends no events, so the list keeps its
  // two entries.
  await expect(second.loginManager.autoLogin()).rejects.toBeUndefined();
  expect(later).toHaveLength(2);
});

test('a login that the service has ended is forgotten at the next start', async () => {
  const first = await launch(service);
  const {userId} = await register(first, service);
  await first.written();
  // Ends the session at the service only. The browser still holds the login and learns of the end
  // when it tries to use it.
  closeSessions(service.db, userId);

  const second = await launch(service);
  const heard = record(second);
  await expect(second.loginManager.autoLogin()).rejects.toBeUndefined();
  expect(heard).toEqual(['loginListener false']);
  await second.written();
  // A third start reads from storage, which shows that the record itself is gone and not just the
  // second app's memory of it.
  const third = await launch(service);
  await expect(third.LoginContext.getLocalInfo()).resolves.toBeUndefined();
});

/** The browser's database doesn't open until the answer is called. */
function shutStorage() {
  // The database object is kept, not emptied, so that putting it back brings the stored login back
  // with it.
  const database = indexedDB;
  const open = () => {
    throw new DOMException('not now', 'UnknownError');
  };
  vi.stubGlobal('indexedDB', {open});
  return () => vi.stubGlobal('indexedDB', database);
}

test('a storage that opens late has kept its user, who goes on as a guest meanwhile', async () => {
  const first = await launch(service);
  const {userId} = await register(first, service);
  await first.written();
  const openStorage = shutStorage();
  const second = await launch(service);
  // The storage's own error comes through here, whereas a login that the service or the network
  // prevents rejects with undefined.
  await expect(second.loginManager.autoLogin()).rejects.toThrow('not now');
  expect(second.LoginContext.isLogging()).toBe(false);
  openStorage();
  // Nobody calls `autoLogin` again. The login has to be taken up by itself within five seconds of
  // the storage opening.
  await vi.waitFor(() => expect(second.LoginContext.isLoginUser(userId)).toBe(true), 5000);
});

test('a storage that fails after the login was read loses nobody', async () => {
  const first = await launch(service);
  const {userId} = await register(first, service);
  await first.written();
  const second = await launch(service);
  // Taken before the spy is in place; read later, it would be the mock, which would then call
  // itself.
  const {transaction} = IDBDatabase.prototype;
  // Calls 1 and 2 reach the real method, and from call 3 on each one throws. The login can thus be
  // read, while whatever follows in storage fails.
  let calls = 0;
  const failing = vi.spyOn(IDBDatabase.prototype, 'transaction').mockImplementation(function (
    this: IDBDatabase,
    ...given
  ) {
    // The login and its key.
    if (++calls > 2) throw new DOMException('not now', 'UnknownError');
    return transaction.apply(this, given);
  });
  // The prototype is shared by the tests after this one, so it is restored even if the login
  // fails.
  await second.loginManager.autoLogin().finally(() => failing.mockRestore());
  expect(second.LoginContext.isLoginUser(userId)).toBe(true);
});

test('who has left while the storage was closed does not come back, nor does the one before', async () => {
  const first = await launch(service);
  await register(first, service);
  await first.written();
  // The storage still holds the first user while a second one registers and leaves without
  // reaching it. Once it opens, neither may be found there: the logout must also remove the record
  // that was older than the closed storage.
  const openStorage = shutStorage();
  const second = await launch(service);
  await register(second, service);
  await second.loginManager.logout();
  openStorage();
  await second.written();
  const third = await launch(service);
  await expect(third.LoginContext.getLocalInfo()).resolves.toBeUndefined();
});

test('a service in trouble does not log anybody out', async () => {
  const first = await launch(service);
  const {userId} = await register(first, service);
  await first.written();
  const second = await launch(service);
  // One answer has an error status, the other has status 200 but carries a web page instead of
  // data. Neither says that the session is over, so the stored login must survive both.
  for (const answer of [
    new Response('Bad gateway', {status: 502}),
    new Response('<html>Please sign in to the hotel'),
  ]) {
    reroute(async () => answer);
    await expect(second.loginManager.autoLogin()).rejects.toBeUndefined();
  }
  goOnline();
  await second.loginManager.autoLogin();
  expect(second.LoginContext.isLoginUser(userId)).toBe(true);
});

test('the login form tells why it failed, keeps what was typed, and lets the user try again', async () => {
  const app = await launch(service);
  const {mail} = await register(app, service);
  app.LoginContext.clearUser();
  const errors: object[] = [];
  const entered = vi.fn();
  const onError = (event: Parameters<App['afterLoginError']>[0]) => void errors.push(app.afterLoginError(event));
  const stop = app.onLoginOutcome('Login', {onSuccess: entered, onError});
  // Uses `form` before its declaration further down, which works because the function is first
  // called after that.
  const attempt = async (state: string) => {
    form.doLogin();
    await vi.waitFor(() => expect(app.LoginContext.getLoginState()).toBe(state));
  };

  const form = new app.LoginForm();
  form.onAgree(false);
  form.doLogin();
  // Without the tick the form only marks it as missing; no login may have begun.
  expect([form.isTickMissing, app.LoginContext.isLogging()]).toEqual([true, false]);
  form.onAgree(true);
  form.setPrincipal(mail);
  form.setCredential('wrong-horse');
  await attempt('error');
  expect(errors).toEqual([{text: '密码错误'}]);

  form.switchLoginType();
  expect([form.principal, form.available]).toEqual(['', false]);
  form.setPrincipal('unknown@example.com');
  // An address without an account gets a code as well. Only the login finds that nobody has it,
  // and then offers a new account instead of an error text.
  await app.SmsModel.sendCode(form.principal, app.AccountType.EMAIL);
  form.setCredential(codeFor(service, form.principal));
  await attempt('error');
  expect(errors[1]).toEqual({createAccount: {reason: expect.any(String)}});

  form.switchLoginType();
  // Each way has its own pair of texts, so switching back shows the address and the wrong password
  // again.
  expect([form.principal, form.credential]).toEqual([mail, 'wrong-horse']);
  form.setCredential(PASSWORD);
  await attempt('success');
  // A refresh ends in the success state too, but `onLoginOutcome` leaves it out. The count
  // therefore stays at one.
  await app.loginManager.manualUpdateUser();
  expect(entered).toHaveBeenCalledTimes(1);
  stop();
});

test('the unknown account reaches the callbacks as code -5 with its text, and one that leaves disturbs no other', async () => {
  const app = await launch(service);
  const heard: unknown[] = [];
  // This callback removes itself while the callbacks are being called, and the one behind it must
  // not be skipped. The first attempt therefore adds the error and 'account', the second only
  // 'account': three entries.
  const once = ({loginError}: any) => {
    heard.push(loginError);
    app.loginManager.removeLoginStateCallback(app.LoginState.ERROR, once);
  };
  app.loginManager.addLoginStateCallback(app.LoginState.ERROR, once);
  app.loginManager.addLoginStateCallback(app.LoginState.ERROR, ({loginType}) => void heard.push(loginType));
  await expect(app.loginManager.accountLogin('x@example.com', PASSWORD, app.AccountType.EMAIL)).rejects.toMatchObject({
    message: '帐号不存在',
  });
  await expect(app.loginManager.accountLogin('x@example.com', PASSWORD, app.AccountType.EMAIL)).rejects.toBeDefined();
  expect(heard).toEqual([expect.objectContaining({code: -5, msg: '帐号不存在'}), 'account', 'account']);
});

test('two devices are logged in at once; a forced logout ends one, even when the service does not know it any more', async () => {
  const phone = await launch(service);
  const {mail, userId} = await register(phone, service);
  await phone.written();
  // The new device gets a storage of its own. The phone's is remembered here and put back below,
  // so that the last start finds the phone's login.
  const stored = globalThis.indexedDB;
  newDevice();
  const tablet = await launch(service, 'tablet');
  await tablet.loginManager.accountLogin(mail, PASSWORD, tablet.AccountType.EMAIL);
  await tablet.loginManager.manualUpdateUser();
  expect(tablet.LoginContext.isLoginUser(userId)).toBe(true);

  const notices: string[] = [];
  tablet.provideToLogin({showNotice: ({content}) => void notices.push(content)});
  // Only the tablet's session goes, behind the app's back. The logout then concerns a session
  // unknown to the service and must still finish, while the phone's session stays valid.
  service.db.run("DELETE FROM session WHERE userId = ? AND device = 'tablet'", userId);
  const heard = record(tablet);
  tablet.loginManager.logoutHint('您的账号在别处登录');
  await vi.waitFor(() => expect(heard).toEqual(['loginListener false']));
  // The text goes to the notice that was provided and is not shown a second time as a toast.
  expect([notices, tablet.toasts]).toEqual([['您的账号在别处登录'], []]);

  vi.stubGlobal('indexedDB', stored);
  const again = await launch(service);
  await again.loginManager.autoLogin();
  expect(again.LoginContext.isLoginUser(userId)).toBe(true);
});

test('a tab whose session is over leaves the login alone that another tab keeps, and takes it up', async () => {
  const old = await launch(service);
  const {mail, userId} = await register(old, service);
  await old.written();
  const fresh = await launch(service);
  await fresh.loginManager.autoLogin();
  // Both tabs live on the same stored session, so this ends it for the old tab as well. The login
  // that follows stores a new one.
  await fresh.loginManager.logout();
  await fresh.loginManager.accountLogin(mail, PASSWORD, fresh.AccountType.EMAIL);
  await fresh.written();

  // The old tab clears a login that is no longer the stored one. Were the newer record removed
  // with it, the `autoLogin` below would find nothing.
  old.LoginContext.clearUser();
  await old.written();
  await old.loginManager.autoLogin();
  expect(old.LoginContext.isLoginUser(userId)).toBe(true);
});

test('answers that come after a logout belong to nobody', async () => {
  const app = await launch(service);
  await register(app, service);
  // The login asks for the record by itself.
  await vi.waitFor(() => expect(app.userZyDataStore.userZyData).not.toBeNull());
  const release = holdReplies();
  const late = Promise.allSettled([app.loginManager.manualUpdateUser(), app.userZyDataStore.getUserData()]);
  // Both requests must be on their way before the user leaves; otherwise nothing would arrive
  // late.
  await vi.waitFor(() => expect(release.held()).toBe(2));
  app.LoginContext.clearUser();
  release();
  await late;
  expect([app.LoginContext.isLogged(), app.userZyDataStore.userZyData]).toEqual([false, null]);

  const {userId} = await register(app, service);
  expect(app.LoginContext.getLoginUid()).toBe(userId);
  await app.userZyDataStore.getUserData();
  expect(app.userZyDataStore.userZyData).toMatchObject({
    honestPoint: 100,
    bzAccuracyRate: '0.0',
    userBlackIds: [],
  });
  // A change made only on this phone belongs to the user too, and has to vanish with the rest at
  // the logout.
  app.userZyDataStore.updateLocalBlackList(5, true);
  app.LoginContext.clearUser();
  expect([app.userZyDataStore.userZyData, app.userZyDataStore.isBlack(5)]).toEqual([null, false]);
});

test('a refresh brings the new profile and leaves the identity as it is', async () => {
  const app = await launch(service);
  await register(app, service);
  const {loginData} = app.LoginContext.getUserIdentity();
  // Changes the name directly at the service, so the app can learn of it only by asking.
  service.db.run('UPDATE user SET nickName = ? WHERE id = ?', '新名字', app.LoginContext.getLoginUid());
  const heard = record(app);
  await app.loginManager.manualUpdateUser();
  expect(app.LoginContext.getLoginUser().nickName).toBe('新名字');
  expect(app.LoginContext.getUserIdentity().loginData).toEqual(loginData);
  expect(heard).toEqual(['userDataUpdated']);
  // Nothing has changed since the last refresh, so this one sends no event and the list keeps its
  // single entry.
  await app.loginManager.manualUpdateUser();
  expect(heard).toHaveLength(1);
});

test('what the browser keeps of a login is encrypted', async () => {
  const app = await launch(service);
  await register(app, service);
  await app.written();
  const database = await new Promise<IDBDatabase>(resolve => {
    // Opens the database past the app's own reading code, to see the bytes as they lie there.
    const request = indexedDB.open('vault', 1);
    request.onsuccess = () => resolve(request.result);
  });
  const kept = await new Promise<any>(resolve => {
    const request = database.transaction('records').objectStore('records').get('login');
    request.onsuccess = () => resolve(request.result);
  });
  const {autoLoginToken} = app.LoginContext.getUserIdentity().loginData;
  // An empty or cut record would pass the next check without proving anything, so the length is
  // tested first.
  expect(kept.bytes.byteLength).toBeGreaterThan(autoLoginToken.length);
  // Latin-1 turns each byte into one character, so a token stored as plain text would show up in
  // the string.
  expect(Buffer.from(kept.bytes).toString('latin1')).not.toContain(autoLoginToken);
  expect(JSON.stringify(localStorage)).not.toContain(autoLoginToken);
});
