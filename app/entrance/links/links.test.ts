/*
 * Sends links into the app and compares what opened with what should have. The table hands
 * addresses to `_handleOpenURL`, and both numbered targets and named pages end up in the one list
 * `opened`. The two launch tests put the link into the browser's address instead, and import the
 * modules afresh, so that they start without state left by earlier tests.
 */
import {beforeEach, expect, test, vi} from 'vitest';
import {serviceAddress} from '../../ground/platform/address.ts';
import {addPages, watchPages} from '../../testing/pages.ts';
import {AccessType} from '../../ground/shell/pages.ts';
import {handleUrl, linkTargets, linkTo} from './index.ts';
import {_handleOpenURL} from './inlinkPage.ts';

const Screen = () => null;
const opened: unknown[] = watchPages();

beforeEach(() => {
  vi.useFakeTimers();
  const open = (name: string) => ({screen: Screen, access: AccessType.ANON, name});
  // With payPage and webViewPage registered, an empty result comes from the rules for links and
  // not from a page that doesn't exist.
  addPages({aboutUs: open(''), payPage: open(''), webViewPage: open('')});
  linkTargets.fill({
    goPaiPanPage: id => opened.push(['chart', id]),
    gotoTemplate: (page, _, data) => opened.push([page, data]),
    goPage: (page, data, anew) => opened.push([page, data, anew]),
  });
  // Vitest runs the returned function after each test, so timers still pending run out before the
  // next one.
  return () => vi.advanceTimersByTime(1000);
});

const own = `http://${serviceAddress.host}/help/`;

// An empty list means that nothing may open. `decodeURI` leaves %3A as it is, so the page data
// encoded once too often becomes {"a"%3A1}, which `JSON.parse` refuses. In the address dressed as
// ours, our host stands before the @ and is only a user name; the real host is elsewhere.example.
test.each([
  ['a chart', 'type=1&id=88', [['chart', '88']]],
  ['a topic', 'type=2&id=5', [['topicPage', {topicId: '5'}]]],
  ['a product', 'type=4&id=7', [['ProductDetailPage', {productId: '7'}, true]]],
  ['a page with its data', 'name=aboutUs&pageParams=%7B%22a%22:1%7D', [['aboutUs', {a: 1}]]],
  ['data that a link-maker has encoded once too often', 'name=aboutUs&pageParams=%7B%22a%22%3A1%7D', []],
  ['a payment', 'name=payPage&pageParams=%7B%7D', []],
  ['a web page of ours', linkTo('webViewPage', {url: own}), [['webViewPage', {url: own}]]],
  ['a stranger’s web page', linkTo('webViewPage', {url: 'https://elsewhere.example/'}), []],
  [
    'a stranger’s page dressed as ours',
    linkTo('webViewPage', {url: `${own.replace('/help/', '')}@elsewhere.example/`}),
    [],
  ],
  ['nothing that we know', 'type=9&utm=x', []],
])('a link to %s', async (_, query, expected) => {
  _handleOpenURL({url: `ruvazu://open?${query}`});
  await vi.advanceTimersByTimeAsync(0);
  expect(opened).toEqual(expected);
});

test('a link brings page data back whole, whatever signs it holds', () => {
  // Signs such as &, #, + and % would cut the query short or change the data if `linkTo` left them
  // bare.
  const data = {url: 'https://x.example/?a=1&b=2#c', text: '100% 喜欢+1; "?"'};
  const {pageParams = ''} = handleUrl(`https://x/?${linkTo('消息', data)}`);
  expect(JSON.parse(decodeURI(pageParams))).toEqual(data);
});

test('coming back to the app does not open the launch link again', async () => {
  history.replaceState(null, '', '/?type=1&id=3');
  vi.resetModules();
  const {inlinkPage, linkTargets: targets} = await import('./index.ts');
  const charts: string[] = [];
  // The fresh import has its own targets, so those filled in `beforeEach` don't count here.
  targets.fill({goPaiPanPage: id => charts.push(id)});
  inlinkPage();
  await vi.advanceTimersByTimeAsync(0);
  document.dispatchEvent(new Event('visibilitychange'));
  await vi.advanceTimersByTimeAsync(0);
  expect(charts).toEqual(['3']);
});

test('a base link goes to the handler of its name, else to the page', async () => {
  history.replaceState(null, '', '/?linkName=liveRoomPlay&linkParams=12');
  vi.resetModules();
  const {LinkingListener} = await import('./index.ts');
  const rooms: unknown[] = [];
  LinkingListener.add({name: 'liveRoomPlay', handler: query => rooms.push(query.linkParams)});
  LinkingListener.start();
  // The second start must not hand the same launch link to the handler again, which would make the
  // list 12, 12.
  LinkingListener.start();
  await vi.advanceTimersByTimeAsync(0);
  expect(rooms).toEqual(['12']);
});
