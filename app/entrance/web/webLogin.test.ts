/*
 * Plays logins and bindings that a web page posts against a real service, with the app launched as
 * on a new device. Each test creates its users in the service's own database, posts messages
 * through `onMessage` and then watches the login state of the app.
 */
import {afterAll, beforeAll, beforeEach, expect, test, vi} from 'vitest';
import {createUser} from '../../../service/ground/account/index.ts';
import {loginInfo} from '../../../service/ground/account/loginInfo.ts';
import {type Service, startService} from '../../../service/server.ts';
import {openSession} from '../../../service/ground/sessions.ts';
import {newDevice, register, launch} from '../../testing/launch.ts';
import {serviceAddress} from '../../ground/platform/address.ts';

let service: Service;
beforeAll(async () => {
  // Port 0 lets the system choose a free one, so that runs side by side do not collide.
  service = await startService({port: 0, seed: false});
});
afterAll(() => service.stop());
beforeEach(newDevice);

async function post(type: string, data: object, host = serviceAddress.host) {
  // Loaded at the time of the call, after the test has launched the app, and not with the imports
  // above.
  const {onMessage} = await import('./onMessage.ts');
  onMessage({nativeEvent: {data: JSON.stringify({type, data}), url: `http://${host}`}}, () => {});
}

test('a page that logs somebody in logs them in here, but never in place of somebody else', async () => {
  const app = await launch(service);
  const logIn = (nickName: string) => {
    const userId = createUser(service.db, {nickName});
    return {userId, user: loginInfo(service.db, userId, openSession(service.db, userId, nickName))};
  };
  const [first, second] = [logIn('先来'), logIn('后到')];
  await post('login', {user: first.user, loginType: 1}, 'elsewhere.example');
  // No waiting is needed: a message from a foreign host is turned away before anything
  // asynchronous starts.
  expect(app.LoginContext.isLogged()).toBe(false);
  await post('login', {user: first.user, loginType: 1});
  await vi.waitFor(() => expect(app.LoginContext.isLoginUser(first.userId)).toBe(true));
  await post('login', {user: second.user, loginType: 1});
  // A login that must not happen gives no event to wait for, so the test grants it 50 milliseconds
  // of real time.
  await new Promise(resolve => setTimeout(resolve, 50));
  expect(app.LoginContext.isLoginUser(first.userId)).toBe(true);
});

test('a phone number that a page has only claimed does not stay', async () => {
  const app = await launch(service);
  await register(app, service);
  const phoneNum = () => app.LoginContext.getLoginUser().phoneNum;
  await post('bind', {principal: '13800009999', principalType: 0});
  // The claimed number is there at once, because the order sets it before its first `await`. The
  // service's copy, which has no number, then replaces it.
  expect(phoneNum()).toBe('13800009999');
  await vi.waitFor(() => expect(phoneNum()).toBe(''));
});
