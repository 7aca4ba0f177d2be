/*
 * Runs the manager and the circle's store against a started app and its test service, whose
 * database the tests write to directly. Tests that need messages create users of their own, but
 * the manager is shared and starts listening once, before the first test. Messages arrive
 * asynchronously, which is why most expectations are retried with `vi.waitFor`. Tests that alter
 * the network, `Config` or globals put them back at their end, since later tests use the same
 * ones.
 */
import {expect, test, vi} from 'vitest';
import {withhold} from '../../../service/ground/withheld.ts';
import {GONE, MessageKind, notify, quote, SystemKind} from '../../../service/ground/messages/index.ts';
import {openSession} from '../../../service/ground/sessions.ts';
import {transact} from '../../../service/ground/transact.ts';
import {createUser} from '../../../service/ground/account/index.ts';
import {startApp} from '../../testing/app.ts';
import {goOffline, goOnline, holdReplies} from '../../testing/network.ts';
import {emitter} from '../../ground/platform/emitter.ts';
import {Config} from './Config.ts';
import {isCanReceiveType} from './kinds.ts';
import {NewsDao} from './NewsDao.ts';
import {newsManager} from './NewsManager.ts';
import {zyCircleStore} from './ZyCircleStore.ts';

const {service, logIn, logOut} = await startApp();
const {db} = service;
const manager = newsManager();
manager.initListen();

const master = createUser(db, {nickName: '听泉居士'});
/**
 * Writes from the same sender about chart 88 unless `more` says otherwise. Conversations are told
 * apart by sender and chart, so another `paipanId` opens a second one, and `from: 0` makes a
 * message of the system.
 */
const tell = (to: number, text: string, more = {}) =>
  transact(service, push => notify({db, push}, {to, from: master, subject: '新的回答', text, paipanId: 88, ...more}));
const shown = () => manager.newsList.map(({content, unReadSum}) => [content, unReadSum]);

test('what came while the phone was away and what is pushed make one conversation, counted once', async () => {
  const asker = createUser(db, {});
  tell(asker, '会录用');
  tell(asker, '别催');
  logIn(asker);
  // Both messages are about chart 88, so they make one entry with the newer text and 2 unread.
  await vi.waitFor(() => expect(shown()).toEqual([['别催', 2]]));
  tell(asker, '问您件事', {paipanId: 99});
  tell(asker, '录用了吗');
  // Chart 88 goes from 2 to 3 and returns to the top with the newest message; chart 99 starts with
  // 1.
  await vi.waitFor(() =>
    expect(shown()).toEqual([
      ['录用了吗', 3],
      ['问您件事', 1],
    ]),
  );
  // Asks for messages that have already been pushed. Counting them again would raise the 3 and the
  // total of 4.
  await manager.refresh();
  expect([shown()[0], manager.allUnReadNewsSum]).toEqual([['录用了吗', 3], 4]);

  logOut();
  expect([shown(), manager.allUnReadNewsSum]).toEqual([[], 0]);
  logIn(createUser(db, {}));
  await manager.refresh();
  expect(shown()).toEqual([]);
  // The first one's messages are still on the phone, and what came meanwhile is added.
  tell(asker, '好消息');
  logIn(asker);
  // The 3 unread ones kept on the phone, and 1 that came while somebody else was logged in.
  await vi.waitFor(() => expect(shown()[0]).toEqual(['好消息', 4]));
});

test('whoever finds no service is not told that they have no messages', async () => {
  const logged = vi.spyOn(console, 'error').mockReturnValue();
  goOffline();
  logIn();
  await vi.waitFor(() => expect(manager.hasFailed).toBe(true));
  // `NoMessages` shows its empty text whenever this is true, so a failed request must leave it
  // false.
  expect(manager.isHeard).toBe(false);
  goOnline();
  await manager.refresh();
  expect([manager.hasFailed, manager.isHeard]).toEqual([false, true]);
  logged.mockRestore();
});

test('what was read or deleted stays so on the next phone', async () => {
  const asker = createUser(db, {});
  tell(asker, '一');
  tell(asker, '二', {paipanId: 99});
  tell(asker, '打赏到账', {from: 0, subKind: SystemKind.REWARD});
  logIn(asker);
  await vi.waitFor(() => expect([shown().length, manager.getRewardPm().unReadSum]).toEqual([2, 1]));
  // The older conversation, about chart 88. Reading it takes 1 from the 3 unread, which leaves
  // chart 99 and the reward.
  manager.onPressNewsItem(manager.newsList[1]);
  expect(manager.allUnReadNewsSum).toBe(2);
  await manager.deleteNews(manager.newsList[0]);
  expect(shown()).toEqual([['一', 0]]);
  // Covers the conversations but not the rewards, so the reward stays unread on the phone and,
  // below, in the service's table.
  await manager.clearAllUnReadMessages();
  expect(manager.getRewardPm().unReadSum).toBe(1);
  const unread = () => db.all('SELECT text FROM message WHERE toUserId = ? AND NOT isRead', asker);
  await vi.waitFor(() => expect(unread()).toEqual([{text: '打赏到账'}]));
});

test('what the user reads or deletes on another phone is read or gone here, too', async () => {
  const asker = createUser(db, {});
  tell(asker, '一');
  tell(asker, '二', {paipanId: 99});
  tell(asker, '认证通过', {from: 0});
  logIn(asker);
  await vi.waitFor(() => expect(manager.allUnReadNewsSum).toBe(3));
  // A second session of the same user, driven by plain requests, plays the other phone.
  const {hash} = openSession(db, asker, 'another phone');
  const there = (action: string, params: object) =>
    fetch(`http://localhost:${service.port}/news/${action}`, {
      method: 'POST',
      body: new URLSearchParams({...params, cookie: `bbsUserHash=${hash}`}),
    });
  // The newest comes first, so `first` is "一" about chart 88.
  const [second, first] = manager.newsList;
  await there('updateNewsListType', {startPmId: first.pmId, fromUserId: master, busId: 88, type: 1});
  await vi.waitFor(() => expect(manager.allUnReadNewsSum).toBe(2));
  // Type 1 above marked a conversation as read; type 2 deletes one.
  await there('updateNewsListType', {startPmId: second.pmId, fromUserId: master, busId: 99, type: 2});
  // A 0 in such a list means every kind. After this the last unread message is read, and the total
  // falls from 1 to 0.
  await there('updateSystemNewsType', {awakeningType2s: '[0]', type: 1});
  await vi.waitFor(() => expect([shown(), manager.allUnReadNewsSum]).toEqual([[['一', 0]], 0]));
  expect(manager.getSystemNewsList('system').map(({type}) => type)).toEqual([0]);
});

test('words that were removed leave the messages that the phone keeps', async () => {
  const asker = createUser(db, {});
  const thanks = {target: `user ${asker}`, fromId: master, toId: asker, money: 10, giftId: 0, giftNum: 0, at: 1};
  const reward = db.insert('reward', {...thanks, reason: '加我微信'});
  const name = `reward ${reward}`;
  tell(asker, `打赏：${quote(name)}`);
  tell(asker, quote(name), {from: 0});
  logIn(asker);
  const system = () => manager.getSystemNewsList('system').map(({privmsgsText}) => privmsgsText);
  await vi.waitFor(() => expect([shown(), system()]).toEqual([[['打赏：加我微信', 1]], ['加我微信']]));
  // Both texts only quote the reward, so withholding its reason has to change copies that are
  // already on the phone. The unread count stays at 1.
  withhold(db, name, master, [{table: 'reward', where: ['id', reward], instead: {reason: ''}}]);
  await manager.refresh();
  expect([shown(), system(), manager.getSystemPm()?.content]).toEqual([[[`打赏：${GONE}`, 1]], [GONE], GONE]);
});

test.each([
  [[{2: [1, 3]}], 2, 3, true],
  [[{2: [1, 3]}], 2, 4, false],
  [[{2: [1, 3]}], 3, 1, false],
  [[{'-3': [5]}], 3, 5, false],
  [[{'-3': [5]}], 3, 6, true],
  [[{0: []}], 9, 9, true],
])('with the kinds %j a message of kind %i, %i arrives: %s', (newsList, kind, subKind, arrives) => {
  const before = Config.newsConfig;
  // `isCanReceiveType` joins both lists, so the circle's is emptied to let the row under test
  // decide alone.
  Object.assign(Config, {newsConfig: {...before, newsList, zyCircleNewsList: []}});
  expect(isCanReceiveType(kind, subKind)).toBe(arrives);
  Object.assign(Config, {newsConfig: before});
});

test('a deleted account leaves no messages on the phone', async () => {
  const asker = createUser(db, {});
  tell(asker, '会录用');
  logIn(asker);
  await vi.waitFor(() => expect(shown()).toHaveLength(1));
  // Without waiting for the conversation to be stored, the empty result at the end would prove
  // nothing.
  await vi.waitFor(async () => expect(await NewsDao.selectNewsList(0)).toHaveLength(1));
  emitter.emit('accountDeleted', asker);
  expect(await NewsDao.selectNewsList(0)).toEqual([]);
});

test('whoever logs in while the circle is asked for somebody else hears of their own news', async () => {
  const next = createUser(db, {});
  tell(next, '赞了您', {kind: MessageKind.CIRCLE});
  logIn();
  const arrive = holdReplies();
  const asked = zyCircleStore.getUnReadTopicNews();
  logIn(next);
  // Finds the first request still under way, so it only sets `isLate` and returns. The first call
  // then drops its answer, as the owner has changed, and asks again for the new one.
  void zyCircleStore.getUnReadTopicNews();
  arrive();
  // Covers the repeated request too, since the first call awaits it.
  await asked;
  expect(zyCircleStore.unReadNum).toBe(1);
});

test('who leaves the app while a message waits for its turn needs no notice of it', async () => {
  const noticed = vi.fn();
  vi.stubGlobal('Notification', Object.assign(noticed, {permission: 'granted'}));
  const visibility = vi.spyOn(document, 'visibilityState', 'get').mockReturnValue('visible');
  const asker = createUser(db, {});
  logIn(asker);
  await vi.waitFor(() => expect(manager.isHeard).toBe(true));
  const push = (privmsgsText: string) => {
    const item = {
      pageName: 'topic',
      appId: '10',
      awakeningType: 1,
      awakeningType2: 1,
      privmsgsSubject: '',
      privmsgsText,
    };
    emitter.emit('socketNews', item);
  };
  // Comes while the app is visible, and the app is hidden right afterwards. Only the second
  // message may raise a notice, so what counts is the visibility when a message arrived, not when
  // its turn comes.
  push('会录用');
  visibility.mockReturnValue('hidden');
  push('别催');
  await vi.waitFor(() => expect(noticed).toHaveBeenCalled());
  expect(noticed.mock.calls.map(([, {body}]) => body)).toEqual(['别催']);
  visibility.mockRestore();
  vi.unstubAllGlobals();
});
