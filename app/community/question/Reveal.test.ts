/*
 * Drives Reveal by a fake clock, with short delays written into the shared Config, so that each
 * step can be checked to the millisecond.
 */
import {afterEach, beforeEach, expect, test, vi} from 'vitest';
import {Config} from './Config.ts';
import {Reveal} from './Reveal.ts';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());
// Where both ends of a range are equal, the random pause can only be that number.
Object.assign(Config.reply.replyDelay, {
  prologueDelayTime: 100,
  oneWordDelayTime: 10,
  pause: [50, 50],
  pauseAfterWriting: [500, 500],
});

const held = () => {
  const reveal = new Reveal();
  reveal.hold(['四字一句', '两字', '末句']);
  return reveal;
};

test('readings wait for their reader, and each comes when the one before has been read', () => {
  const reveal = held();
  vi.advanceTimersByTime(5000);
  expect(reveal.shown).toBe(0);
  reveal.start();
  // The first comes at 100. Its four signs take 40 and the pause 50, so the second follows after
  // 90, and the third after 20 + 50.
  const seen = [99, 1, 89, 1, 70].map(time => {
    vi.advanceTimersByTime(time);
    // Scrolling on starts nothing anew.
    reveal.start();
    return reveal.shown;
  });
  expect([seen, reveal.isRunning]).toEqual([[0, 1, 1, 2, 3], false]);
});

test('who is writing gets the next one later, and who leaves gets none', () => {
  const reveal = held();
  reveal.start();
  vi.advanceTimersByTime(145);
  // In the pause after the first: it counts from its beginning.
  reveal.wrote();
  // The pause began at 140 and now lasts 500: 145 + 494 = 639 is just too early.
  vi.advanceTimersByTime(494);
  expect(reveal.shown).toBe(1);
  vi.advanceTimersByTime(1);
  expect(reveal.shown).toBe(2);
  reveal.end();
  vi.advanceTimersByTime(5000);
  expect([reveal.shown, reveal.isRunning, vi.getTimerCount()]).toEqual([Infinity, false, 0]);
});
