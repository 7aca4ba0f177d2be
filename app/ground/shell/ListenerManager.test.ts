import {expect, test, vi} from 'vitest';
import {emitter, ListenerManager} from './ListenerManager.ts';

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

test('a listener that fails hides the event from no other', () => {
  const logged = vi.spyOn(console, 'error').mockReturnValue();
  const heard = vi.fn();
  emitter.addListener('fault', () => {
    throw new Error('broken');
  });
  emitter.addListener('fault', heard);
  emitter.emit('fault');
  expect([heard.mock.calls.length, logged.mock.calls.length]).toEqual([1, 1]);
});

test('the event names differ from each other', () => {
  const names = Object.values(ListenerManager.NAME);
  expect(new Set(names).size).toBe(names.length);
});
