import {afterAll, expect, test} from 'vitest';
import {dayOf} from '../../ground/beijing.ts';
import {openSession} from '../../ground/sessions.ts';
import {coinsOf} from '../../money/ledger/index.ts';
import {startService} from '../../server.ts';
import {createUser} from '../account/index.ts';

const DAY = 86_400_000;
const service = await startService({port: 0, seed: false});
afterAll(() => service.stop());
const {db} = service;

async function as(userId: number, action: string) {
  const body = new URLSearchParams({cookie: `bbsUserHash=${openSession(db, userId, '').hash}`});
  return (await (
    await fetch(`http://localhost:${service.port}/signAction/${action}`, {method: 'POST', body})
  ).json()) as any;
}

test('ten presses at once pay one day', async () => {
  const userId = createUser(db, {});
  const answers = await Promise.all(Array.from({length: 10}, () => as(userId, 'signIn')));
  expect(answers.filter(({isSucc}) => isSucc === 1)).toHaveLength(1);
  expect([coinsOf(db, userId), await as(userId, 'getSignInfo')]).toMatchObject([1, {continueDay: 1, isSign: true}]);
});

test.each([
  ['goes on from yesterday', 1, 2, 3],
  ['begins anew after a day without', 2, 5, 1],
  ['begins anew after its last day', 1, 7, 1],
])('a streak %s', async (_, daysAgo, streak, next) => {
  const userId = createUser(db, {});
  db.insert('signIn', {userId, day: dayOf(Date.now() - daysAgo * DAY), streak});
  await as(userId, 'signIn');
  expect(await as(userId, 'getSignInfo')).toMatchObject({continueDay: next, isSign: true});
});
