import {afterAll, beforeAll, beforeEach, expect, test, vi} from 'vitest';
import {action, openAction, slowAction} from '../../../service/ground/action.ts';
import {actions} from '../../../service/actions.ts';
import {type Service, startService} from '../../../service/server.ts';
import {openSession} from '../../../service/ground/sessions.ts';
import {emitter} from '../shell/ListenerManager.ts';
import {provideLogin} from '../shell/login.ts';
import {Config} from '../shell/Config.ts';
import {loginPageLeft} from '../shell/loggedIn.ts';
import {askOf} from './ask.ts';
import type {BaseHttp} from './BaseHttp.ts';
import {configNetwork, configSocket, courseConfigNetwork} from './configNetwork.ts';
import {HttpConfigStore} from './HttpConfigStore.ts';
import type {DomainConfig} from './DomainConfig.ts';
import {HttpConnection} from './HttpConnection.ts';
import {HttpManager} from './HttpManager.ts';
import {provideStatusIndicator} from './indicators.ts';
import {initAppNetWork, initSysNetWork} from './initNetWork.ts';

let answer: object = {};
let places = 0;
const live = {
  mine: action({}, (_, {userId}) => ({userId})),
  answer: openAction({}, () => answer),
  join: slowAction({}, async () => ({places: ++places})),
};

let service: Service;
let config: DomainConfig;
const shown: string[] = [];
/** The fate of the next replies on their way back. */
let lost: ('silence' | 'gateway')[] = [];
const sent: {url: string; method: string; body?: string; headers: Record<string, string>}[] = [];
const reach = globalThis.fetch;
vi.stubGlobal('fetch', async (url: string, options: any = {}) => {
  sent.push({url, ...options});
  const reply = await reach(url, options);
  const fault = lost.shift();
  if (fault === 'silence') throw new TypeError('Failed to fetch');
  return fault ? new Response('<html>502</html>', {status: 502}) : reply;
});

beforeAll(async () => {
  Object.assign(actions, {live});
  Object.assign(Config.network, {retryPause: 10, startTime: 0});
  service = await startService({port: 0, seed: false});
  const host = `localhost:${service.port}`;
  config = {...configNetwork, domain: host, domainCheckConfig: {...configNetwork.domainCheckConfig!, domains: [host]}};
  await initAppNetWork(config, configSocket, 'phone', 'Sx', 10);
  provideStatusIndicator({
    show: ({type, text, timeout}) => void shown.push(`${type} ${text} ${timeout}`),
    hide: () => void shown.push('hide'),
  });
});
afterAll(() => service.stop());
beforeEach(() => {
  shown.length = sent.length = 0;
});

/** Test actions are no part of the contract. */
const post = (client: BaseHttp, name: keyof typeof live): Promise<any> => (client.post as Function)('live', name);

test('a request carries the user, the fixed parameters and what other modules add', async () => {
  const loginData = openSession(service.db, 7, '');
  provideLogin({isLogged: () => true, loginData: () => loginData});
  HttpManager.addHeaderParams('token', async () => ({token: 'Guest'}));
  expect(await post(new HttpConnection(), 'mine')).toEqual({isSucc: 1, userId: 7});
  expect(Object.fromEntries(new Headers(sent[0].headers))).toMatchObject({
    token: 'Guest',
    'app-info': 'phone',
    touroku: 'ltufs',
  });
  expect(Object.fromEntries(new URLSearchParams(sent[0].body))).toMatchObject({
    module: 'live',
    action: 'mine',
    rqType: 'ajax',
    appName: 'Sx',
    appId: '10',
    gid: '6',
    cookie: expect.stringContaining(loginData.hash),
  });
  provideLogin({isLogged: () => false, loginData: () => undefined});
});

test('a refusal ends the indicator with its text, and asks for a binding where one is due', async () => {
  const bindings: unknown[] = [];
  const subscription = emitter.addListener('forcedBindingUserInfo', binding => bindings.push(binding));
  answer = {isSucc: -1, succText: '人数已满', data: {forcedBindingType: 'PHONE'}};
  const failure = {code: -1, msg: '人数已满', data: {forcedBindingType: 'PHONE'}};
  await expect(post(new HttpConnection(), 'answer')).rejects.toEqual(failure);
  expect(shown).toEqual(['load  20000', 'hide', 'error 人数已满 2000']);
  expect(bindings).toEqual([{forcedBindingType: 'PHONE'}]);
  subscription.remove();

  shown.length = 0;
  await expect(post(new HttpConnection().setShowState(false), 'answer')).rejects.toEqual(failure);
  expect(shown).toEqual([]);
});

test('a guest logs in and has what they asked for then; one who stays a guest is told nothing more', async () => {
  const toLoginPage = vi.fn(loginPageLeft);
  provideLogin({toLoginPage});
  HttpManager.addParseResponse('toLogin', {checkType: () => true, onResp: ({code}) => code !== 403});
  await expect(post(new HttpConnection(), 'mine')).rejects.toMatchObject({code: 403, msg: ''});
  expect([toLoginPage.mock.calls.length, shown]).toEqual([1, ['load  20000', 'hide']]);

  toLoginPage.mockImplementationOnce(() => {
    const loginData = openSession(service.db, 7, '');
    provideLogin({isLogged: () => true, userId: () => 7, loginData: () => loginData});
    loginPageLeft();
  });
  expect(await post(new HttpConnection(), 'mine')).toMatchObject({userId: 7});
  provideLogin({isLogged: () => false, userId: () => undefined, loginData: () => undefined});
});

test('a bad status reads as a failure', async () => {
  const msg = '请求失败，网络状态异常，请稍后再试。状态码：404';
  await expect(new HttpConnection().get('/nothing')).rejects.toMatchObject({code: 404, msg});
});

test('a host that is not ours is asked for nothing', async () => {
  await expect(new HttpConnection().get(`http://127.0.0.2:${service.port}/test/testbbs.jsp`)).rejects.toBe(
    '校验未通过',
  );
  expect(sent).toEqual([]);
});

test.each(['silence', 'gateway'] as const)('a place is taken once, though %s hides the reply', async fault => {
  lost = [fault];
  const before = places;
  expect(await post(new HttpConnection(), 'join')).toEqual({isSucc: 1, places: before + 1});
  expect(sent).toHaveLength(2);
  lost = [fault, fault];
  await expect(post(new HttpConnection(), 'join')).rejects.toHaveProperty('msg');
  expect(sent).toHaveLength(4);
  // A second press gets the answer to the first one.
  expect((await post(new HttpConnection(), 'join')).places).toBe(before + 2);
});

test('a dead connection ends with a text for the user', async () => {
  const dead = {
    ...config,
    domainCheckConfig: {...config.domainCheckConfig!, domainKey: 'dead', domains: ['localhost:1']},
  };
  await initSysNetWork(dead, 'deadApp');
  await expect(post(new HttpConnection('deadApp'), 'answer')).rejects.toEqual({msg: '网络异常，请检查网络后再试'});
});

test("a sub-app's request goes to its own hosts, and each reply into its own characters", async () => {
  const host = `127.0.0.1:${service.port}`;
  const course = {...courseConfigNetwork.domainCheckConfig!, domains: [host]};
  await initSysNetWork({...courseConfigNetwork, language: 'zh_TW', domainCheckConfig: course}, 'courseApp');
  answer = {text: '辛丑年的龙'};
  const [traditional, simplified] = await Promise.all([
    post(new HttpConnection('course'), 'answer'),
    post(new HttpConnection(), 'answer'),
  ]);
  expect(traditional.text).toBe('辛丑年的龍');
  expect(simplified.text).toBe('辛丑年的龙');
  expect(new URL(sent[0].url).host).toBe(host);
  await (askOf('course') as Function)('live', 'answer');
  expect([new URL(sent[2].url).host, new URLSearchParams(sent[2].body).get('gid')]).toEqual([host, '125']);
  expect(HttpConfigStore.getDomainConfig('courseApp')).toBe(HttpConfigStore.getDomainConfig('course'));
});
