/*
 * Runs the app's live chat against the service and its database while connections, replies and
 * requests are lost or delayed. `broadcast` writes a running broadcast straight into the tables,
 * and its `say` adds a line as another member. `LiveMessageManager` and `IO` are shared by all
 * tests here, so each test leaves its room at the end. What reaches the app by the socket is
 * waited for with `vi.waitFor`, since no call returns when it has arrived.
 */
import {expect, test, vi} from 'vitest';
import {keepAnswers} from '../../ground/network/cache/keepAnswers.ts';
import {memberId} from '../../../service/ground/account/index.ts';
import {transact} from '../../../service/ground/transact.ts';
import {tellState} from '../../../service/learning/live/rooms.ts';
import {operator} from '../../../service/testing/operator.ts';
import {startApp} from '../../testing/app.ts';
import {goOnline, holdReplies, loseReplies, reroute} from '../../testing/network.ts';
import {IO} from '../../ground/network/socket/IO.ts';
import {emitter, ListenerManager} from '../../ground/shell/ListenerManager.ts';
import {LiveMessageManager} from './LiveMessageManager.ts';

const {service, logIn} = await startApp({seed: true});
const {db} = service;
keepAnswers();

/**
 * Leaves out entries without content. The newest line comes first, as the expected lists below
 * show.
 */
const read = () => LiveMessageManager.liverMessageList.flatMap(({content}) => content || []);

/** A broadcast of the user who is logged in, and how somebody else says something in it. */
function broadcast() {
  const userId = logIn('沈知微');
  const {id: roomId} = db.get<{id: number}>('SELECT id FROM liveRoom WHERE userId = ?', userId)!;
  const recordId = db.insert('liveRecord', {
    roomId,
    userId,
    title: '装卦',
    forumId: 12502,
    price: 0,
    coverImg: '',
    startTime: Date.now(),
  });
  // The record has to exist first: the room points to it by its id.
  db.update('liveRoom', roomId, {state: 1, recordId});
  const asker = memberId(db, '林小满');
  return {
    roomId,
    say: (content: string) => db.insert('liveBarrage', {recordId, userId: asker, content, at: Date.now()}),
  };
}

test('a lost connection loses nothing that is said in the room, and doubles nothing', async () => {
  const {roomId, say} = broadcast();

  // Said before the phone enters, and missing from each list expected below: the chat begins with
  // the entry.
  say('早到的话');
  await LiveMessageManager.enter(roomId, () => {});
  await IO.socket().open();
  IO.close();
  say('听得见吗');
  say('卡住了');
  await IO.socket().open();
  // Exact lists catch both faults at once, a line that is missing and one that came twice.
  await vi.waitFor(() => expect(read()).toEqual(['卡住了', '听得见吗']));
  await LiveMessageManager.sendMessage('听得见');
  IO.close();
  await IO.socket().open();
  say('好了');
  IO.close();
  await IO.socket().open();
  await vi.waitFor(() => expect(read()).toEqual(['好了', '听得见', '卡住了', '听得见吗']));
  IO.close();

  // The user sees the sending fail and sends the same words again. Only one row may come of it.
  loseReplies();
  await expect(LiveMessageManager.sendMessage('下一卦')).rejects.toThrow();
  goOnline();
  await LiveMessageManager.sendMessage('下一卦');
  expect(db.get("SELECT count(*) AS n FROM liveBarrage WHERE content = '下一卦'")).toEqual({n: 1});
  LiveMessageManager.leave();
});

test('a line that the desk takes out of the chat leaves the phones that show it', async () => {
  const {roomId, say} = broadcast();
  await IO.socket().open();
  await LiveMessageManager.enter(roomId, () => {});
  IO.close();
  say('早到的话');
  say('加我好友');
  await IO.socket().open();
  await vi.waitFor(() => expect(read()).toContain('加我好友'));
  const writerId = memberId(db, '林小满');
  const line = {userId: writerId, writerId, content: '加我好友', reasons: '', at: 1};
  const id = db.insert('liveReport', {...line, roomId, recordId: LiveMessageManager.room?.activeRecordId});
  operator(service)(`liveReports-${id} uphold`);
  await vi.waitFor(() => expect(read()).not.toContain('加我好友'));
  // Without this an emptied chat would pass the check above as well.
  expect(read()).toContain('早到的话');
  LiveMessageManager.leave();
});

test('a phone that comes in twice at once misses nothing that is said between the two answers', async () => {
  const {roomId, say} = broadcast();
  await IO.socket().open();
  // Kept before `reroute`, so that the replacement can still pass requests on.
  const reach = globalThis.fetch;
  let letPass = () => {};
  const gate = new Promise<void>(resolve => (letPass = resolve));
  let asked = 0;
  // Only the second request waits at the gate; the first goes through and lets one `enter` finish.
  reroute(async (...request) => {
    if (++asked === 2) await gate;
    return reach(...request);
  });
  // Otherwise it is the first heartbeat that asks the second time.
  const entering = [1, 2].map(() => LiveMessageManager.enter(roomId, () => {}));
  // One entry is complete here and the other still held, so the next line falls between the two
  // answers. It has to be said before `letPass`.
  await Promise.race(entering);
  say('听得见吗');
  letPass();
  await Promise.all(entering);
  await LiveMessageManager.enter(roomId, () => {});
  expect(read()).toEqual(['听得见吗']);
  LiveMessageManager.leave();
});

test('an answer that comes later than news of the room does not bring back how it stood', async () => {
  const {roomId} = broadcast();
  await IO.socket().open();
  await LiveMessageManager.enter(roomId, () => {});
  db.update('liveRoom', roomId, {lostUntil: Date.now() + 60_000});
  const release = holdReplies();
  const entering = LiveMessageManager.enter(roomId, () => {});
  // The held reply was made while `lostUntil` still lay a minute ahead. Clearing the row any
  // earlier would let the reply carry the new state, and the test would prove nothing.
  await vi.waitFor(() => expect(release.held()).toBe(1));
  db.update('liveRoom', roomId, {lostUntil: null});
  let isTold = false;
  const {remove} = emitter.addListener(ListenerManager.NAME.socketNews, () => (isTold = true));
  transact(service, push => tellState({db, push}, roomId));
  // The news must have arrived before the old reply is released: that order is what is tested.
  await vi.waitFor(() => expect(isTold).toBe(true));
  remove();
  release();
  await entering;
  expect(LiveMessageManager.lostUntil).toBe(0);
  LiveMessageManager.leave();
});

test('without a network nobody reads how a room stood before, and its state is there again by itself', async () => {
  const {roomId} = broadcast();
  await IO.socket().open();
  await LiveMessageManager.enter(roomId, () => {});
  loseReplies();
  await expect(LiveMessageManager.enter(roomId, () => {})).rejects.toThrow();
  IO.close();
  await IO.socket().open();
  // Changed while replies are still lost. After `goOnline` nothing here calls `enter`, so the
  // manager has to fetch the state by itself, within 15 seconds.
  db.update('liveRoom', roomId, {isCameraOff: 1});
  goOnline();
  await vi.waitFor(() => expect(LiveMessageManager.room?.isCameraOff).toBe(true), 15_000);
  LiveMessageManager.leave();
});
