import {mkdtempSync, rmSync} from 'node:fs';
import {tmpdir} from 'node:os';
import {join} from 'node:path';
import {expect, onTestFinished, test, vi} from 'vitest';
import {createUser} from '../../ground/account/index.ts';
import {BillKind, book, coinsOf, purseOf} from '../../ground/ledger/index.ts';
import {noteReached} from '../../ground/jobs.ts';
import {MINUTE} from '../../ground/limits.ts';
import {transact} from '../../ground/transact.ts';
import {startService} from '../../server.ts';
import {testService} from '../../testing/service.ts';
import {publish, watch} from './camera.fixture.ts';
import {liveRooms} from './room.fixture.ts';
import {returnUnseen} from './tickets.ts';

const testing = await testService();
const {service, db, host, as, hashOf, desk} = testing;
const {run, enter, isLive} = liveRooms(testing);
const [PRICE, COINS] = [200, 1000];

function person(nickName: string) {
  const id = createUser(db, {nickName});
  book(db, {key: `given to ${id}`, from: 'house', to: purseOf(id), amount: COINS, kind: {to: BillKind.RECHARGE}});
  return id;
}
const [master, buyer, thrifty] = ['沈', '林', '赵'].map(person);
db.update('user', master, {realNameStatus: 2});

async function buy(who: number, goodsId: number, payType = 'AppYBPay') {
  const order = await as(who, 'publicPay/getOrderApp', {busType: 'LiveBus', payType, goodsId});
  if (!order.orderId) return order;
  if (order.payUrl) await fetch(host + order.payUrl, {method: 'POST', body: new URLSearchParams({answer: 'pay'})});
  return {...order, ...(await as(who, 'publicPay/appSelectBusiness', {orderId: order.orderId, payState: '1000'}))};
}
const purse = async () => {
  const {point4, awaited} = await as(master, 'bill/getPurse');
  return [point4, awaited];
};

async function broadcast(price = 20) {
  // What went back for the one before.
  await service.jobs.run();
  const place = await run(master, price);
  const camera = await publish(host, place.roomId, hashOf(master));
  onTestFinished(() => camera.end().then(camera.vanish));
  await isLive(place.roomId);
  return {...place, camera};
}

test('who hasn’t paid for a broadcast gets neither its picture nor its chat nor its courseware, whichever way they come', async () => {
  // One has come before it begins, and one still receives the pictures of the free one before.
  const free = await broadcast(0);
  const lingering = await watch(host, free.roomId, hashOf(thrifty));
  await expect.poll(() => lingering.numbers.length).toBeGreaterThan(20);
  await free.camera.end();
  await free.camera.vanish();
  const early = await enter(thrifty, free.roomId);
  const {roomId, recordId} = await broadcast();
  const before = lingering.numbers.length;

  const {reply} = await enter(thrifty, roomId);
  expect(reply).toMatchObject({room: {title: '六冲卦', price: 20, mustPay: true, user: {nickName: '沈'}}, pages: []});
  db.update('liveRoom', roomId, {paperId: null, pages: 1});
  const headers = {authorization: `Bearer ${hashOf(thrifty)}`};
  expect((await fetch(`${host}/live/courseware/${roomId}/1-1.webp`, {headers})).status).toBe(404);
  expect((await watch(host, roomId, hashOf(thrifty))).status).toBe(403);
  const {lines} = await enter(master, roomId);
  await as(master, 'liveBarrage/insertBarrage', {roomId, content: '今天讲六冲'});
  await expect.poll(lines).toHaveLength(1);
  expect(await as(thrifty, 'liveBarrage/insertBarrage', {roomId, content: '白看'})).toMatchObject({isSucc: -1});
  expect((await as(thrifty, 'liveRoom/getActiveRoom', {roomId, heard: 0})).missed).toEqual([]);
  expect(early.lines()).toEqual([]);

  expect((await buy(thrifty, recordId)).payState).toBe('1000');
  const inside = await enter(thrifty, roomId);
  expect(inside.reply.room.mustPay).toBe(false);
  const viewer = await watch(host, roomId, hashOf(thrifty));
  await expect.poll(() => viewer.numbers.length).toBeGreaterThan(20);
  expect(lingering.numbers.length - before).toBeLessThan(5);
  expect(await as(thrifty, 'liveBarrage/insertBarrage', {roomId, content: '来了'})).toMatchObject({isSucc: 1});
});

test('a broadcast is paid for once, and its anchor gets the share when it has lasted', async () => {
  const {roomId, recordId, camera} = await broadcast();
  const [coins, [had, awaited]] = [coinsOf(db, buyer), await purse()];
  const ends = await Promise.all([buy(buyer, recordId), buy(buyer, recordId)]);
  expect(ends.filter(({payState}) => payState === '1000')).toHaveLength(1);
  expect(coinsOf(db, buyer)).toBe(coins - PRICE);
  expect(await purse()).toEqual([had, awaited + 140]);
  expect((await buy(master, recordId)).isSucc).toBe(-1);

  // Its price stays what people have paid.
  await run(master, 0);
  expect((await as(createUser(db, {nickName: '周'}), 'liveRoom/getActiveRoom', {roomId})).room.mustPay).toBe(true);

  vi.useFakeTimers({toFake: ['Date'], now: Date.now() + 13 * MINUTE});
  onTestFinished(() => void vi.useRealTimers());
  await service.jobs.run();
  await camera.end();
  await service.jobs.run();
  expect([coinsOf(db, buyer), await purse()]).toEqual([coins - PRICE, [had + awaited + 140, 0]]);
});

test('the money comes back by itself when a broadcast ends too early, and lets nobody into the next one', async () => {
  const {roomId, recordId, camera} = await broadcast();
  const [before, earned] = [coinsOf(db, buyer), await purse()];
  const late = await as(buyer, 'publicPay/getOrderApp', {busType: 'LiveBus', payType: 'AppAlipay', goodsId: recordId});
  await buy(buyer, recordId);
  await camera.end();
  await service.jobs.run();
  expect([coinsOf(db, buyer), await purse()]).toEqual([before, earned]);
  expect(db.get('SELECT subject FROM message WHERE toUserId = ? ORDER BY id DESC', buyer)).toEqual({
    subject: '直播不到十分钟就结束了，票款已退回为易币',
  });

  // A payment that comes after the end is the buyer's to spend.
  await fetch(host + late.payUrl, {method: 'POST', body: new URLSearchParams({answer: 'pay'})});
  await as(buyer, 'publicPay/appSelectBusiness', {orderId: late.orderId, payState: '1000'});
  expect(coinsOf(db, buyer)).toBe(before + PRICE);
  await camera.vanish();
  await broadcast();
  expect((await watch(host, roomId, hashOf(buyer))).status).toBe(403);
});

test('who finds no room in a broadcast that they have paid for gets their money, unless they have seen it before', async () => {
  const {roomId, recordId} = await broadcast();
  const before = coinsOf(db, buyer);
  const turnAway = () => transact(service, push => returnUnseen({db, push}, recordId, buyer));
  await buy(buyer, recordId);
  turnAway();
  expect(coinsOf(db, buyer)).toBe(before);
  await buy(buyer, recordId);
  expect((await watch(host, roomId, hashOf(buyer))).status).toBe(201);
  turnAway();
  expect(coinsOf(db, buyer)).toBe(before - PRICE);
});

test('whoever was put out can’t pay their way back in', async () => {
  const {roomId, recordId} = await broadcast();
  await buy(buyer, recordId);
  await enter(buyer, roomId);
  await as(buyer, 'liveBarrage/insertBarrage', {roomId, content: '加我好友'});
  const line = {paipanId: roomId, type: 'liveMessage', beReportedId: buyer, content: '加我好友'};
  await as(thrifty, 'accusationApp/putAccusation', line);
  desk(`${/liveReports-\d+(?=  )/.exec(desk('liveReports'))![0]} uphold`);
  const coins = coinsOf(db, buyer);
  expect((await buy(buyer, recordId)).isSucc).toBe(-1);
  expect([(await watch(host, roomId, hashOf(buyer))).status, coinsOf(db, buyer)]).toEqual([403, coins]);
});

test('a refund ends what it was paid for, and the anchor keeps no share of a broadcast that broke the rules', async () => {
  const {roomId, recordId} = await broadcast();
  const [before, [had]] = [coinsOf(db, thrifty), await purse()];
  const {orderId} = await buy(thrifty, recordId);
  await enter(thrifty, roomId);
  const viewer = await watch(host, roomId, hashOf(thrifty));
  await expect.poll(() => viewer.numbers.length).toBeGreaterThan(20);
  desk(`orders-${orderId} refund 付错了`);
  const seen = viewer.numbers.length;
  await new Promise(resolve => setTimeout(resolve, 300));
  expect(viewer.numbers.length - seen).toBeLessThan(5);
  expect(await as(thrifty, 'liveBarrage/insertBarrage', {roomId, content: '还在'})).toMatchObject({isSucc: -1});
  expect((await watch(host, roomId, hashOf(thrifty))).status).toBe(403);

  await buy(thrifty, recordId);
  vi.useFakeTimers({toFake: ['Date'], now: Date.now() + 13 * MINUTE});
  onTestFinished(() => void vi.useRealTimers());
  await service.jobs.run();
  expect([coinsOf(db, thrifty), (await purse())[0]]).toEqual([before - PRICE, had + 140]);
  const about = {paipanId: roomId, type: '涉嫌诈骗', replyType: 100, inputAccusationCause: '收钱改运'};
  await as(thrifty, 'accusationApp/putAccusation', about);
  desk(`${/liveReports-\d+(?=  )/.exec(desk('liveReports'))![0]} uphold`);
  await service.jobs.run();
  expect([coinsOf(db, thrifty), (await purse())[0]]).toEqual([before, had]);
  // The report was wrong, and the house pays for that.
  desk(`liveBans-${roomId} restore`);
  expect([coinsOf(db, thrifty), (await purse())[0]]).toEqual([before, had + 140]);
  expect(db.get('SELECT honestPoint FROM standing WHERE userId = ?', master)).toEqual({honestPoint: 100});
  // Another one wasn't.
  await as(thrifty, 'accusationApp/putAccusation', about);
  db.run('UPDATE liveReport SET recordId = ?', recordId);
  desk(`${/liveReports-\d+(?=  )/.exec(desk('liveReports'))![0]} uphold`);
  expect([coinsOf(db, thrifty), (await purse())[0]]).toEqual([before, had]);
  desk(`liveBans-${roomId} lift`);
});

test('the time in which the service was down is no part of a broadcast', async () => {
  const dataDir = mkdtempSync(join(tmpdir(), 'ruvazu-'));
  onTestFinished(() => rmSync(dataDir, {recursive: true}));
  const settings = {port: 0, dataDir, seed: false};
  const before = await startService(settings);
  const userId = createUser(before.db, {nickName: '沈'});
  const startTime = Date.now() - 30 * MINUTE;
  const about = {userId, forumId: 12502, title: '六冲卦', coverImg: '', price: 20};
  const roomId = before.db.insert('liveRoom', {...about, state: 1});
  const recordId = before.db.insert('liveRecord', {...about, roomId, startTime});
  before.db.update('liveRoom', roomId, {recordId});
  noteReached(before.db, 'live', startTime + 5 * MINUTE);
  await before.stop();
  const {db, jobs, stop} = await startService(settings);
  onTestFinished(stop);
  await jobs.run(Date.now() + 2 * MINUTE);
  expect(db.get('SELECT stopTime - startTime AS lasted FROM liveRecord')).toEqual({lasted: 5 * MINUTE});
});

test.each([
  [
    'their room is closed for an earlier one',
    () => desk(`${/liveReports-\d+(?=  )/.exec(desk('liveReports'))![0]} uphold`),
  ],
  ['their account is stopped', () => desk(`people-${master} stop 7 引人到站外付款`)],
])('a broadcast of an hour ends at once when %s, and its viewers get their money', async (_, stop) => {
  const before = coinsOf(db, buyer);
  const earlier = await broadcast(0);
  const about = {paipanId: earlier.roomId, type: '涉嫌诈骗', replyType: 100, inputAccusationCause: '收钱改运'};
  await as(buyer, 'accusationApp/putAccusation', about);
  await earlier.camera.end();
  await earlier.camera.vanish();
  const {roomId, recordId} = await broadcast();
  await buy(buyer, recordId);
  vi.useFakeTimers({toFake: ['Date'], now: Date.now() + 60 * MINUTE});
  onTestFinished(() => void vi.useRealTimers());
  await service.jobs.run();
  expect(coinsOf(db, buyer)).toBe(before - PRICE);
  stop();
  expect(db.get('SELECT recordId, lostUntil FROM liveRoom WHERE id = ?', roomId)).toEqual({
    recordId: null,
    lostUntil: null,
  });
  expect(coinsOf(db, buyer)).toBe(before);
  db.update('liveRoom', roomId, {state: 0});
});
