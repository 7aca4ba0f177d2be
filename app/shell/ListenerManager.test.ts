import {expect, test} from 'vitest';
import {emitter, ListenerManager} from './ListenerManager.ts';
import {addStorePool, cleanPool} from './storePool.ts';

test('a page that subscribes twice hears once, and nothing after it has left', () => {
  const heard: unknown[] = [];
  const [page, other] = [{}, {}];
  for (const holder of [page, page, other]) ListenerManager.addListener('vote', data => heard.push(data), holder);
  ListenerManager.sendListener('vote', 1);
  ListenerManager.remove('vote', page);
  ListenerManager.remove('never', page);
  ListenerManager.sendListener('vote', 2);
  expect(heard).toEqual([1, 1, 2]);
  ListenerManager.remove('vote', other);
});

test('a listener that leaves during an event keeps no other from hearing it', () => {
  const heard: string[] = [];
  const first = emitter.addListener('leave', () => {
    heard.push('first');
    first.remove();
    first.remove();
  });
  emitter.addListener('leave', () => heard.push('second'));
  emitter.emit('leave');
  emitter.emit('leave');
  expect(heard).toEqual(['first', 'second', 'second']);
});

test('the event names differ from each other', () => {
  const names = Object.values(ListenerManager.NAME);
  expect(new Set(names).size).toBe(names.length);
});

test('the pool cleans what can be cleaned, in order', () => {
  const cleaned: number[] = [];
  [{clean: () => cleaned.push(1)}, {}, {clean: () => cleaned.push(2)}].forEach(addStorePool);
  cleanPool();
  expect(cleaned).toEqual([1, 2]);
});
