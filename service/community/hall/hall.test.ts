import {beforeEach, expect, test} from 'vitest';
import {HOUR, MINUTE} from '../../ground/limits.ts';
import type {Chart} from '../../charts/paipan/index.ts';
import {createUser, type Standing} from '../../ground/account/index.ts';
import {noteAnswer, placesOf, ReleaseMode} from '../offers/index.ts';
import {testService} from '../../testing/service.ts';

const {service, db, as} = await testService();
const {jobs} = service;

const master = (standing: Partial<Standing> = {}) => {
  const id = createUser(db, {}, {masterLevel: 6, isNewEnterState: 1, ...standing});
  db.insert('appointSwitch', {userId: id, isOpen: 1, rulesReadAt: 1});
  return id;
};

const asker = master();
let casts = 0;
type Given = Partial<{places: number; minutesAgo: number; topUntil: number; type1: number} & Chart>;
function offer({places = 1, minutesAgo = 0, topUntil = 0, type1 = 4, ...chart}: Given = {}) {
  const id = db.insert('chart', {
    userId: asker,
    paiPanTypeId: 0,
    castId: `${casts++}`,
    qigua: 1,
    input: '0,1,1,0,1,3',
    theTime: '2026-01-01 08:00',
    desc: '',
    myDescribe: '',
    type1,
    type2: type1 * 100 + 1,
    name: '',
    sex: 1,
    age: 0,
    profession: '',
    saveTime: 1,
    paipantype: 0,
    releaseMode: ReleaseMode.GRAB,
    priceLevel: 1,
    offerAmount: 20,
    offerStartTime: Date.now() - minutesAgo * MINUTE,
    offerStopTime: Date.now() + 72 * HOUR,
    ...chart,
  });
  db.insert('offer', {chartId: id, places, leastWords: 50, topUntil});
  return id;
}

beforeEach(() => void db.run('UPDATE chart SET offerStopTime = 1'));

const grab = async (user: number, paiPanId: number) => (await as(user, 'paiPanGrab/grab', {paiPanId})).data;

test('fifty masters who press at once for three places get three', async () => {
  const paiPanId = offer({places: 3});
  const masters = Array.from({length: 50}, () => master());
  const outcomes = await Promise.all(masters.map(id => grab(id, paiPanId)));
  expect(outcomes.filter(({code}) => code === 1000)).toHaveLength(3);
  expect(placesOf(db, paiPanId)).toHaveLength(3);
});

test('a place that nobody uses is free again, and not for the one who left it; an answered one stays', async () => {
  const paiPanId = offer({places: 2});
  const [idle, diligent, next] = [master(), master(), master()];
  await grab(idle, paiPanId);
  await grab(diligent, paiPanId);
  noteAnswer(db, paiPanId, diligent);
  expect((await grab(next, paiPanId)).code).toBe(1004);

  db.run("UPDATE job SET dueAt = 0 WHERE kind = 'placeLapses'");
  await jobs.run();
  expect(placesOf(db, paiPanId).map(({masterId}) => masterId)).toEqual([diligent]);
  expect((await grab(idle, paiPanId)).code).toBe(1004);
  expect((await grab(next, paiPanId)).code).toBe(1000);
});

test.each<[string, number, () => [user: number, paiPanId: number]]>([
  ['the asker', 1004, () => [asker, offer()]],
  ['whom the asker has blocked', 1002, () => [blocked(), offer()]],
  ['who has not passed the exam', 1101, () => [master({isNewEnterState: 0}), offer()]],
  ['who lacks the level', 1003, () => [master({masterLevel: 2}), offer({priceLevel: 4})]],
  ['who lacks honest points', 1008, () => [master({honestPoint: 59}), offer()]],
  ['who takes no orders', 1011, () => [resting(), offer()]],
  ['whoever comes after the end', 1010, () => [master(), offer({offerStopTime: 1})]],
  ['whoever the asker has not appointed', 1004, () => [master(), offer({releaseMode: ReleaseMode.PERSONAL})]],
])('%s gets no place', async (_, code, scene) => {
  const [user, paiPanId] = scene();
  expect(await grab(user, paiPanId)).toMatchObject({code, msg: expect.stringMatching(/./)});
  expect(placesOf(db, paiPanId)).toEqual([]);
});

function blocked() {
  const id = master();
  db.insert('blacklist', {userId: asker, blackId: id});
  return id;
}
function resting() {
  const id = master();
  db.run('UPDATE appointSwitch SET isOpen = 0 WHERE userId = ?', id);
  return id;
}

test('a master who holds a place is led there before they take another', async () => {
  const [first, second] = [offer(), offer()];
  const id = master();
  await grab(id, first);
  const {code, data} = await grab(id, second);
  expect([code, JSON.parse(data)]).toEqual([1005, {paiPanId: first, paiPanType: 0, releaseMode: 4}]);
  await as(id, 'dovAroZevoint/declinePlace', {paiPanId: first});
  expect((await grab(id, second)).code).toBe(1000);
});

test('who reads on meets every offer once, while others end, come, and leave the top', async () => {
  const tops = [
    offer({minutesAgo: 99, topUntil: Date.now() + 300}),
    offer({minutesAgo: 98, topUntil: Date.now() + HOUR}),
  ];
  const rest = Array.from({length: 30}, (_, index) => offer({minutesAgo: 30 - index})).reverse();
  const ids = ({data}: any) => data.map(({id}: any) => id);

  const first = await as('', 'publicPaiPan/allOffer');
  expect(ids(first)).toEqual([...tops.reverse(), ...rest.slice(0, 8)]);

  db.run('UPDATE chart SET offerStopTime = 1 WHERE id IN (?, ?, ?)', rest[0], rest[7], rest[12]);
  offer();
  await new Promise(resolve => setTimeout(resolve, 320));
  const read = [];
  for (let page = first; page.data.length; ) {
    page = await as('', 'publicPaiPan/allOffer', {after: page.data.at(-1).id, asOf: page.asOf});
    read.push(...ids(page));
  }
  expect(read).toEqual(rest.slice(8).filter(id => id !== rest[12]));
});

test('a list holds what was asked for, and tells what the viewer has done with it', async () => {
  const [money, health, love] = [offer({type1: 4}), offer({type1: 7}), offer({type1: 3, paiPanTypeId: 1})];
  const id = master();
  await grab(id, money);
  noteAnswer(db, money, id);
  await grab(id, health);
  await as(id, 'offerExcludePaiPan/insertOfferExcludePaiPan', {paiPanId: love});
  const list = async (asked: object, action = 'allOffer') => {
    const {data, excludePidList} = await as(id, `publicPaiPan/${action}`, asked);
    return [...data.map((row: any) => `${row.id} ${row.part ?? ''}`), ...excludePidList];
  };
  expect(await list({})).toEqual([`${love} `, `${health} taken`, `${money} answered`, love]);
  expect(await list({displayType: 1})).toEqual([`${money} answered`, love]);
  expect(await list({displayType: 2})).toEqual([`${love} `, `${health} taken`, love]);
  expect(await list({type: 1})).toEqual([`${love} `, love]);
  expect(await list({type1ID: 7, selectType: 1})).toEqual([`${health} taken`, love]);
  expect(await list({type1ID: 7, type2ID: 702, selectType: 2})).toEqual([love]);
  // Nobody can take the seats of one whose asker chooses the masters.
  offer({type1: 5, releaseMode: ReleaseMode.PERSONAL, places: 2});
  expect(await list({type1ID: -2}, 'getRecomOffer')).toEqual([`${love} `, love]);
});

test('an asker invites masters who can come, up to five, each once', async () => {
  const paipanId = offer({places: 2});
  const masters = Array.from({length: 6}, () => master());
  const invite = (userIds: number[], by = asker) => as(by, 'inviteMaster/invite', {paipanId, userIds});
  const told = () => db.all("SELECT 1 FROM message WHERE paipanId = ? AND subject LIKE '%邀请您%'", paipanId).length;

  expect((await invite(masters.slice(0, 1), masters[1])).isSucc).toBe(-1);
  expect((await invite(masters)).succText).toContain('最多');
  for (const closed of [master({honestPoint: 10}), createUser(db, {})])
    expect((await invite([closed])).succText).toContain('请换一位');
  for (const _ of [1, 2]) expect((await invite(masters.slice(0, 3))).inviteMasterIds).toHaveLength(3);
  expect(told()).toBe(3);

  // Who gives the place back can't come any more.
  await grab(masters[2], paipanId);
  await as(masters[2], 'dovAroZevoint/declinePlace', {paiPanId: paipanId});
  expect((await as(asker, 'paiPanGrab/getPaiPanGrabData', {paiPanId: paipanId})).data.awaited).toHaveLength(2);

  await grab(masters[0], paipanId);
  const {attentionUsers, repIds} = await as(asker, 'inviteMaster/getMasters', {paipanId});
  expect([repIds, attentionUsers.at(-1).id]).toEqual([[masters[0]], masters[0]]);
  await grab(masters[1], paipanId);
  expect((await invite([masters[4]])).succText).toContain('席位已满');
  db.update('chart', paipanId, {offerAmount: 5});
  expect((await invite([masters[4]])).succText).toContain('悬赏满');
});
