import {IDBDatabase} from 'fake-indexeddb';
import {beforeEach, expect, test, vi} from 'vitest';
import {browserStore} from './browserStore.ts';

const {indexedDB} = globalThis;
beforeEach(() => {
  vi.useFakeTimers({toFake: ['setTimeout', 'clearTimeout']});
  return () => {
    vi.useRealTimers();
    vi.stubGlobal('indexedDB', indexedDB);
  };
});

const read = (inStore: ReturnType<typeof browserStore>) => inStore('readonly', store => store.count());

test('a browser that does not answer once opens at the next call', async () => {
  vi.stubGlobal('indexedDB', {open: () => ({})});
  const inStore = browserStore('silent');
  const failed = expect(read(inStore)).rejects.toThrow('does not open');
  await vi.advanceTimersByTimeAsync(4000);
  await failed;
  vi.stubGlobal('indexedDB', indexedDB);
  vi.useRealTimers();
  expect(await read(inStore)).toBe(0);
});

test.each([
  ['after a second call', false],
  ['while a second call waits', true],
])(
  'a database that comes late, %s, serves the next one, and nobody waits as long for it again',
  async (_, isAwaited) => {
    const late = indexedDB.open('late', 1);
    late.onupgradeneeded = () => late.result.createObjectStore('records');
    await new Promise(resolve => (late.onsuccess = resolve));
    const requests: Partial<IDBOpenDBRequest>[] = [];
    vi.stubGlobal('indexedDB', {open: () => requests[requests.push({}) - 1]});
    const inStore = browserStore('late');
    const come = () => Object.assign(requests[0] as IDBOpenDBRequest, {result: late.result}).onsuccess!({} as never);
    for (const patience of [4000, 500]) {
      const failed = expect(read(inStore)).rejects.toThrow('does not open');
      if (isAwaited && requests.length === 2) come();
      await vi.advanceTimersByTimeAsync(patience);
      await failed;
    }
    vi.useRealTimers();
    if (!isAwaited) come();
    expect(await read(inStore)).toBe(0);
    expect(requests).toHaveLength(2);
  },
);

test('a reading that never ends is given up, and the next one opens the database anew', async () => {
  const inStore = browserStore('stuck');
  vi.useRealTimers();
  expect(await read(inStore)).toBe(0);
  vi.useFakeTimers({toFake: ['setTimeout', 'clearTimeout']});
  const transaction = {objectStore: () => ({count: () => ({})})} as unknown as IDBTransaction;
  const stuck = vi.spyOn(IDBDatabase.prototype, 'transaction').mockReturnValue(transaction);
  const failed = expect(read(inStore)).rejects.toThrow('does not read');
  await vi.advanceTimersByTimeAsync(10_000);
  await failed;
  stuck.mockRestore();
  vi.useRealTimers();
  expect(await read(inStore)).toBe(0);
});
