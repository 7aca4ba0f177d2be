/*
 * Drives the router under fake timers and reads what it opened, from the list that `watchPages`
 * fills or from a navigator made by hand. The flags for a running navigation and for a first back
 * press belong to the router's module and outlive a test, so the cleanup lets their timers run
 * out.
 */
import {Platform} from 'react-native';
import {beforeEach, expect, test, vi} from 'vitest';
import {provideLogin} from './login.ts';
import {addPages, named, watchPages} from '../../testing/pages.ts';
import {AccessType, initTabPages} from './pages.ts';
import {router} from './router.ts';
import {provideToast} from './Toast.ts';

const Screen = () => null;
const opened = watchPages();
const told: string[] = [];
provideToast(text => told.push(text));

beforeEach(() => {
  vi.useFakeTimers();
  initTabPages({排盘: {page: Screen, icon: 'pan'}});
  addPages({
    loginPage: {screen: Screen, access: AccessType.ANON},
    help: {screen: Screen, access: AccessType.ANON},
    bill: {screen: Screen},
  });
  told.length = 0;
  // Ends the 500 ms lock of `push` and the 2 s wait for a second back press; otherwise the next
  // test's first push could be refused.
  return () => vi.advanceTimersByTime(10_000);
});

const unconfirmed = {settled: async () => false};
/**
 * Goes through `navigate`, which doesn't ask for the lock that the waiting `push` still holds.
 */
const toLoginPage = () => router.navigate(named('loginPage'));

test.each([
  ['a guest who asks for a page of their own', 'bill', {}, ['loginPage']],
  ['a guest who asks for a page open to anyone', 'help', {}, ['help']],
  ['a logged user', 'bill', {isLogged: () => true}, ['bill']],
  ['a user whose login is under way', 'bill', lateLogin(), ['bill']],
  ['a user whose login the service can’t confirm now', 'bill', unconfirmed, ['bill']],
  ['a tab', '排盘', {}, ['排盘']],
  ['a page that nobody registered', 'nothing', {}, []],
  ['a name that every object has', 'constructor', {isLogged: () => true}, []],
])('%s', async (_, page, login, expected) => {
  provideLogin({isLogged: () => false, settled: async () => true, toLoginPage, ...login});
  router.push(named(page));
  // Longer than the 50 ms of `lateLogin`; the async form also lets promise callbacks run between
  // timers.
  await vi.advanceTimersByTimeAsync(100);
  expect(opened.map(([name]) => name)).toEqual(expected);
});

// The lock runs from 0 to 500 ms. The push at 100 is refused without prolonging it, so the one at
// 600 opens.
test('a second push within half a second opens nothing', () => {
  router.push(named('help'));
  vi.advanceTimersByTime(100);
  router.push(named('help'));
  vi.advanceTimersByTime(500);
  router.push(named('help'));
  expect(opened).toEqual([['help'], ['help']]);
});

test('a page that comes where only the tabs are left lies over them, and not in their place', () => {
  const dispatch = vi.fn();
  // With index 0 `isRootRoute` is true, so `replace` dispatches PUSH.
  router.setAppNavigation({isReady: () => true, getRootState: () => ({index: 0, routes: []}), dispatch} as never);
  router.replace(named('help'));
  expect(dispatch.mock.calls.map(([{type}]) => type)).toEqual(['PUSH']);
});

// The wait begun at 0 ends at 2000, so the press at 2500 is a first one again. The third follows
// at once and ends the app.
test('on the first page only a second press within two seconds ends an Android app', () => {
  const end = vi.spyOn(router, 'exitApp').mockReturnValue();
  router.setAppNavigation({isReady: () => true, getRootState: () => ({index: 0})} as never);
  const {OS} = Platform;
  Platform.OS = 'android';
  router.goBack();
  vi.advanceTimersByTime(2500);
  router.goBack();
  expect([told, end.mock.calls.length]).toEqual([Array(2).fill('再按一次退出应用'), 0]);
  router.goBack();
  expect(end).toHaveBeenCalledOnce();
  Platform.OS = OS;
});

/** The state at the start, while the service is asked about the login that the phone keeps. */
function lateLogin() {
  let isLogged = false;
  const settled = async () => {
    await new Promise(resolve => setTimeout(resolve, 50));
    return (isLogged = true);
  };
  return {isLogged: () => isLogged, settled};
}
