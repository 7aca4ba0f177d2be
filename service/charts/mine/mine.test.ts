import {afterAll, beforeEach, expect, test} from 'vitest';
import {openSession} from '../../ground/sessions.ts';
import {createUser} from '../../people/account/index.ts';
import {type Service, startService} from '../../server.ts';

const service: Service = await startService({port: 0, seed: false});
afterAll(() => service.stop());
const {db} = service;

type Member = {id: number; hash: string};
const member = (nickName: string): Member => {
  const id = createUser(db, {nickName});
  return {id, hash: openSession(db, id, '').hash};
};

let owner: Member;
let stranger: Member;
beforeEach(() => {
  [owner, stranger] = ['沈', '周'].map(member);
});

async function call(who: Member, path: string, params: Record<string, unknown> = {}) {
  const fields = Object.entries(params).flatMap(([name, value]) => [value].flat().map(one => [name, String(one)]));
  const body = `${new URLSearchParams(fields)}&cookie=bbsUserHash=${who.hash}`;
  const headers = {'content-type': 'application/x-www-form-urlencoded'};
  return (await fetch(`http://localhost:${service.port}/${path}`, {method: 'POST', headers, body})).json();
}

let casts = 0;
async function save(who: Member, description: string, more = {}): Promise<number> {
  const cast = {qigua: 2, qiguaData: '3,1,0,1,0,0', inputTime: '2024-02-04 17:00', castId: `cast ${++casts}`};
  return (await call(who, 'lyPaipan/savePaipan', {...cast, description, type1: 3, type2: 303, ...more})).pid;
}
const publish = (id: number) => db.update('chart', id, {paipantype: 0});

type Group = {id: number; groupName: string; count: number; myPaiPan: {id: number; desc: string}[]};
const groups = async (who: Member, action = 'selectPaiPanGroup', groupId = -1): Promise<Group[]> =>
  (await call(who, `PaiPanGroupAction/${action}`, {groupId})).data[0].data;
const overview = async (who: Member) =>
  (await groups(who)).map(({groupName, count, myPaiPan}) => [groupName, count, myPaiPan.length]);

test('groups count and page what was moved into them, and give it back when they go', async () => {
  const ids: number[] = [];
  for (let index = 0; index < 13; index++) ids.push(await save(owner, `第${index}问`));
  const {id: groupId} = await call(owner, 'PaiPanGroupAction/saveGroup', {groupName: '感情', groupType: 1});
  const move = {groupId, paiPanIds: ids.slice(0, 12), groupType: 1};
  expect(await call(owner, 'PaiPanGroupAction/updatePaiPanGroup', move)).toMatchObject({isSucc: 1, oldGroupId: 0});
  expect(await overview(owner)).toEqual([
    ['默认分组', 1, 1],
    ['感情', 12, 0],
  ]);
  const [, love] = await groups(owner, 'selectPaiPanGroup', groupId);
  const next = await call(owner, 'PaiPanGroupAction/selectPaiPanByGroup', {groupId, limit: 10});
  const shown = [...love.myPaiPan, ...next.data].map(({id}) => id);
  expect(shown).toEqual(ids.slice(0, 12).toReversed());

  await call(owner, 'PaiPanGroupAction/deleteGroup', {groupId});
  expect(await overview(owner)).toEqual([['默认分组', 13, 10]]);
});

test('nobody lists, moves, deletes or renames what is another’s', async () => {
  const id = await save(owner, '他还会回来吗？', {myDescribe: '去年冬天分的手'});
  const {id: groupId} = await call(owner, 'PaiPanGroupAction/saveGroup', {groupName: '感情', groupType: 1});
  const {id: own} = await call(stranger, 'PaiPanGroupAction/saveGroup', {groupName: '我的', groupType: 3});
  const attacks: [string, object][] = [
    ['publicPaiPan/deletePaipan', {pid: id}],
    ['publicPaiPan/deletePaiPanByIds', {paiPanIds: [id]}],
    ['PaiPanGroupAction/deleteGroup', {groupId}],
    ['PaiPanGroupAction/updateGroupName', {groupId, groupName: '改了'}],
    ['PaiPanGroupAction/updatePaiPanGroup', {groupId, paiPanIds: [id], groupType: 1}],
    ['PaiPanGroupAction/updatePaiPanGroup', {groupId: own, paiPanIds: [id], groupType: 3}],
    ['attentionPaiPan/attention', {paipanId: id}],
  ];
  for (const [path, params] of attacks) expect((await call(stranger, path, params as never)).isSucc, path).toBe(-1);
  const theirs = await call(stranger, 'PaiPanGroupAction/selectPaiPanGroup', {userId: owner.id, groupId});
  expect([theirs.total, JSON.stringify(theirs).includes('回来')]).toEqual([0, false]);
  expect((await call(stranger, 'PaiPanGroupAction/selectPaiPanByGroup', {groupId})).data).toEqual([]);
  expect((await call(stranger, 'publicPaiPan/searchMyPaiPan', {searchText: '回来'})).data).toEqual([]);
  expect(await overview(owner)).toEqual([
    ['默认分组', 1, 1],
    ['感情', 0, 0],
  ]);
});

test('a favourite that its owner takes back leaves the list, and its notes are found by nobody else', async () => {
  const id = await save(owner, '面试能过吗？', {myDescribe: '瞒着家里人'});
  publish(id);
  await call(stranger, 'attentionPaiPan/attention', {paipanId: id});
  const found = async (who: Member, action: string, searchText: string) =>
    (await call(who, `publicPaiPan/${action}`, {searchText})).data.length;
  expect(await found(stranger, 'searchMyCollection', '面试')).toBe(1);
  expect(await found(stranger, 'searchMyCollectionNew', '风山渐')).toBe(1);
  expect(await found(stranger, 'searchMyCollection', '瞒着')).toBe(0);
  expect(await found(owner, 'searchMyPaiPan', '瞒着 面试')).toBe(1);

  db.update('chart', id, {paipantype: 1});
  expect([
    await found(stranger, 'searchMyCollection', '面试'),
    (await groups(stranger, 'selectMyCollect'))[0].count,
  ]).toEqual([0, 0]);
});

test('a changed question is found by its new words, a deleted one no more', async () => {
  const id = await save(owner, '房子什么时候卖掉');
  await save(owner, '别的事');
  const find = async (searchText: string) =>
    (await call(owner, 'publicPaiPan/searchMyPaiPan', {searchText})).data.map((row: {id: number}) => row.id);
  expect(await find('房子')).toEqual([id]);
  await call(owner, 'publicPaiPan/completePaiPanData', {id, desc: '铺面租不租'});
  expect([await find('房子'), await find('铺面')]).toEqual([[], [id]]);
  await call(owner, 'publicPaiPan/deletePaipan', {pid: id});
  expect([await find('铺面'), await find('%')]).toEqual([[], []]);
});

test('a question whose reward is open can’t be deleted', async () => {
  const id = await save(owner, '他还会回来吗？');
  db.update('chart', id, {paipantype: 0, offerStopTime: Date.now() + 60_000});
  const free = await save(owner, '另一问');
  const both = await call(owner, 'publicPaiPan/deletePaiPanByIds', {paiPanIds: [free, id]});
  expect([both.succText, (await overview(owner))[0][1]]).toEqual(['悬赏还没有结束，不能删除', 2]);
});

test('who has answered finds the question among their participations, with how it stands', async () => {
  const id = await save(owner, '他还会回来吗？');
  publish(id);
  const answerId = db.insert('answer', {chartId: id, userId: stranger.id, content: '会', at: 1});
  db.insert('answer', {chartId: id, userId: stranger.id, content: '月底', at: 2});
  db.insert('remark', {chartId: id, answerId, userId: owner.id, evaluation: 1, content: '回来了', at: 3});
  const {data} = await call(stranger, 'publicPaiPan/searchMyParticipation', {type1: 3});
  expect(data).toMatchObject([{id, totalreplynum: 2, feedbackreplynum: 1}]);
  expect((await call(owner, 'publicPaiPan/searchMyParticipation')).data).toEqual([]);
  expect((await call(stranger, 'publicPaiPan/searchMyParticipation', {type1: 23})).data).toEqual([]);
});

test('charts in a post tell nobody whose they are, and open no other’s to the world', async () => {
  const own = await save(owner, '他还会回来吗？', {userName: '王小姐', myDescribe: '瞒着家里人'});
  const {shareKey} = await call(owner, 'publicPaiPan/getShareKey', {paiPanId: own});
  const {guaXiangArray} = await call(owner, 'publicPaiPan/getGuaXiangs', {paiPanIds: `${own},${own},`});
  expect(guaXiangArray).toMatchObject([{paipan: {id: own, desc: '他还会回来吗？', userId: 0, castId: ''}}]);
  const text = JSON.stringify(guaXiangArray);
  expect([shareKey, '王小姐', '瞒着'].filter(secret => text.includes(secret))).toEqual([]);

  expect((await call(stranger, 'publicPaiPan/getGuaXiangs', {paiPanIds: own})).isSucc).toBe(-1);
  await call(stranger, 'publicPaiPan/toPan', {pid: own, shareKey});
  const shared = await call(stranger, 'publicPaiPan/getGuaXiangs', {paiPanIds: own});
  expect(shared.succText).toBe('别人没有公开的排盘不能放进帖子');
});
