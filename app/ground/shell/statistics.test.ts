/*
 * Follows the one current page that the module holds: an end counts only if it names that page, so
 * A's late end leaves B standing.
 */
import {expect, test} from 'vitest';
import {Statistics, StatisticUtil} from './statistics.ts';

test('a page that comes ends the one before it, which ends nothing more', () => {
  Statistics.pageStart('A');
  Statistics.pageStart('B');
  Statistics.pageEnd('A');
  expect(Statistics.getCurrentPage()).toBe('B');
  Statistics.pageEnd('B');
  expect(Statistics.getCurrentPage()).toBeUndefined();
  expect([StatisticUtil.isQiuCePage('quiCeFormPage'), StatisticUtil.isQiuCePage('homePage')]).toEqual([true, false]);
});
