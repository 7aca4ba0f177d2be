/*
 * Feeds the detector made-up readings and counts the shakes that it reports.
 */
import {expect, test, vi} from 'vitest';
import {shakeDetector} from './shakeDetector.ts';

/** Readings every 50 ms, each so many times the earth's pull. */
function read(pulls: number[]) {
  const onShake = vi.fn();
  const detect = shakeDetector(onShake);
  pulls.forEach((pull, index) => detect(0, 0, pull, 1000 + index * 50));
  return onShake.mock.calls.length;
}

test('one shaking of the hand is one shake; a step, a knock and lying still are none', () => {
  const shaking = [2.4, -1.2, 2.6, -1.5, 2.2, -1.1, 2.3];
  expect(read([1, ...shaking, 1, 1])).toBe(1);
  expect(read(Array.from({length: 60}, (_, index) => (index % 10 ? 1 : 1.7)))).toBe(0);
  expect(read([1, 1, 4, 1, 1])).toBe(0);
  // The first shake is told at the third strong reading, 2.2. Twenty still readings last 1000 ms,
  // longer than the rest of 800, so the second counts too.
  expect(read([...shaking, ...Array(20).fill(1), ...shaking])).toBe(2);
});
