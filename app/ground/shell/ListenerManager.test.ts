/*
 * Checks how the shared emitter delivers events: once for each holder, and to the others even when
 * one listener leaves or throws. The emitter lives on through all tests here, so listeners left on
 * `examQuit` run again in later ones.
 */
import {expect, test, vi} from 'vitest';
import {emitter, ListenerManager} from './ListenerManager.ts';

test('a page that subscribes twice hears once, and nothing after it has left', () => {
  const heard: unknown[] = [];
  const [page, other] = [{}, {}];
  for (const holder of [page, page, other])
    ListenerManager.addListener('loginListener', data => heard.push(data), holder);
  ListenerManager.sendListener('loginListener', true);
  ListenerManager.remove('loginListener', page);
  // The page never subscribed to this event; removing it must do no harm.
  ListenerManager.remove('examQuit', page);
  ListenerManager.sendListener('loginListener', false);
  // The first event reaches both holders, the second only `other`.
  expect(heard).toEqual([true, true, false]);
  ListenerManager.remove('loginListener', other);
});

test('a listener that leaves during an event keeps no other from hearing it', () => {
  const heard: string[] = [];
  const first = emitter.addListener('examQuit', () => {
    heard.push('first');
    first.remove();
    // Removing twice must not take the next listener's place away.
    first.remove();
  });
  emitter.addListener('examQuit', () => heard.push('second'));
  emitter.emit('examQuit');
  emitter.emit('examQuit');
  expect(heard).toEqual(['first', 'second', 'second']);
});

test('a listener that fails hides the event from no other', () => {
  const logged = vi.spyOn(console, 'error').mockReturnValue();
  const heard = vi.fn();
  emitter.addListener('examQuit', () => {
    throw new Error('broken');
  });
  // Comes after the broken listener, so it hears the event only if the error is caught between
  // them.
  emitter.addListener('examQuit', heard);
  emitter.emit('examQuit');
  expect([heard.mock.calls.length, logged.mock.calls.length]).toEqual([1, 1]);
});

test('the event names differ from each other', () => {
  // Under two equal names, listeners of one event would also hear the other.
  const names = Object.values(ListenerManager.NAME);
  expect(new Set(names).size).toBe(names.length);
});
