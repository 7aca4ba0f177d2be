/*
 * Checks the calendar arithmetic of SolarDay and the term rows of JQtest where they break most
 * easily: the calendar switch of 1582, seconds that round up, and the two time scales.
 */
import {expect, test} from 'vitest';
import {JQtest, SolarDay} from './solarDay.ts';

test('the day after 1582-10-04 is the 15th, there and back', () => {
  const julian = new SolarDay().setFromStr('15821004 000000').toJD();
  const gregorian = new SolarDay().setFromStr('15821015 000000').toJD();
  expect(gregorian - julian).toBe(1);
  expect(new SolarDay().setFromJD(gregorian)).toMatchObject({Y: 1582, M: 10, D: 15, h: 0});
  expect(new SolarDay().setFromJD(julian)).toMatchObject({Y: 1582, M: 10, D: 4, h: 0});
});

test('seconds are rounded into minutes and hours', () => {
  expect(Object.assign(new SolarDay(), {Y: 2023, M: 3, D: 5, h: 9, m: 7, s: 59.6}).toStr()).toBe(
    ' 2023-03-05 09:08:00',
  );
  // 59.7 seconds round up to 86400 for the day; the hour becomes 24 and the date stays.
  expect(Object.assign(new SolarDay(), {Y: 2023, M: 12, D: 31, h: 23, m: 59, s: 59.7}).toStr()).toBe(
    ' 2023-12-31 24:00:00',
  );
});

test('the terms of a year in both time scales', () => {
  // Dynamical time runs about 69 seconds ahead in 2023, hence the next minute.
  expect(JQtest(2023)[0]).toMatch(/^春分 :  2023-03-21 05:24:\d\d  2023-03-21 05:25:\d\d$/);
});
