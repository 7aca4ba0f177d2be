import {expect, test} from 'vitest';
import {startApp} from '../../testing/app.ts';
import {goOffline} from '../../testing/network.ts';
import {CourseStore} from './CourseStore.ts';

const {service, logIn} = await startApp({seed: true});

test('a course that was paid for is open though the network goes at that moment', async () => {
  logIn();
  const {id} = service.db.get<{id: number}>('SELECT id FROM course WHERE subject = ?', '六爻装卦从头学')!;
  const store = await new CourseStore(id).load();
  expect(store.course?.hasWhole).toBe(false);
  goOffline();
  store.bought();
  expect([store.course?.hasWhole, store.video?.hasWhole]).toEqual([true, true]);
  store.video!.leave();
});
