import {afterAll, beforeEach, vi} from 'vitest';
import {openSession} from '../../service/ground/sessions.ts';
import {createUser, type MemberName, memberId} from '../../service/ground/account/index.ts';
import {type Settings, startService} from '../../service/server.ts';
import {configNetwork, configSocket} from '../ground/network/configNetwork.ts';
import {HttpConfigStore} from '../ground/network/HttpConfigStore.ts';
import {Config} from '../ground/shell/Config.ts';
import {ListenerManager} from '../ground/shell/ListenerManager.ts';
import {loginPageLeft} from '../ground/shell/loggedIn.ts';
import {provideLogin} from '../ground/shell/login.ts';
import {provideToast} from '../ground/shell/Toast.ts';
import {watchPages} from './pages.ts';

/**
 * The app's stores and pages with the real service behind them, for the tests of one file:
 * ```ts
 * const {service, logIn, told, opened} = await startApp();
 *
 * test('a note that the service refuses stays in the form', async () => {
 *   logIn(); // a new member; logIn(id) takes one whom you have made
 *   const notes = new NotesStore();
 *   await notes.save(' ');
 *   expect([notes.text, told, opened]).toEqual([' ', ['请写点什么'], []]);
 * });
 * ```
 * Its database is empty. `startApp({seed: true})` fills it, and `logIn('沈知微')` is then one of its members. `told` has what toasts
 * said, `opened` the pages that were opened. Each test begins as a guest, and a guest whom the app sends to log in comes back as
 * one, unless `toLogin` does something else. `network.ts` cuts or delays the way to the service.
 */
export async function startApp(settings: Partial<Settings> = {}) {
  const service = await startService({port: 0, seed: false, ...settings});
  afterAll(() => {
    // While time stands still the service can't wait for those whom it answers.
    vi.useRealTimers();
    return service.stop();
  });
  const domain = `localhost:${service.port}`;
  const domainCheckConfig = {...configNetwork.domainCheckConfig, domains: [domain]};
  Object.assign(Config.network, {domain, domains: [domain], retryPause: 10, startTime: 0});
  HttpConfigStore.init({...configNetwork, domain, domainCheckConfig}, {...configSocket, domain});

  /** What toasts said. */
  const told: string[] = [];
  provideToast(text => void told.push(text));

  /** The guest whom the app sends to the login page leaves it again, unless a test has them log in there. */
  const toLogin = vi.fn(loginPageLeft);

  /** Logs in a new member, the one with this id, or one of the seeded community. */
  function logIn(who: number | MemberName = createUser(service.db, {nickName: '沈'})) {
    const userId = typeof who === 'number' ? who : memberId(service.db, who);
    const loginData = openSession(service.db, userId, '');
    provideLogin({isLogged: () => true, userId: () => userId, loginData: () => loginData});
    ListenerManager.sendListener(ListenerManager.NAME.login, true);
    return userId;
  }

  function logOut() {
    provideLogin({isLogged: () => false, userId: () => undefined, loginData: () => undefined});
    ListenerManager.sendListener(ListenerManager.NAME.login, false);
  }

  beforeEach(() => {
    provideLogin({toLoginPage: toLogin});
    logOut();
    told.length = 0;
    toLogin.mockClear();
  });
  return {service, logIn, logOut, toLogin, told, opened: watchPages()};
}
