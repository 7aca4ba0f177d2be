/*
 * Checks what the two stores keep, drop and refuse. `put`, `remove` and `clearAll` return before
 * their work is done, yet the tests needn't wait for them: each store runs its operations in the
 * order of the calls, so a later `get` sees their effect.
 */
import {beforeEach, expect, test, vi} from 'vitest';
import {clearAll, get, put, remove} from './storage.ts';
import {provideToast} from './Toast.ts';

const toasts: string[] = [];
provideToast(text => toasts.push(text));

beforeEach(() => {
  clearAll();
  clearAll(true);
  toasts.length = 0;
  return () => vi.useRealTimers();
});

// The first read is queued between the two writes, and `put` turns its data into text at once, so
// the change to `step` can't reach the first record.
test('a read sees the write asked for just before it, as it was at that moment', async () => {
  const settings = {step: 1};
  put('settings', 'a', settings);
  settings.step = 2;
  const first = get('settings', 'a');
  put('settings', 'a', settings);
  expect([await first, await get('settings', 'a')]).toEqual([{step: 1}, {step: 2}]);
});

// Underscores and the capital L are dropped, so PUSH_ENABLE_ID becomes PUSHENABEID. The small l
// stays, which keeps llama and ama apart.
test('names that differ only in characters that the stored format drops are one record', async () => {
  put('first_enter_key', 'PUSH_ENABLE_ID', true);
  expect(await get('firstenterkey', 'PUSHENABEID')).toBe(true);
  put('llama', 1, 'kept');
  await expect(get('ama', '1')).rejects.toThrow();
});

test('a record lives as long as it was given, for ever with 0 or nothing', async () => {
  // Only the date is faked, so the storage's own timers go on running. At exactly 1000 ms the
  // first record is already gone, as `until` itself no longer counts as alive.
  vi.useFakeTimers({toFake: ['Date']});
  put('tip', 1, 'short', 1000);
  put('tip', 2, 'long', 0);
  expect(await get('tip', 1)).toBe('short');
  vi.advanceTimersByTime(1000);
  await expect(get('tip', 1)).rejects.toThrow();
  expect(await get('tip')).toEqual(['long']);
  vi.advanceTimersByTime(1e12);
  expect(await get('tip', 2)).toBe('long');
});

// The prefix searched for ends in a slash, `draft/`, which `drafts/1` doesn't match.
test('without an id every record of the key is meant, and none of a longer key', async () => {
  put('draft', 1, 'a');
  put('draft', 'b', 'b');
  put('drafts', 1, 'c');
  expect((await get('draft', false)).sort()).toEqual(['a', 'b']);
  remove('draft', 1);
  expect(await get('draft')).toEqual(['b']);
  remove('draft');
  expect([await get('draft'), await get('drafts')]).toEqual([[], ['c']]);
});

test('the two stores know nothing of each other', async () => {
  put('theme', 1, 'important');
  put('theme', 1, 'unimportant', null, true);
  clearAll(true);
  expect(await get('theme', 1)).toBe('important');
  await expect(get('theme', 1, true)).rejects.toThrow();
  put('theme', 1, 'unimportant', null, true);
  clearAll(false);
  await expect(get('theme', 1)).rejects.toThrow();
  expect(await get('theme', 1, true)).toBe('unimportant');
});

test('a record without key or id is refused with a word', async () => {
  put('count', 0, 'x');
  put('', 1, 'x');
  expect(toasts).toEqual(['key or id is null', 'key or id is null']);
  expect(await get('count')).toEqual([]);
});

// When a write fails, `write` empties the unimportant store and tries once more.
test('on a phone without room an important record takes the place of unimportant ones', async () => {
  const half = 'x'.repeat(2_400_000);
  for (const id of [1, 2]) put('reply', id, half, null, true);
  expect(await get('reply', null, true)).toHaveLength(2);
  put('draft', 1, half);
  expect(await get('draft', 1)).toBe(half);
});

test('a full store forgets its oldest records, the important one none', async () => {
  vi.resetModules();
  const {Config} = await import('./Config.ts');
  // Set before storage.ts is loaded, since the stores are built at import. This size limits the
  // unimportant store; the important one is given none.
  Config.storage.important.size = 2;
  localStorage.clear();
  // Written straight in the stored format to choose the ages. The first `put` makes three records,
  // and trimming to two drops the one with `at` 1.
  localStorage.setItem('unimportant/old/1', JSON.stringify({data: 'oldest', at: 1}));
  localStorage.setItem('unimportant/old/2', JSON.stringify({data: 'older', at: 2}));
  const storage = await import('./storage.ts');
  storage.put('new', 1, 'newest', null, true);
  for (const id of [1, 2, 3]) storage.put('vow', id, id);
  expect([await storage.get('old', null, true), await storage.get('new', 1, true)]).toEqual([['older'], 'newest']);
  expect(await storage.get('vow')).toHaveLength(3);
});
