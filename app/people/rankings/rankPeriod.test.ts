/*
 * Checks that a drawing time yields the seven whole days before it, leap February included, and
 * its weekday and hour.
 */
import {expect, test} from 'vitest';
import {rankPeriod} from './rankPeriod.ts';

test.each([
  ['2024-3-4 0:05:00', '2024-02-26 – 2024-03-03', '每周一 0 点'],
  ['2024-1-1 0:05:00', '2023-12-25 – 2023-12-31', '每周一 0 点'],
  ['2024-3-1 13:05:00', '2024-02-23 – 2024-02-29', '每周五 13 点'],
])('the week before %s ends with the day before, also across months and years', (time, updateTime, updateDay) => {
  expect(rankPeriod(time)).toEqual({updateTime, updateDay});
});
