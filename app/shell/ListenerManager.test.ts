/*
 * Checks the rules for events and for the pool of stores: one subscription per holder and event,
 * delivery that survives leaving or failing listeners, and cleaning that goes on past a failing
 * store. The emitter and the pool are shared by all tests here, so the tests use event names of
 * their own and tidy up.
 */
import {expect, test, vi} from 'vitest';
import {emitter, ListenerManager} from './ListenerManager.ts';
import {addStorePool, cleanPool, StorePool} from './storePool.ts';

test('a page that subscribes twice hears once, and nothing after it has left', () => {
  const heard: unknown[] = [];
  const [page, other] = [{}, {}];
  for (const holder of [page, page, other]) ListenerManager.addListener('vote', data => heard.push(data), holder);
  ListenerManager.sendListener('vote', 1);
  ListenerManager.remove('vote', page);
  // Removing a subscription that never existed must not throw.
  ListenerManager.remove('never', page);
  ListenerManager.sendListener('vote', 2);
  // The first event reaches page once and other once; the second reaches only other.
  expect(heard).toEqual([1, 1, 2]);
  ListenerManager.remove('vote', other);
});

test('a listener that leaves during an event keeps no other from hearing it', () => {
  const heard: string[] = [];
  const first = emitter.addListener('leave', () => {
    heard.push('first');
    first.remove();
    // A second removal must do no harm.
    first.remove();
  });
  emitter.addListener('leave', () => heard.push('second'));
  emitter.emit('leave');
  emitter.emit('leave');
  expect(heard).toEqual(['first', 'second', 'second']);
});

test('a listener that fails hides the event from no other, and a store that fails keeps no other full', () => {
  const logged = vi.spyOn(console, 'error').mockReturnValue();
  const fail = () => {
    throw new Error('broken');
  };
  const reached: string[] = [];
  for (const handler of [fail, () => reached.push('listener')]) emitter.addListener('fault', handler);
  [{clean: fail}, {clean: () => reached.push('store')}].forEach(addStorePool);
  ListenerManager.sendListener('fault');
  cleanPool();
  // Two errors are logged, one from the failing listener and one from the failing store.
  expect([reached, logged.mock.calls.length]).toEqual([['listener', 'store'], 2]);
  // Empties the shared pool, or the failing store would run again in the last test.
  StorePool.length = 0;
});

test('the event names differ from each other', () => {
  const names = Object.values(ListenerManager.NAME);
  expect(new Set(names).size).toBe(names.length);
});

test('the pool cleans what can be cleaned, in order', () => {
  const cleaned: number[] = [];
  // The entry without a clean function must be passed over.
  [{clean: () => cleaned.push(1)}, {}, {clean: () => cleaned.push(2)}].forEach(addStorePool);
  cleanPool();
  expect(cleaned).toEqual([1, 2]);
});
