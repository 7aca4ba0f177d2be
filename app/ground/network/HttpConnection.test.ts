/*
 * Drives the client against a real service on a local port, with test actions added to its list.
 * The stubbed `fetch` records each attempt in `sent` and takes its fate from `lost`, so a test can
 * let the service do the work and still lose the reply. Toasts land in `told`, and page openings
 * in the mocks of `page`. `beforeEach` resets these and the login, but not the order counter or
 * the answers that the phone keeps, so tests compare with `before` and use user ids of their own.
 */
import {afterAll, beforeAll, beforeEach, expect, test, vi} from 'vitest';
import {action, list, openAction, reading, refuse, slowAction, whole} from '../../../service/ground/action.ts';
import {actions} from '../../../service/actions.ts';
import {type Service, startService} from '../../../service/server.ts';
import {closeSessions, openSession} from '../../../service/ground/sessions.ts';
import {emitter} from '../platform/emitter.ts';
import {Config} from '../shell/Config.ts';
import {loginPageLeft, loginReason} from '../shell/loggedIn.ts';
import {currentLogin, provideLogin} from '../shell/login.ts';
import {initNavigation} from '../shell/navigation.ts';
import {addPages} from '../../testing/pages.ts';
import {AccessType} from '../shell/pages.ts';
import {provideToast} from '../shell/Toast.ts';
import {ask, Refused} from './ask.ts';
import {DomainUtil} from './DomainUtil.ts';
import {provideBindingPage} from './forcedBinding.ts';
import {keepAnswers} from './cache/keepAnswers.ts';
import {HttpConnection} from './HttpConnection.ts';
import {providePublicState} from './indicators.ts';
import {deliver} from './transport.ts';
import {migrate} from '../../../service/ground/migrate.ts';

/**
 * Counts how often the service has really carried out an order, which shows whether a retry was
 * done twice.
 */
let orders = 0;
/**
 * The replies of actions wrapped in `reading` may be recalled by the phone later on; `order` and
 * `block` change something and must never be answered that way.
 */
const shop = {
  order: openAction({}, (_, {db}) => {
    db.run('UPDATE stock SET left = left - 1');
    return {orders: ++orders};
  }),
  block: openAction({personId: whole()}, ({personId}, {db}) => {
    db.run('INSERT OR IGNORE INTO blocked VALUES (?)', personId);
    return {};
  }),
  letOut: openAction({personId: whole()}, ({personId}, {db}) => {
    db.run('DELETE FROM blocked WHERE id = ?', personId);
    return {};
  }),
  mine: reading(action({}, (_, {userId}) => ({userId}))),
  secret: action({}, (_, {userId}) => ({key: userId}), {isSecret: true}),
  answer: reading(openAction({ids: list(whole())}, () => answer ?? refuse('没有找到'))),
  slow: slowAction({}, () => new Promise<object>(resolve => setTimeout(resolve, 300, {}))),
};
/**
 * Read by the `answer` action when it is called, so a test changes the reply by assigning here.
 * With `undefined` the action refuses.
 */
let answer: object | undefined = {};

/** Test actions are no part of the contract. */
const call = (client: HttpConnection, name: keyof typeof shop, params?: object): Promise<any> =>
  (client.syncPostAction as Function).call(client, 'shop', name, params);

let service: Service;
const told: string[] = [];
const sent: {url: string; body: string; headers: Record<string, string>}[] = [];
/** The fate of the next replies on their way back. */
let lost: ('reply' | 'html' | 'proxy' | 'never')[] = [];

/**
 * Taken before the stub is set, as the stub would otherwise call itself.
 */
const reach = globalThis.fetch;
vi.stubGlobal('fetch', async (url: string, options: any = {}) => {
  sent.push({url, ...options});
  // One fate is used up per attempt, retries included. An empty list lets the reply through.
  const fault = lost.shift();
  // This attempt never reaches the service and ends only when the client aborts it.
  if (fault === 'never') return new Promise((_, end) => options.signal.addEventListener('abort', end));
  // For the other fates the service has done its work by now; only the reply is replaced or lost.
  const reply = await reach(url, options);
  if (fault === 'reply') throw new TypeError('Failed to fetch');
  if (fault === undefined) return reply;
  return new Response(fault === 'html' ? '<html>502</html>' : '{"error":"Bad Gateway"}', {status: 502});
});

/**
 * By default the login page is left at once without a login; a test that wants one replaces the
 * next call.
 */
const page = {login: vi.fn(loginPageLeft), forget: vi.fn(), open: vi.fn(), bind: vi.fn()};

beforeAll(async () => {
  keepAnswers();
  Object.assign(actions, {shop});
  // With port 0 the system chooses, so the client's host can be set only after the start, and the
  // tables need the started service's database.
  service = await startService({port: 0, seed: false});
  migrate(service.db, {
    stock: [
      'CREATE TABLE stock (left INTEGER); INSERT INTO stock VALUES (9); CREATE TABLE blocked (id INTEGER PRIMARY KEY)',
    ],
  });
  const host = `localhost:${service.port}`;
  // A short pause and no allowance for a starting service keep failures quick: a request is given
  // up after two attempts.
  Object.assign(Config.network, {agreement: 'http://', domains: [host], retryPause: 10, startTime: 0});
  DomainUtil.initDomains('easy', [host]);
  provideToast(text => told.push(text));
  provideBindingPage({open: page.bind});
  initNavigation({gotoPage: page.open});
  addPages({billPage: {screen: () => null, access: AccessType.ANON}});
  provideLogin({toLoginPage: page.login, cancellation: page.forget});
});
afterAll(() => service.stop());
beforeEach(() => {
  logIn(undefined);
  told.length = sent.length = 0;
  lost = [];
  answer = {};
  vi.clearAllMocks();
});

/**
 * Opens a real session in the service's database, so the identity sent is one that the service
 * accepts. `undefined` makes the user a guest and returns nothing, so only calls with an id may
 * use the result.
 */
function logIn(userId: number | undefined) {
  const loginData = userId === undefined ? undefined : openSession(service.db, userId, '');
  provideLogin({isLogged: () => userId !== undefined, userId: () => userId, loginData: () => loginData});
  return loginData!;
}

test('an order whose reply is lost is made once', async () => {
  // The first attempt raises the counter and loses its reply; the second gets the stored answer,
  // so two are sent and the counter rises by one.
  lost = ['reply'];
  const before = orders;
  expect(await call(new HttpConnection(), 'order')).toEqual({isSucc: 1, orders: before + 1});
  expect(sent).toHaveLength(2);
  expect(orders).toBe(before + 1);
});

test('whoever presses the button again after a silence gets the answer to the first press, and after that a new one', async () => {
  // Both attempts of the first press are lost. The second press is therefore the third request and
  // still gets `before + 1`; the third press follows an answer and counts as new.
  lost = ['reply', 'reply'];
  const before = orders;
  await expect(call(new HttpConnection(), 'order')).rejects.toBeDefined();
  expect((await call(new HttpConnection(), 'order')).orders).toBe(before + 1);
  expect((await call(new HttpConnection(), 'order')).orders).toBe(before + 2);
});

test('what was undone since the silence is done anew, and nothing else is done twice', async () => {
  // Two losses go to the order and two to the block, so both were done but stayed unanswered.
  lost = Array(4).fill('reply');
  const before = orders;
  await expect(call(new HttpConnection(), 'order')).rejects.toBeDefined();
  await expect(call(new HttpConnection(), 'block', {personId: 7})).rejects.toBeDefined();
  await call(new HttpConnection(), 'letOut', {personId: 8});
  // Undoes the block whose answer was lost. Were the next press answered from memory, the table
  // would stay empty; the order was not undone, so it still gets its first answer.
  await call(new HttpConnection(), 'letOut', {personId: 7});
  await call(new HttpConnection(), 'block', {personId: 7});
  expect(service.db.all('SELECT id FROM blocked')).toEqual([{id: 7}]);
  expect((await call(new HttpConnection(), 'order')).orders).toBe(before + 1);
});

test('whoever presses again minutes later means another one', async () => {
  lost = ['reply', 'reply'];
  const before = orders;
  await expect(call(new HttpConnection(), 'order')).rejects.toBeDefined();
  // 130 seconds on, the same press is no longer tied to the unanswered one, so the counter goes up
  // twice.
  const later = vi.spyOn(Date, 'now').mockReturnValue(Date.now() + 130_000);
  expect((await call(new HttpConnection(), 'order')).orders).toBe(before + 2);
  later.mockRestore();
});

test('a press stays the same also where the app should have known the answer by itself, and its code was missing', async () => {
  const client = new HttpConnection();
  // Stands for an answer from the phone itself whose code cannot be loaded. The call then goes to
  // the service, and the press must still be recognised when another client repeats it.
  client.withoutNetwork = async () => Promise.reject(new TypeError('Failed to fetch module'));
  lost = ['reply', 'reply'];
  const before = orders;
  await expect(call(client, 'order')).rejects.toBe('网络异常，请检查网络后再试');
  expect((await call(new HttpConnection(), 'order')).orders).toBe(before + 1);
});

test.each(['reply', 'html', 'proxy'] as const)('a %s that stays away is told once, after two attempts', async fault => {
  lost = [fault, fault];
  await expect(call(new HttpConnection(), 'mine')).rejects.toBe('网络异常，请检查网络后再试');
  expect(sent).toHaveLength(2);
  expect(told).toEqual(['网络异常，请检查网络后再试']);
  const client = new HttpConnection();
  // With both flags off the caller gets the code and text as an object instead of the bare text.
  client.rejectText = client.autoGotoError = false;
  lost = [fault, fault];
  await expect(call(client, 'mine')).rejects.toEqual({errorCode: -1, errorText: '网络异常，请检查网络后再试'});
});

test('the overlay stays until the last attempt has ended', async () => {
  const overlay: string[] = [];
  providePublicState({
    showState: () => overlay.push(`shown, ${sent.length} sent`),
    closeState: () => overlay.push(`closed, ${sent.length} sent`),
  });
  // The two losses cover both attempts. The overlay has to open before the first and must not
  // close between them.
  lost = ['reply', 'reply'];
  await expect(call(new HttpConnection(), 'mine')).rejects.toBe('网络异常，请检查网络后再试');
  expect(overlay).toEqual(['shown, 0 sent', 'closed, 2 sent']);
});

test('a service that is just starting again is hardly felt', async () => {
  let isUp = false;
  setTimeout(() => (isUp = true), 700);
  // This is the recording stub, not the real `fetch`, and it has to be put back at the end.
  const fetch = globalThis.fetch;
  vi.stubGlobal('fetch', (url: string, options: object) =>
    isUp ? fetch(url, options) : Promise.reject(new TypeError('refused')),
  );
  // The service refuses for 700 ms. Attempts 100 ms apart within an allowance of 5000 reach it
  // once it is up, and the caller notices nothing. The settings are shared, so they are put back
  // afterwards.
  Object.assign(Config.network, {retryPause: 100, startTime: 5000});
  expect(await call(new HttpConnection(), 'answer')).toEqual({isSucc: 1});
  Object.assign(Config.network, {retryPause: 10, startTime: 0});
  vi.stubGlobal('fetch', fetch);
});

test('who has waited for long is told for what, and may leave without another word', async () => {
  const offered: string[] = [];
  const offerToLeave = (text: string, leave: () => void) => {
    offered.push(text);
    leave();
  };
  providePublicState({offerToLeave});
  lost = ['never'];
  // The fake clock must run before the call, so that the client's timers are set on it.
  vi.useFakeTimers();
  // The expectation is attached before the clock moves, so the rejection finds a handler at once.
  // Leaving ends the request: no retry and no toast.
  const pressed = expect(call(new HttpConnection(), 'order')).rejects.toBeDefined();
  await vi.advanceTimersByTimeAsync(8000);
  await pressed;
  vi.useRealTimers();
  expect([offered.length, told, sent.length]).toEqual([1, [], 1]);
});

test('a service that says nothing is given up after the time limit', async () => {
  // The action takes 300 ms and the limit is 50, so the one attempt allowed is aborted.
  const client = new HttpConnection({...Config.network, timeout: 50, retryNum: 0});
  await expect(call(client, 'slow')).rejects.toBe('网络异常，请检查网络后再试');
  expect(sent).toHaveLength(1);
});

test('the parameters travel sorted, with the identity behind them as it is', async () => {
  const {hash, jsessionId} = logIn(7);
  expect(await call(new HttpConnection(), 'mine')).toEqual({isSucc: 1, userId: 7});
  const cookie = `&cookie=bbsUserId=7;bbsUserHash=${hash};bbsAutoLogin=1;JSESSIONID=${jsessionId}`;
  expect(sent[0].body).toBe(`action=mine&appChannel=&appName=Sx&gid=6&module=shop&rqType=ajax${cookie}`);
  expect(sent[0].headers).toMatchObject({touroku: 'ltufs', timeout: '20000', 'hot-version': '1.0.0'});

  // With this login data the body ends after `rqType`, without a cookie. The list is sorted as
  // text, 10, 2, 9, the undefined value is left out, and the given `gid` 5 replaces the usual 6.
  // The slice cuts the emoji in half, and the lone half travels as the replacement character
  // %EF%BF%BD.
  provideLogin({loginData: () => ({uid: 1, hash: 'guest', jsessionId: '', autoLoginToken: ''})});
  await call(new HttpConnection(), 'answer', {
    ids: [10, 9, 2],
    pid: 3,
    gid: 5,
    record: {a: '&'},
    none: undefined,
    half: '好😀'.slice(0, 2),
  });
  expect(sent[1].body).toBe(
    'action=answer&appChannel=&appName=Sx&gid=5&half=%E5%A5%BD%EF%BF%BD&ids=10&ids=2&ids=9&module=shop&pid=3&record=%7B%22a%22%3A%22%26%22%7D&rqType=ajax',
  );
});

// `told` is the toast, `fails` what the call rejects with, and `quietly` what it still rejects
// with when `autoGotoError` is off.
test.each<[object, {told?: string; fails?: unknown; quietly?: unknown}]>([
  [{isSucc: 1}, {}],
  [{isSucc: '1'}, {}],
  [{isSucc: 2, succText: '已收藏'}, {told: '已收藏'}],
  [
    {isSucc: 3, succText: '不行'},
    {told: '不行', fails: '不行'},
  ],
  [
    {isSucc: -1, succText: '不行'},
    {told: '不行', fails: '不行'},
  ],
  [
    {errorCode: 500, errorMessage: 'java.lang'},
    {told: '服务器异常，请稍后再试', fails: '服务器异常，请稍后再试', quietly: '服务器异常，请稍后再试'},
  ],
  [
    {errorCode: 7, errorMessage: '参数错误'},
    {told: '参数错误', fails: '参数错误', quietly: '参数错误'},
  ],
  [{isSucc: 0}, {fails: undefined}],
])('the reply %j reaches the caller and the user as it should', async (reply, outcome) => {
  answer = reply;
  const loud = call(new HttpConnection(), 'answer');
  // Asks whether the key is there, not for its value: the last row must reject, and with
  // `undefined`.
  if ('fails' in outcome) await expect(loud).rejects.toBe(outcome.fails);
  else expect(await loud).toMatchObject(reply);
  expect(told).toEqual(outcome.told ? [outcome.told] : []);
  expect(sent).toHaveLength(1);

  const quiet = new HttpConnection();
  // Refusals by `isSucc` now resolve to the reply itself, while those with an `errorCode` still
  // reject. No second toast may appear in either case.
  quiet.autoGotoError = false;
  const result = call(quiet, 'answer');
  if (outcome.quietly) await expect(result).rejects.toBe(outcome.quietly);
  else expect(await result).toMatchObject(reply);
  expect(told).toHaveLength(outcome.told ? 1 : 0);
});

test('a guest who needs a login logs in first, and has what they asked for then', async () => {
  // The service refuses a guest, the login page opens and is left without a login, so the call
  // ends silently and is not sent again.
  await expect(call(new HttpConnection(), 'mine')).rejects.toBeUndefined();
  expect([page.login.mock.calls.length, told, sent.length]).toEqual([1, [], 1]);

  const client = new HttpConnection();
  client.setRequireLogin(false);
  await expect(call(client, 'mine')).rejects.toBe('请先登录');
  expect(page.login).toHaveBeenCalledOnce();

  const reasons: unknown[] = [];
  // The reason can be read only while the login page is open. Logging in before `loginPageLeft`
  // makes the waiting request go out again, now as user 7.
  page.login.mockImplementationOnce(() => {
    reasons.push(loginReason());
    logIn(7);
    loginPageLeft();
  });
  expect(await (ask as Function)('shop', 'mine', {}, {tells: true, reason: '登录后查看订单'})).toMatchObject({
    userId: 7,
  });
  expect(reasons).toEqual(['登录后查看订单']);
});

test('what was pressed in a session that has ended is not done for the next user', async () => {
  logIn(7);
  // The session ends at the service only, so the phone still sends the request as user 7. User 8
  // logs in after that, and the single entry in `sent` proves that nothing was repeated in their
  // name.
  closeSessions(service.db, 7);
  provideLogin({checkSession: async () => void logIn(undefined)});
  page.login.mockImplementationOnce(() => {
    logIn(8);
    loginPageLeft();
  });
  await expect(call(new HttpConnection(), 'mine')).rejects.toBeUndefined();
  expect(sent).toHaveLength(1);
  // `beforeEach` does not reset the session check, so later tests would be logged out by it.
  provideLogin({checkSession: async () => {}});
});

test('before the automatic login has an answer requests go out as the user whose login the phone keeps', async () => {
  const kept = openSession(service.db, 7, '');
  const {identity} = currentLogin;
  // The user is a guest by `isLogged`, yet the kept session is what the request carries, so the
  // service answers for user 7.
  provideLogin({identity: async () => kept});
  expect(await call(new HttpConnection(), 'mine')).toMatchObject({userId: 7});
  provideLogin({identity});
});

test('the waiting sign goes with the last of those who have shown it', async () => {
  const overlay: string[] = [];
  providePublicState({showState: () => overlay.push('shown'), closeState: () => overlay.push('closed')});
  answer = {};
  // Another call than the one above, whose answer the service still has.
  const slow = call(new HttpConnection(), 'slow', {time: 2});
  const quiet = new HttpConnection();
  // This call takes no part in the overlay. The loud one after it ends while the slow one still
  // waits, so its end must not close the overlay.
  quiet.isShowState = false;
  await call(quiet, 'answer');
  await call(new HttpConnection(), 'answer');
  expect(overlay).toEqual(['shown', 'shown']);
  await slow;
  expect(overlay).toEqual(['shown', 'shown', 'closed']);
});

test('a reply sends the user to the page that it names', async () => {
  answer = {isSucc: 0, redirectPage: 'loginPage'};
  await expect(call(new HttpConnection(), 'answer')).rejects.toBeUndefined();
  expect([page.forget, page.login, page.open].map(({mock}) => mock.calls.length)).toEqual([1, 1, 0]);

  // A page named in the reply makes the call reject even though `isSucc` is 1, as the user is
  // taken elsewhere. The page opens a little later, hence the polling.
  answer = {isSucc: 1, redirectPage: 'billPage', id: 5};
  await expect(call(new HttpConnection(), 'answer')).rejects.toBeUndefined();
  await expect.poll(() => page.open.mock.calls[0]?.slice(0, 2)).toEqual(['billPage', answer]);

  const client = new HttpConnection();
  // Without the automatic opening the caller gets the reply as it is.
  client.autoGotoPage = client.autoGotoError = false;
  expect(await call(client, 'answer')).toEqual(answer);
  expect(page.open).toHaveBeenCalledOnce();
});

// The type may come as a name or a number: "PHONE" gives 0 and 1 gives "EMAIL". Unknown ones give
// 1, and "constructor" must count as unknown although plain objects inherit that name.
test.each([
  ['PHONE', '0'],
  [1, 'EMAIL'],
  ['constructor', '1'],
  [9, '1'],
])('a forced binding of type %s opens the page for %s', async (forcedBindingType, accountType) => {
  answer = {forcedBindingType, errorMessage: '请先绑定'};
  await expect(call(new HttpConnection(), 'answer')).rejects.toBe('请先绑定');
  expect(page.bind.mock.calls[0][0]).toMatch(new RegExp(`accountType=${accountType}$`));
});

test('a page that fails to open does not repeat what the service has done', async () => {
  answer = {forcedBindingType: 1};
  // The error arises after the service has answered. It is reported like a network fault but must
  // not cause another attempt.
  page.bind.mockImplementationOnce(() => {
    throw new Error('no navigator');
  });
  await expect(call(new HttpConnection(), 'answer')).rejects.toBe('网络异常，请检查网络后再试');
  expect(sent).toHaveLength(1);
});

test('an address on a host of the group goes to the one that is current', async () => {
  const {domains} = Config.network;
  // The old host belongs to this client's list but is not the current one, so it is swapped while
  // path and query stay.
  const client = new HttpConnection({...Config.network, domains: ['old.example', ...domains]});
  await client.syncGetDataSource('https://old.example/config/sx/ios.json?v=1');
  expect(sent[0].url).toBe(`http://${domains[0]}/config/sx/ios.json?v=1`);
});

test('the last reply to a request is at hand before the fresh one, for the same user only', async () => {
  const read = async () => {
    const heard: unknown[] = [];
    // Called before the promise settles, so a stored reply stands in front of the fresh one: one
    // entry on the first read, two on the second. User 12 gets only their own.
    const onStored = (reply: unknown) => void heard.push(reply);
    heard.push(await (ask as Function)('shop', 'mine', {}, {onStored}));
    return heard;
  };
  logIn(11);
  const fresh = {isSucc: 1, userId: 11};
  expect(await read()).toEqual([fresh]);
  expect(await read()).toEqual([fresh, fresh]);
  logIn(12);
  expect(await read()).toEqual([{isSucc: 1, userId: 12}]);
});

test('a reply that lets its reader into the account is not kept as something that was read', async () => {
  logIn(41);
  expect(await (ask as Function)('shop', 'secret')).toMatchObject({key: 41});
  // More losses than the attempts need, so no reply can slip through. A kept reply would resolve
  // here instead of rejecting.
  lost = Array(9).fill('reply');
  await expect((ask as Function)('shop', 'secret')).rejects.toMatchObject({isUnanswered: true});
  lost = [];
});

// Both calls reject with the same message, code and data. Only the press shows a toast, and `told`
// on the refusal says that the user has already read it.
test.each([
  ['a question of the page itself', {}, [], false],
  ['a press of the user', {tells: true}, ['库存不足'], true],
])('a refusal of %s brings its words along', async (_, options, heard, isTold) => {
  answer = {isSucc: -1, succText: '库存不足', code: 7, data: {left: 0}};
  const refusal = await (ask as Function)('shop', 'answer', {}, options).catch((error: unknown) => error);
  expect(refusal).toBeInstanceOf(Refused);
  expect(refusal).toMatchObject({message: '库存不足', code: 7, data: {left: 0}, told: isTold});
  expect(told).toEqual(heard);
});

test('what was read is read again without a network, until its user leaves; what was done never counts as done again', async () => {
  logIn(21);
  answer = {list: [1, 2]};
  await call(new HttpConnection(), 'answer');
  await call(new HttpConnection(), 'order');
  const heard = vi.fn();
  const listener = emitter.addListener('answeredByPhone', heard);
  // Nine losses outlast the attempts of one call; what is left over is cleared before the line has
  // to work again.
  const cut = () => void (lost = Array(9).fill('reply'));
  cut();
  expect(await call(new HttpConnection(), 'answer')).toMatchObject({list: [1, 2]});
  lost = [];
  // The second time it finds nothing left to do.
  for (let time = 0; time < 2; time++) await call(new HttpConnection(), 'block', {personId: 9});
  for (const act of ['order', 'block'] as const) {
    cut();
    await expect(call(new HttpConnection(), act, {personId: 9})).rejects.toBeDefined();
  }
  // Another user must not see what user 21 has read. The logout event then drops the kept replies,
  // so user 21 finds nothing after logging in again.
  logIn(22);
  cut();
  await expect(call(new HttpConnection(), 'answer')).rejects.toBeDefined();
  emitter.emit('loginListener', false);
  logIn(21);
  cut();
  await expect(call(new HttpConnection(), 'answer')).rejects.toBeDefined();
  // Exactly one event: the first recall succeeded, and no later call was answered by the phone.
  expect(heard.mock.calls).toEqual([[{question: expect.any(String), at: expect.any(Number), isPressed: true}]]);
  listener.remove();
  lost = [];
});

test('who is connected to nothing reads soon what they have read before', async () => {
  // Only the timeouts are faked, and they also move with real time, so the real exchange with the
  // service can go on.
  vi.useFakeTimers({toFake: ['setTimeout', 'clearTimeout'], shouldAdvanceTime: true});
  logIn(31);
  answer = {list: [3]};
  await call(new HttpConnection(), 'answer');
  lost = ['never'];
  const again = call(new HttpConnection(), 'answer');
  // The clock may jump only once the second request is out and hanging.
  await vi.waitFor(() => expect(sent).toHaveLength(2));
  await vi.advanceTimersByTimeAsync(7000);
  vi.useRealTimers();
  expect(await again).toMatchObject({list: [3]});
});

test('a line that breaks once brings back nothing from before the latest press', async () => {
  const {retryPause, startTime} = Config.network;
  logIn(33);
  answer = {signedIn: false};
  await call(new HttpConnection(), 'answer');
  // The phone still keeps `false` from the first call. One lost reply must lead to a retry, which
  // brings `true`, and not to the kept answer.
  answer = {signedIn: true};
  lost = ['reply'];
  Object.assign(Config.network, {retryPause: 1000, startTime: 8000});
  const seen = await call(new HttpConnection(), 'answer');
  Object.assign(Config.network, {retryPause, startTime});
  expect(seen).toMatchObject({signedIn: true});
});

test('what the service no longer shows is forgotten by the phone', async () => {
  logIn(32);
  answer = {list: [4]};
  await call(new HttpConnection(), 'answer');
  // The service now refuses, and that answer removes the kept list. With the line cut afterwards
  // nothing is left to recall.
  answer = undefined;
  await expect(call(new HttpConnection(), 'answer')).rejects.toBeDefined();
  lost = Array(9).fill('reply');
  await expect(call(new HttpConnection(), 'answer')).rejects.toBeDefined();
  lost = [];
});

test('who leaves while the phone looks for an earlier answer waits for no network any more', async () => {
  // Offline, the request would wait for the network to return. `recall` aborts the signal while it
  // looks and finds nothing, so the signal has to count after the search as well, or the promise
  // would stay open.
  const line = vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false);
  const leaving = new AbortController();
  const silence = deliver({
    domainKey: Config.network.domainKey,
    attempt: () => Promise.reject(new TypeError('Failed to fetch')),
    recall: async () => void leaving.abort(),
    sayOffline: () => {},
    signal: leaving.signal,
  });
  await expect(silence).rejects.toMatchObject({isLeft: true});
  line.mockRestore();
});
