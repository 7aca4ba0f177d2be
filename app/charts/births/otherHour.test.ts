/*
 * Checks chartAt by the four pillars of charts moved one branch onward.
 */
import {expect, test} from 'vitest';
import {castBazi} from '../../../almanac/bazi/index.ts';
import {chartAt} from './otherHour.ts';

test('an hour later is another pillar, past eleven also another day, and past the calendar nothing', () => {
  const at = (inputTime: string, branches: number) =>
    chartAt(castBazi({inputTime, isMan: true}), {sex: 1}, branches)?.sizhu;
  expect(at('1990-06-15 07:20', 1)).toBe('庚午 壬午 辛亥 癸巳');
  // Two hours on it is 23:20, which counts as the next day here because isyeziShi isn't given.
  expect(at('1990-06-15 21:20', 1)).toBe('庚午 壬午 壬子 庚子');
  expect(at('2100-12-31 23:30', 1)).toBeUndefined();
});
