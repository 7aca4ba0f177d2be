/*
 * Checks the web entrance from both sides: what an address, its headers and its cookie tell a
 * page, and what a page's message may set off in the app. A stubbed login reads `logged` each time
 * it is asked, so a test turns the user into a guest by changing that variable. Pages that open
 * are gathered in `opened`, other effects in `did`, and most expectations compare these lists
 * whole, so an extra effect fails a test as surely as a missing one. Timers are faked, and
 * messages need a turn of that clock before their effects can be read.
 */
import {beforeEach, describe, expect, test, vi} from 'vitest';
import {serviceAddress} from '../../ground/platform/address.ts';
import {Config} from '../../ground/shell/Config.ts';
import {openBindingPage} from '../../ground/network/forcedBinding.ts';
import {loginPageLeft} from '../../ground/shell/loggedIn.ts';
import {provideLogin} from '../../ground/shell/login.ts';
import {addPages, watchPages} from '../../testing/pages.ts';
import {AccessType} from '../../ground/shell/pages.ts';
import {initWeb, PageUtil, sharing, WebViewPageUtil} from './index.ts';
import {onMessage} from './onMessage.ts';
import {firstAddress, webAddress, withHeaders} from './pageAddress.ts';
import {WebPageStore} from './WebPageStore.ts';

const host = serviceAddress.host;
const own = `http://${host}`;
const foreign = 'http://elsewhere.example';
const user = {uid: 1000, hash: 'H', jsessionId: 'S', autoLoginToken: 'T'};
const opened = watchPages();
/**
 * Emptied in place before each test, because the stubs and callbacks below hold on to this very
 * array.
 */
const did: unknown[] = [];
/**
 * Read through `isLogged` at the moment of the question, so a change in the middle of a test
 * counts at once.
 */
let logged = false;

beforeEach(() => {
  vi.useFakeTimers();
  did.length = 0;
  const page = {screen: () => null, access: AccessType.ANON};
  // Both 服务 and 咨询 exist here, so a test that sees 服务 open proves that the name was exchanged, not
  // that the other page was missing.
  addPages({webViewPage: page, help: page, 服务: page, 咨询: page});
  provideLogin({
    isLogged: () => logged,
    isLogging: () => false,
    // Gives the user even while `logged` is false: code that forgets to ask `isLogged` first would
    // show a guest's page this identity, and the guest test would fail.
    loginData: () => user,
    toLoginPage: () => did.push('loginPage'),
  });
  logged = true;
  // Vitest calls the returned function after the test. The second that passes lets short timers
  // run out before the next test begins.
  return () => vi.advanceTimersByTime(1000);
});

describe('what a page learns of the user', () => {
  test.each([
    ['a page of ours', `${own}/vip`, 'T'],
    ['one below our host', `http://shop.${host}/vip`, 'T'],
    ['a stranger’s page', `${foreign}/vip`, 'Guest'],
    ['a host that only ends like ours', `http://not${host}/vip`, 'Guest'],
    ['a stranger’s page dressed as ours', `${own}@elsewhere.example/vip`, 'Guest'],
  ])('%s', (_, address, token) => {
    // The expected token doubles as the mark of our own pages: 'T' stands in the user above,
    // 'Guest' is what `withHeaders` falls back to.
    const isOwn = token === 'T';
    // The refer 'tab 我' shows the escaping: the blank becomes %20 and the one Chinese character
    // its three UTF-8 bytes, since neither may stand in a cookie as it is.
    const cookie = isOwn
      ? 'JSESSIONID=S; bbsUserHash=H; bbsUserId=1000; bbsAutoLogin=1; refer=tab%20%E6%88%91'
      : undefined;
    const {headers} = withHeaders(address, 'tab 我');
    expect([headers.token, headers.jsessionId, headers.cookie]).toEqual([token, isOwn ? 'S' : '', cookie]);
    expect(headers['APP-Info'] !== '').toBe(isOwn);
    expect(firstAddress({url: address}).includes('t=T')).toBe(isOwn);
  });

  test('guests have nothing to show', () => {
    logged = false;
    // The host is ours, so only the missing login withholds the identity. In the address the
    // language stays, while uid, sid and t are undefined and leave no trace.
    expect(withHeaders(own).headers).toMatchObject({token: 'Guest', jsessionId: ''});
    expect(firstAddress({url: own, query: {a: 1}})).toBe(`${own}?language=zh_CN&a=1`);
  });
});

test.each([
  ['www.example.com/a', 'http://www.example.com/a'],
  ['', ''],
  ['javascript:alert(1)', ''],
  ['file:///data/user', ''],
])('the address %j becomes %j', (given, address) => expect(webAddress(given)).toBe(address));

test('a query stands before the fragment, where the server sees it', () =>
  expect(firstAddress({url: `${foreign}/list?appId=10#/word`, query: {a: 1}})).toBe(
    `${foreign}/list?appId=10&a=1#/word`,
  ));

test('a page moves to the host that shows ours, with its scheme, path and query', () => {
  WebViewPageUtil.gotoWebViewPage('https://old.example/activity?id=3', {query: {from: 'tab'}});
  // `toMatchObject` lets further fields pass. The query must hold both the caller's `from` and a
  // `themeColor` that the caller never gave.
  const [[name, data]] = opened;
  expect([name, data]).toMatchObject([
    'webViewPage',
    {url: `https://${host}/activity?id=3`, hideTitle: true, query: {themeColor: expect.any(String), from: 'tab'}},
  ]);
});

test('whatever request meets the demand for a binding opens its page', () => {
  initWeb();
  // PHONE reaches the page as accountType 0, the same number that the bind messages below use for
  // a phone.
  openBindingPage('PHONE');
  expect(opened).toEqual([['webViewPage', expect.objectContaining({url: expect.stringMatching(/accountType=0$/)})]]);
});

describe('on its way through the web', () => {
  const check = 'https://wx.tenpay.com/cgi-bin/mmpayweb-bin/checkmweb?id=1';

  // The first request is refused and becomes the new source, now with headers. The view then asks
  // for the same address again, and this time it must pass, or the page would never load.
  test('Android loads each new address with our headers', () => {
    const page = new WebPageStore({url: own}, 'android');
    expect(page.mayLoad(`${own}/next`)).toBe(false);
    expect(page.source).toMatchObject({uri: `${own}/next`, headers: {token: 'T'}});
    expect(page.mayLoad(`${own}/next`)).toBe(true);
  });

  // The steps build on each other: the check loses its `redirect_url`, and because it came before,
  // the next address of ours is taken over too and gets `wxRedirect=true`. Before the check, /pay
  // passed untouched.
  test('iOS takes the payment check over, and marks the way back from it', () => {
    const page = new WebPageStore({url: own}, 'ios');
    expect(page.mayLoad(`${own}/pay`)).toBe(true);
    expect(page.mayLoad(`${check}&redirect_url=x`)).toBe(false);
    expect(page.source.uri).toBe(check);
    expect(page.mayLoad(`${own}/paid?id=1`)).toBe(false);
    expect(page.source.uri).toBe(`${own}/paid?id=1&wxRedirect=true`);
  });
});

describe('a message', () => {
  const close = () => did.push('close');
  // A string is posted as it stands, so that broken JSON can be tried; an object is turned into
  // JSON first.
  const post = async (message: object | string, url = own) => {
    const data = typeof message === 'string' ? message : JSON.stringify(message);
    onMessage({nativeEvent: {data, url}}, close);
    // `onMessage` does not wait for its orders. Advancing by nothing still lets the pending
    // promises run.
    await vi.advanceTimersByTimeAsync(0);
  };

  test('of a stranger’s page may close it, and nothing else', async () => {
    // Without this the default of the slot would do nothing, and an order wrongly obeyed would
    // leave no mark in `did`.
    sharing.fill({shareWebPage: async () => did.push('share')});
    for (const type of ['login', 'bind', 'toPage', 'webShare', 'anything'])
      await post({type, data: {principal: '1', principalType: 0, pageName: 'help', shareData: {}, user: {}}}, foreign);
    await post({type: 'toHome'}, foreign);
    expect([opened, did]).toEqual([[], []]);
    await post({type: 'close'}, foreign);
    expect(did).toEqual(['close']);
  });

  test('that is none, or is for another app, does nothing', async () => {
    // Each one stops at another place: '{' does not parse, 'null' is no object, '[]' and {data: 1}
    // have no type, the next names another app, and the last has no data.
    for (const message of ['{', 'null', '[]', {data: 1}, {type: 'close', source: 'another'}, {type: 'toPage'}])
      await post(message);
    await post({type: 'close', source: Config.system});
    expect([opened, did]).toEqual([[], ['close']]);
  });

  test('that names a page opens it', async () => {
    // The third opener is the shop's; it receives the data of a toShop message unchanged.
    PageUtil.init(undefined, undefined, target => did.push(target));
    await post({type: 'toPage', data: {pageName: '咨询'}});
    await post({type: 'other', data: {pageName: 'help', pageData: {id: 1}}});
    await post({type: 'toShop', data: {type: 'HOME'}});
    expect([opened, did]).toEqual([[['服务'], ['help', {id: 1}]], [{type: 'HOME'}]]);
  });

  describe('that needs a login', () => {
    const wish = {type: 'toPage', data: {pageName: 'help', pageParams: {needLogin: true}}};
    // The login must be there before the login page is left, for leaving is the moment at which
    // the waiting wish is decided.
    const enter = async () => {
      logged = true;
      loginPageLeft();
      await vi.advanceTimersByTimeAsync(0);
    };
    // Runs after the outer `beforeEach`, which has just set `logged` to true.
    beforeEach(() => void (logged = false));

    test('opens its page once after it', async () => {
      await post(wish);
      await enter();
      // The second return finds no wish left; one that was kept would open the page twice.
      await enter();
      expect([did, opened]).toEqual([['loginPage'], [['help', {needLogin: true}]]]);
    });

    // Leaving without a login ends the wish, so the login that follows must not bring it back.
    test('is forgotten when the user comes back without one', async () => {
      await post(wish);
      loginPageLeft();
      await enter();
      expect(opened).toEqual([]);
    });
  });
});
