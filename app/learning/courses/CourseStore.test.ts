/*
 * Loads a seeded course, cuts the network and buys it, then checks that course and player open at
 * once and that a new store can still load it.
 */
import {expect, test} from 'vitest';
import {startApp} from '../../testing/app.ts';
import {keepAnswers} from '../../ground/network/cache/keepAnswers.ts';
import {goOffline} from '../../testing/network.ts';
import {CourseStore} from './CourseStore.ts';

const {service, logIn} = await startApp({seed: true});
// Comes before the first load, whose answer has to be kept for the load without a network.
keepAnswers();

test('a course stays open without a network, also one that was paid for at that moment', async () => {
  logIn();
  const {id} = service.db.get<{id: number}>('SELECT id FROM course WHERE subject = ?', '六爻装卦从头学')!;
  const store = await new CourseStore(id).load();
  expect(store.course?.hasWhole).toBe(false);
  goOffline();
  store.bought();
  expect([store.course?.hasWhole, store.video?.hasWhole]).toEqual([true, true]);
  store.video!.leave();

  const again = await new CourseStore(id).load();
  expect(again.course?.title).toBe('六爻装卦从头学');
  again.video!.leave();
});
