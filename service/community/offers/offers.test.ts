import {afterAll, expect, test} from 'vitest';
import {coinsOf} from '../../money/ledger/index.ts';
import {memberId} from '../../people/account/index.ts';
import {startService} from '../../server.ts';
import {noteAnswer, runningOffers, takePlace} from './index.ts';

const service = await startService({port: 0});
afterAll(() => service.stop());
const {db, jobs} = service;

test('a reward goes in equal parts to the masters who have answered, and the rest back to the asker', async () => {
  const offer = runningOffers(db).find(({places}) => places > 1)!;
  const [first, second, third] = (['沈知微', '周慎之', '顾南乔'] as const).map(name => memberId(db, name));
  expect([first, first, second, third].map(master => takePlace(db, offer.id, master))).toEqual([
    true,
    false,
    true,
    false,
  ]);
  noteAnswer(db, offer.id, first);
  const coins = () => [first, second, offer.userId].map(user => coinsOf(db, user));
  const before = coins();
  db.run("UPDATE job SET dueAt = 0 WHERE kind = 'offerEnds' AND name = ?", String(offer.id));
  await jobs.run();
  const part = (offer.offerAmount * 10) / offer.places;
  expect(coins().map((now, index) => now - before[index])).toEqual([part, 0, part]);
});
