import {afterEach, beforeEach, expect, test} from 'vitest';
import {createUser, memberId} from '../../people/account/index.ts';
import {type Service, startService} from '../../server.ts';
import {openSession} from '../../ground/sessions.ts';

let service: Service;
let author: string;
let readers: string[];
beforeEach(async () => {
  service = await startService({port: 0});
  author = openSession(service.db, memberId(service.db, '沈知微'), '').hash;
  readers = ['甲', '乙'].map(nickName => openSession(service.db, createUser(service.db, {nickName}), '').hash);
});
afterEach(() => service.stop());

async function call(action: string, params: Record<string, string | number>, hash = author) {
  const fields = Object.entries(params).map(([name, value]) => [name, String(value)]);
  const reply = await fetch(`http://localhost:${service.port}/topicActivity/${action}`, {
    method: 'POST',
    headers: {'content-type': 'application/x-www-form-urlencoded'},
    body: `${new URLSearchParams(fields)}&cookie=bbsUserHash=${hash}`,
  });
  return reply.json();
}

const running = async (type: string, hash?: string) =>
  (await call('getActivity', {type, state: 3, start: 0, limit: 10}, hash)).data[0];

test('everybody sees the campaigns, and the figures of their own contributions only', async () => {
  const entry = await running('TOPIC');
  expect(entry).toMatchObject({activity: {state: 3, type: 'TOPIC', startTime: {time: expect.any(Number)}}});
  expect(entry.totalTopics).toBe(12);
  expect((await call('getActivityIncome', {type: 'TOPIC'})).data).toBe(entry.totalIncome);
  expect(await running('TOPIC', readers[0])).toMatchObject({totalTopics: 0, totalIncome: 0});
  expect((await call('getActivityIncome', {type: 'TOPIC'}, readers[0])).data).toBe(0);

  const activityId = entry.activity.id;
  const pages = [];
  for (const page of [0, 10, 20]) pages.push((await call('getRewardList', {activityId, page, pageSize: 10})).data);
  expect(pages.map(rows => rows.length)).toEqual([10, 2, 0]);
  expect(new Set(pages.flat().map(row => row.topicTitle)).size).toBe(12);
  expect((await call('getRewardList', {activityId, page: 0, pageSize: 10}, readers[0])).data).toEqual([]);
  expect(await call('getActivity', {type: 'TOPIC', state: 3}, 'nobody')).toMatchObject({isSucc: -1});
});

const rewardOf = (type: string, operation: string) =>
  service.db.get<{id: number}>(
    'SELECT reward.id FROM campaignReward AS reward JOIN campaign ON campaign.id = campaignId WHERE type = ? AND operationType = ?',
    type,
    operation,
  )!.id;

test('a reward counts once for each reader, and only where a running campaign pays it for that contribution', async () => {
  const income = async () => (await call('getActivityIncome', {type: 'TOPIC'})).data as number;
  const [up, share, foreign] = [rewardOf('TOPIC', 'UP'), rewardOf('TOPIC', 'SHARE'), rewardOf('VIDEO', 'UP')];
  const before = await income();

  const like = {topicId: 101, rewardIds: `${up},${up},${foreign}`};
  await call('countReward', like, readers[0]);
  await call('countReward', like, readers[0]);
  expect(await income()).toBeCloseTo(before + 0.5);
  await call('countReward', {topicId: 101, rewardIds: `${up},${share}`}, readers[1]);
  expect(await income()).toBeCloseTo(before + 2);

  await call('countReward', {topicId: 999, rewardIds: up}, readers[0]);
  await call('countReward', {topicId: 101, rewardIds: ''}, readers[0]);
  await call('countReward', like, 'nobody');
  service.db.run("UPDATE campaign SET state = 4 WHERE type = 'TOPIC' AND state = 3");
  await call('countReward', {topicId: 102, rewardIds: up}, readers[0]);
  expect(await income()).toBeCloseTo(before + 2);
});

test('a view that is told by its campaign counts as an effective one', async () => {
  const {activity} = await running('VIDEO');
  const views = async () =>
    (await call('getRewardList', {activityId: activity.id, page: 0, pageSize: 10})).data[0].totalEffectiveView;
  const before = await views();
  const view = {topicId: 201, activityId: activity.id, type: 'EFFECTIVE_VIEW'};
  await call('countReward', view, readers[0]);
  await call('countReward', view, readers[0]);
  expect(await views()).toBe(before + 1);
});
