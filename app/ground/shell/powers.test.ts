/*
 * Runs the checks of pages and actions against a login that the tests set themselves. The power
 * tables are filled once for the whole file, while the login and the collected toasts are reset
 * before each test. A guest's opening stays pending until `loginPageLeft` ends the wish, which is
 * how the tests play the login page. A refusal is recognised by the check object with which the
 * promise rejects.
 */
import {beforeEach, expect, test, vi} from 'vitest';
import {init} from './I18n.ts';
import {loginPageLeft, loginReason} from './loggedIn.ts';
import {provideLogin} from './login.ts';
import {addPages, named, watchPages} from '../../testing/pages.ts';
import {AccessType} from './pages.ts';
import {
  actionCheck,
  gotoCheck,
  gotoNamed,
  initPowerConfig,
  needsLogin,
  needsLoginFor,
  powers,
  setShopPageCheck,
} from './powers.ts';
import {provideToast} from './Toast.ts';

const opened = watchPages();
const told: string[] = [];
provideToast(text => told.push(text));
// The keys under `checks` serve only for the log; the check behind a key decides. They run in the
// order written, so `setDesc` asks for a saved chart before it asks for the user.
initPowerConfig({
  gotoConfig: {bill: needsLogin, order: needsLoginFor('登录后查看订单'), listPage: needsLogin},
  actionConfig: {
    reward: {checks: {savePaipanCheck: powers.isSaved}},
    setDesc: {checks: {loginCheck: powers.isSaved, loginUserCheck: powers.isLoginUser}},
  },
});

// `told` is emptied in place, because the toast callback writes to this same array.
beforeEach(async () => {
  await init();
  logIn(undefined);
  told.length = 0;
});

const logIn = (userId: number | undefined) =>
  provideLogin({isLogged: () => userId !== undefined, userId: () => userId});

test('a page behind a login opens for a user, and for a guest once they have logged in', async () => {
  const reasons: unknown[] = [];
  provideLogin({toLoginPage: () => reasons.push(loginReason())});
  // Not awaited here: it settles only when the login page is left. The guest leaves without a
  // login, so the check's `onFail` answers false and the check itself is thrown.
  const left = gotoCheck(named('bill'), undefined, {id: 4});
  await vi.waitFor(() => expect(reasons).toEqual(['登录后继续']));
  loginPageLeft();
  await expect(left).rejects.toBe(powers.login);
  // This name has no entry in the table, and `gotoCheck` doesn't look at `access`, so it opens
  // even for a guest.
  await gotoCheck(named('walletPage'));

  const first = gotoCheck(named('bill'), undefined, {id: 5});
  const second = gotoCheck(named('order'), undefined, {id: 6});
  await vi.waitFor(() => expect(reasons.at(-1)).toBe('登录后查看订单'));
  // The login must stand before the page is left, as `loginPageLeft` answers the wish with
  // `isLogged()` at that moment.
  logIn(7);
  loginPageLeft();
  await second;
  // A guest who is sent to log in twice wants what they pressed last.
  await expect(first).rejects.toBe(powers.login);
  await gotoCheck(named('bill'), undefined, {id: 7});
  expect(opened).toEqual([['walletPage'], ['order', {id: 6}], ['bill', {id: 7}]]);
});

test('a page that a link names asks for its access, too', async () => {
  // The login page is left as soon as it opens, still as a guest, so the wish ends with false.
  const toLoginPage = vi.fn(loginPageLeft);
  provideLogin({toLoginPage});
  addPages({walletPage: {screen: () => null}, help: {screen: () => null, access: AccessType.ANON}});
  await expect(gotoNamed('walletPage')).rejects.toBe(powers.login);
  await gotoNamed('help');
  await gotoNamed('constructor');
  logIn(7);
  await gotoNamed('walletPage');
  expect([toLoginPage.mock.calls.length, opened]).toEqual([1, [['help'], ['walletPage']]]);
});

// 0 fails `Number(id) > 0`; 8 counts as saved but isn't user 7, while '7' matches because ids are
// compared as strings. Names without an entry run unchecked.
test.each([
  ['reward', 0, '请先保存排盘'],
  ['reward', 88, undefined],
  ['setDesc', 0, '请先保存排盘'],
  ['setDesc', 8, '只有排盘人才能修改！'],
  ['setDesc', '7', undefined],
  ['qigua', undefined, undefined],
  ['constructor', undefined, undefined],
])('the action %s for %j', async (name, param, refusal) => {
  logIn(7);
  const done = vi.fn();
  const outcome = actionCheck(name, param, 'data', undefined, done);
  if (refusal) await expect(outcome).rejects.toHaveProperty('onFail');
  else await outcome;
  expect(done.mock.calls).toEqual(refusal ? [] : [['data']]);
  expect(told).toEqual(refusal ? [refusal] : []);

  // A caller that deals with the failure itself leaves nothing to say.
  const onFail = vi.fn();
  // The caller's `onFail` replaces the check's own, so no second toast appears, but the promise
  // still rejects.
  await actionCheck(name, param, 'data', undefined, done, onFail).catch(() => {});
  expect([told.length, onFail.mock.calls.length]).toEqual(refusal ? [1, 1] : [0, 0]);
});

test('the shop opens its own pages, whatever they need here', async () => {
  const open = vi.fn();
  // The shop is asked before the entry, so a guest gets through although `bill` needs a login.
  setShopPageCheck(name => name === 'bill', open);
  await gotoCheck(named('bill'), undefined, {id: 1});
  // The shop is kept in the module, so it is made to own nothing again.
  setShopPageCheck(() => false);
  expect([open.mock.calls, opened]).toEqual([[['bill', {id: 1}]], []]);
});
