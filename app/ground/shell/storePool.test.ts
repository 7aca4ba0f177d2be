/*
 * Cleans four stores in order: the second throws and the third has no `clean`, yet the fourth is
 * reached and one error is logged.
 */
import {expect, test, vi} from 'vitest';
import {addStorePool, cleanPool} from './storePool.ts';

test('a store that fails or holds nothing keeps no other full', () => {
  const logged = vi.spyOn(console, 'error').mockReturnValue();
  const cleaned: number[] = [];
  const broken = {
    clean() {
      throw new Error('broken');
    },
  };
  [{clean: () => cleaned.push(1)}, broken, {}, {clean: () => cleaned.push(2)}].forEach(addStorePool);
  cleanPool();
  expect([cleaned, logged.mock.calls.length]).toEqual([[1, 2], 1]);
});
