import {beforeEach, expect, test, vi} from 'vitest';
import {checkUserGroupPower, getGroupPowers, getPrivateGroupPowerConfig, initGroupPowers} from './groupPowers.ts';
import {init} from './I18n.ts';
import {provideLogin} from './login.ts';
import {initNavigation} from './navigation.ts';
import {named} from './pages.fixture.ts';
import {actionCheck, gotoCheck, initPowerConfig, needsLogin, needsSaved, powers, setShopPageCheck} from './powers.ts';
import {provideToast} from './Toast.ts';

const opened: unknown[] = [];
const told: string[] = [];
initNavigation({gotoPage: (name, pageData) => void opened.push([name, pageData])});
provideToast(text => told.push(text));
initPowerConfig({
  gotoConfig: {bill: needsLogin, listPage: needsLogin},
  actionConfig: {
    savePaiPan: needsLogin,
    reward: needsSaved,
    setDesc: {checks: {loginCheck: powers.isSaved, loginUserCheck: powers.isLoginUser}},
  },
});

beforeEach(async () => {
  await init();
  logIn(undefined);
  opened.length = told.length = 0;
});

const logIn = (userId: number | undefined, isLogging = false) =>
  provideLogin({isLogged: () => userId !== undefined, isLogging: () => isLogging, userId: () => userId});

test('a page behind a login opens for a user, and sends a guest to log in', async () => {
  await expect(gotoCheck(named('bill'), undefined, {id: 5})).rejects.toBe(powers.login);
  await gotoCheck(named('walletPage'));
  logIn(7);
  await gotoCheck(named('bill'), undefined, {id: 5});
  expect(opened).toEqual([
    ['loginPage', undefined],
    ['walletPage', undefined],
    ['bill', {id: 5}],
  ]);
});

test('while a login is under way the user is asked to wait, and nothing else happens', async () => {
  logIn(undefined, true);
  const onFail = vi.fn();
  await expect(gotoCheck(named('bill'), undefined, undefined, undefined, undefined, onFail)).rejects.toThrow();
  expect([opened, told, onFail.mock.calls]).toEqual([[], ['正在登录，请稍候'], []]);
});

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
  await actionCheck(name, param, 'data', undefined, done, onFail).catch(() => {});
  expect([told.length, onFail.mock.calls.length]).toEqual(refusal ? [1, 1] : [0, 0]);
});

test('the shop opens its own pages, whatever they need here', async () => {
  const open = vi.fn();
  setShopPageCheck(name => name === 'bill', open);
  await gotoCheck(named('bill'), undefined, {id: 1});
  setShopPageCheck(() => false);
  expect([open.mock.calls, opened]).toEqual([[['bill', {id: 1}]], []]);
});

test('groups hold the powers that the app and this edition give them', async () => {
  initGroupPowers(getPrivateGroupPowerConfig());
  const of = (...groups: (number | string)[]) => Object.keys(getGroupPowers(groups));
  expect([of(111), of('999'), of(123), of(5)]).toEqual([['listPage', 'savePaiPan'], ['listPage'], [], []]);
  provideLogin({groups: async () => [999]});
  expect([await checkUserGroupPower('listPage'), await checkUserGroupPower('savePaiPan')]).toEqual([true, false]);
  const toLoginPage = vi.fn();
  provideLogin({groups: () => Promise.reject(new Error('unreadable')), toLoginPage});
  expect([await checkUserGroupPower('listPage'), toLoginPage.mock.calls.length]).toEqual([false, 1]);
});
