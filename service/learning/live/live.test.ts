/*
 * Plays whole broadcasts against one running test service: fixtures publish and watch as phones
 * do, while routes and desk commands act for the anchor, viewers and operator. The tests share the
 * database and three users, so each has to end or run out its broadcast before the next begins.
 * Pictures and news arrive in their own time, which is why much is polled for instead of read
 * once.
 */
import {expect, onTestFinished, test} from 'vitest';
import {createUser} from '../../ground/account/index.ts';
import {BillKind, book, purseOf} from '../../ground/ledger/index.ts';
import {closeSession, openSession, sessionOf} from '../../ground/sessions.ts';
import {testService} from '../../testing/service.ts';
import {publish, watch} from './camera.fixture.ts';
import {reachableAt} from './reachableAt.ts';
import {liveRooms} from './room.fixture.ts';

const testing = await testService();
const {service, db, host, as, hashOf, desk} = testing;
const master = createUser(db, {nickName: '沈'});
const asker = createUser(db, {nickName: '林'});
const stranger = createUser(db, {nickName: '赵'});
// Without this state `openBroadcast` refuses the anchor. The stranger gets it only in the test
// where they broadcast themselves.
db.update('user', master, {realNameStatus: 2});

const {run, enter, stateOf, isLive} = liveRooms(testing);

test('a room is live from its first picture until its anchor ends it, and nobody else can broadcast there', async () => {
  const {roomId, recordId} = await run(master);
  // The room is open by now but has no picture yet: a stranger can't fill it, a viewer can't watch
  // it, and the list leaves it out.
  expect((await publish(host, roomId, hashOf(stranger))).status).toBe(403);
  expect((await watch(host, roomId, hashOf(asker))).status).toBe(403);
  expect((await as('', 'liveRoom/selectLiveRoomList')).rooms).toEqual([]);
  const camera = await publish(host, roomId, hashOf(master));
  await isLive(roomId);
  expect((await as('', 'liveRoom/selectLiveRoomList')).rooms).toMatchObject([{id: roomId, title: '六冲卦', vUsers: 0}]);

  // A second device of the anchor's would take the first one's place, which would take it back, and so on.
  const {hash} = openSession(db, master, 'tablet');
  expect((await publish(host, roomId, hash)).status).toBe(403);

  const viewer = await watch(host, roomId, hashOf(asker));
  await expect.poll(() => viewer.numbers.length).toBeGreaterThan(20);
  expect((await watch(host, roomId, 'guess')).status).toBe(403);
  const {heard} = await enter(asker, roomId);
  await camera.end();
  // The anchor's word ends the broadcast while the connection still stands; it is dropped only
  // afterwards. The news still names the record that has just ended.
  await expect.poll(() => heard.at(-1)).toMatchObject({kind: 'room', room: {state: 0, activeRecordId: recordId}});
  await camera.vanish();
  const {records} = await as('', 'liveRecord/selectRecordList');
  expect(records).toMatchObject([{id: recordId, user: {nickName: '沈'}}]);
  expect(records[0].stopTime).toBeGreaterThan(records[0].startTime);
});

test('a broadcast that breaks off is waited for, goes on for those who stay, and ends after a minute', async () => {
  const {roomId, recordId} = await run(master);
  const camera = await publish(host, roomId, hashOf(master));
  await isLive(roomId);
  const viewer = await watch(host, roomId, hashOf(asker));
  await expect.poll(() => viewer.numbers.length).toBeGreaterThan(20);
  await camera.vanish();
  // The wait is a minute, of which ten seconds are allowed for noticing the loss and for polling.
  await expect.poll(() => stateOf(roomId).lostUntil).toBeGreaterThan(Date.now() + 50_000);
  expect((await as(asker, 'liveRoom/getActiveRoom', {roomId})).room).toMatchObject({
    state: 1,
    waits: expect.any(Number),
  });
  expect((await as('', 'liveRoom/selectLiveRoomList')).rooms).toEqual([]);

  // The phone's new connection numbers its packets from elsewhere.
  const before = viewer.numbers.length;
  // The same session may come back during the wait, which clears `lostUntil`. The viewer stays
  // connected and must receive fresh packets without asking again.
  const again = await publish(host, roomId, hashOf(master));
  await expect.poll(() => stateOf(roomId).lostUntil).toBe(null);
  await expect.poll(() => viewer.numbers.length).toBeGreaterThan(before + 20);
  // Packet numbers have 16 bits and start again after 65535, so the steps are taken modulo 65536:
  // from 65535 to 2 is 3. A step backwards, as from 10 to 9, comes out as 65535 and fails the
  // limit below, just as a jump to the new connection's own numbers would.
  const steps = viewer.numbers.slice(1).map((number, index) => (number - viewer.numbers[index]) & 0xffff);
  expect(Math.max(...steps)).toBeLessThan(100);

  await again.vanish();
  await expect.poll(() => stateOf(roomId).lostUntil).not.toBe(null);
  const lostAt = Date.now();
  // Runs the jobs as if 61 seconds had passed, just beyond the minute, so that the test needn't
  // wait for it.
  await service.jobs.run(Date.now() + 61_000);
  expect(stateOf(roomId).state).toBe(0);
  const {record} = await as(master, 'liveRecord/selectLiveRecord', {id: recordId});
  // The record has to stop when the connection was lost, not when the wait for it ran out.
  expect(record.stopTime).toBeLessThanOrEqual(lostAt);
});

test('only the anchor ends a broadcast, also when the connection has gone before', async () => {
  db.update('user', stranger, {realNameStatus: 2});
  const [own, other] = [await run(master), await run(stranger)];
  const [camera, foreign] = [
    await publish(host, own.roomId, hashOf(master)),
    await publish(host, other.roomId, hashOf(stranger)),
  ];
  await isLive(own.roomId);
  await isLive(other.roomId);
  // The stranger's phone asks to end the master's room. Neither that room nor the stranger's own
  // may stop because of it.
  await foreign.end(own.roomId);
  expect([stateOf(own.roomId).state, stateOf(other.roomId).state]).toEqual([1, 1]);
  await foreign.vanish();

  await camera.vanish();
  await expect.poll(() => stateOf(own.roomId).lostUntil).not.toBe(null);
  await camera.end();
  // Ended at once by the anchor's word, before any job has run.
  expect(stateOf(own.roomId).state).toBe(0);
  // The stranger's broadcast broke off without being ended, so it is still waited for; this runs
  // it out.
  await service.jobs.run(Date.now() + 61_000);
});

test('a phone that was logged out from elsewhere no longer broadcasts', async () => {
  const {roomId} = await run(master);
  const {hash} = openSession(db, master, 'stolen');
  const camera = await publish(host, roomId, hash);
  onTestFinished(() => camera.vanish());
  await isLive(roomId);
  // Closes only the session that is publishing; the master's other one stays. The running
  // connection must be cut as well, since it was let in while the session was still good.
  closeSession(db, sessionOf(db, {hash})!.id);
  await expect.poll(() => stateOf(roomId).lostUntil, {timeout: 5000}).not.toBe(null);
  expect((await publish(host, roomId, hash)).status).toBe(403);
  // Nobody ended this broadcast, and the next test opens the same master's room.
  await service.jobs.run(Date.now() + 61_000);
});

test('everybody in the room reads who comes, what is said and what is given, under names that nobody can choose', async () => {
  const {roomId, recordId} = await run(master);
  const camera = await publish(host, roomId, hashOf(master));
  onTestFinished(() => camera.end().then(camera.vanish));
  await isLive(roomId);
  const {lines} = await enter(master, roomId);
  await enter(asker, roomId);
  // The asker claims to be the master and a manager. The line must still be heard as a general one
  // from 林, as the list below expects.
  const forged = {roomId, content: '世爻月破', sendUserId: master, type: 'manager'};
  await as(asker, 'liveBarrage/insertBarrage', forged);
  // The stranger has not entered the room in this test.
  expect(await as(stranger, 'liveBarrage/insertBarrage', forged)).toMatchObject({isSucc: -1});
  // Gives the asker something to pay the gift with.
  book(db, {key: 'given', from: 'house', to: purseOf(asker), amount: 5000, kind: {to: BillKind.RECHARGE}});
  const gift = {rewardType: 2, rewardReplyId: recordId, paiPanId: 0, giftID: 1, giftNum: 3};
  expect(await as(asker, 'reward/saveReward', gift)).toMatchObject({isSucc: 1});
  // The master's own coming is not announced, and below they don't count as a viewer either. The
  // gift's name is left open; `x3` is the `giftNum` sent.
  await expect.poll(lines).toEqual(['enter 林', 'general 林 世爻月破', expect.stringMatching(/^gift 林 .+x3$/)]);
  expect((await as(master, 'liveRecord/selectLiveRecord', {id: recordId})).outcome).toMatchObject({
    viewers: 1,
    givers: [{nickName: '林'}],
  });
  // What a broadcast brought in is told to its anchor alone.
  expect((await as(asker, 'liveRecord/selectLiveRecord', {id: recordId})).outcome).toBe(undefined);
});

test('a ban comes from the anchor alone, and holds on all devices until its time is over', async () => {
  const {roomId, recordId} = await run(master);
  const early = await enter(asker, roomId);
  const camera = await publish(host, roomId, hashOf(master));
  onTestFinished(() => camera.end().then(camera.vanish));
  await isLive(roomId);
  const ban = {roomId, userId: asker, reason: '您已被禁言', duration: 600_000};
  expect(await as(stranger, 'liveBan/banPost', ban)).toMatchObject({isSucc: -1});
  expect(await as(master, 'liveBan/banPost', {...ban, userId: master})).toMatchObject({isSucc: -1});
  const say = () => as(asker, 'liveBarrage/insertBarrage', {roomId, content: '加我好友'});
  // Behind it may come how the broadcast stands.
  const lastCommand = ({heard}: typeof early) => heard.findLast(({kind}) => kind === 'command');
  const command = (liveBan: object | null) => ({kind: 'command', command: {type: 1, liveBan}});
  const banned = () => as(asker, 'liveBan/getLiveBan', {recordId});

  // A viewer who came before the broadcast can be banned, too.
  expect(await as(master, 'liveBan/banPost', ban)).toMatchObject({isSucc: 1});
  // One phone was there before the ban, the other comes after it and learns of it from the reply
  // to entering. Of the 600,000 ms at least 590,000 must be left, which allows ten seconds for
  // getting there.
  const phones = [early, await enter(asker, roomId)];
  expect(phones[1].reply.ban.lasts).toBeGreaterThan(590_000);
  // Given a second time so that both phones, now listening, hear the command.
  await as(master, 'liveBan/banPost', ban);
  for (const phone of phones)
    await expect.poll(() => lastCommand(phone)).toMatchObject(command({status: 0, reason: '您已被禁言'}));
  expect(await say()).toMatchObject({isSucc: -1, succText: '您已被禁言'});
  // Moves the end back by the whole ten minutes, so the ban is over without waiting.
  db.run('UPDATE liveBan SET until = until - 600000');
  expect(await banned()).toMatchObject({data: null});

  // With no duration the ban has no end of its own; a duration of 0, further down, lifts it.
  await as(master, 'liveBan/banPost', {roomId, userId: asker, reason: '您已被禁言'});
  expect(await banned()).toMatchObject({data: {status: 0}});
  await as(master, 'liveBan/banPost', {roomId, userId: asker, reason: '', duration: 0});
  await expect.poll(() => lastCommand(phones[0])).toMatchObject(command(null));
  expect(await say()).toMatchObject({isSucc: 1});

  // Whom the anchor has blocked reads along, and is told why they can't write.
  await as(master, 'addBlack/addBlackUser', {blackUserId: asker});
  expect((await enter(asker, roomId)).reply.ban).toMatchObject({status: 0, lasts: null});
  expect(await say()).toMatchObject({isSucc: -1});
  // The block belongs to the user, not to this broadcast, and would follow the asker into the next
  // test.
  await as(master, 'addBlack/cancelBlackUser', {blackUserId: asker});
});

test('what viewers report reaches the desk, which puts a writer out of the room and closes a room', async () => {
  const {roomId} = await run(master);
  const camera = await publish(host, roomId, hashOf(master));
  onTestFinished(() => camera.vanish());
  await isLive(roomId);
  const [rude, other] = [await enter(asker, roomId), await enter(stranger, roomId)];
  const viewer = await watch(host, roomId, hashOf(asker));
  await expect.poll(() => viewer.numbers.length).toBeGreaterThan(20);
  await as(asker, 'liveBarrage/insertBarrage', {roomId, content: '加我好友'});
  const line = {paipanId: roomId, type: 'liveMessage', beReportedId: asker, content: '加我好友'};
  // A reported line must be one that was really said; this one never was.
  expect(await as(stranger, 'accusationApp/putAccusation', {...line, content: '没有说过'})).toMatchObject({isSucc: -1});
  await as(stranger, 'accusationApp/putAccusation', line);
  const about = {paipanId: roomId, type: '涉嫌诈骗', replyType: 100, inputAccusationCause: '收钱改运'};
  await as(stranger, 'accusationApp/putAccusation', about);

  const reported = desk('liveReports');
  expect(reported).toContain('收钱改运');
  // The desk's list is read in order: first the report of the line, then that of the room. The two
  // spaces after a number mark where it stands as an entry.
  const [ofLine, ofRoom] = Array.from(reported.matchAll(/liveReports-\d+(?=  )/g), ([number]) => number);
  expect(desk(ofLine)).toContain('加我好友');
  // Upholding the report of a line removes it, puts its writer out and keeps them from watching
  // again. The room itself goes on.
  desk(`${ofLine} uphold`);
  const ofRecord = 'SELECT content FROM liveBarrage WHERE recordId = (SELECT recordId FROM liveRoom WHERE id = ?)';
  expect(db.all(ofRecord, roomId)).toEqual([]);
  await expect.poll(() => rude.heard.at(-1)).toMatchObject({kind: 'kickout'});
  expect((await watch(host, roomId, hashOf(asker))).status).toBe(403);
  // To ask what it would cost puts nobody out.
  desk.asks(`${ofRoom} uphold`);
  expect((await watch(host, roomId, hashOf(stranger))).status).toBe(201);
  expect(other.heard).not.toContainEqual(expect.objectContaining({kind: 'kickout'}));

  // Upholding the report of the room puts out those who remain and bars its anchor from opening or
  // publishing until the desk lifts it.
  desk(`${ofRoom} uphold`);
  await expect.poll(() => other.heard.at(-1)).toMatchObject({kind: 'kickout'});
  const closed = {isSucc: -1, succText: '直播被封禁了！'};
  expect(await as(master, 'liveRoom/run', {roomId})).toMatchObject(closed);
  expect((await publish(host, roomId, hashOf(master))).status).toBe(403);
  desk(`liveBans-${roomId} lift`);
  expect((await run(master)).recordId).toBeGreaterThan(0);
});

test('viewers get the picture on whichever thread they are', async () => {
  const {roomId} = await run(master);
  const camera = await publish(host, roomId, hashOf(master));
  onTestFinished(() => camera.end().then(camera.vanish));
  await isLive(roomId);
  // One viewer would try only a single thread, so five ask at the same moment.
  const viewers = await Promise.all(Array.from({length: 5}, () => watch(host, roomId, hashOf(asker))));
  for (const {numbers} of viewers) await expect.poll(() => numbers.length).toBeGreaterThan(20);
});

test('a rented machine offers the address at which it was found, once', () => {
  // The added candidates rank one below the machine's own, 2116026366 against 2116026367, so the
  // own address is preferred where both can be reached.
  const line = (name: string, kind: string, address: string) =>
    `a=candidate:${name} 1 ${kind} ${name === 'reached' ? 2116026366 : 2116026367} ${address} 33299 typ host`;
  const [udp, tcp] = [' generation 0\r\n', ' tcptype passive generation 0\r\n'];
  const own = [line('1', 'udp', '192.168.0.2') + udp, line('2', 'tcp', '192.168.0.2') + tcp];
  const reached = [line('reached', 'udp', '203.0.113.5') + udp, line('reached', 'tcp', '203.0.113.5') + tcp];
  // Each own candidate is followed directly by its copy with the outer address; port and protocol
  // stay the same.
  const found = [own[0], reached[0], own[1], reached[1]].join('');
  expect(reachableAt('203.0.113.5', own.join(''))).toBe(found);
  // Text that already offers the address comes back unchanged, whether it was added earlier or is
  // the machine's own, so a second pass doubles nothing.
  expect(reachableAt('203.0.113.5', found)).toBe(found);
  expect(reachableAt('192.168.0.2', own.join(''))).toBe(own.join(''));
});
