/*
 * Checks the four pillars and the solar terms at the instants where they change, and on a wider
 * sample through `compare`. `pillars` and `terms` turn a time text into names, so that the cases
 * read like an almanac.
 */
import {expect, test} from 'vitest';
import {compare} from './compare.ts';
import {pairName, pillarsOf, readTime, termsOfMonth} from './index.ts';

const pillars = (text: string, lateZi?: boolean) => {
  const {year, month, day, hour} = pillarsOf(readTime(text)!, lateZi);
  return [year, month, day, hour].map(pairName).join(' ');
};

test.each([
  ['before the start of spring', '2024-02-04 12:00', '癸卯 乙丑 戊戌 戊午'],
  ['after it, on the same day', '2024-02-04 17:00', '甲辰 丙寅 戊戌 辛酉'],
  ['from 23:00 on, when the next day begins', '2024-02-04 23:30', '甲辰 丙寅 己亥 甲子'],
  ['before the day from which the days are counted', '1899-12-21 00:00', '己亥 丙子 癸亥 壬子'],
])('four pillars %s', (_, time, expected) => {
  expect(pillars(time)).toBe(expected);
});

// The day stays 戊戌 (34), but the hour is reckoned from day 35: 35 * 12 is 0 modulo 60, which is
// 甲子. Day 34 would give 48, 壬子.
test('the late zi hour keeps the day and takes the next day’s stem', () => {
  expect(pillars('2024-02-04 23:30', true)).toBe('甲辰 丙寅 戊戌 甲子');
});

test('a sample of days, terms and new moons agrees with two other calendars', () => {
  expect(compare(97)).toEqual([]);
});

const terms = (text: string) => termsOfMonth(readTime(text)!);

test.each([
  ['between 小寒 and 立春', '2024-02-04 12:00', '小寒 大寒'],
  ['after 立春', '2024-02-04 17:00', '立春 雨水'],
  ['in January before 小寒', '2024-01-03', '大雪 冬至'],
  ['in the last days of the calendar', '2102-12-31 23:00', '大雪 冬至'],
])('the terms of the solar month %s', (_, time, expected) => {
  expect(
    terms(time)
      .map(({name}) => name)
      .join(' '),
  ).toBe(expected);
});

// Seconds round to the nearest minute, as 10:22:46 to 10:23, except where that would reach
// midnight: 23:59:40 stays at 23:59.
test('terms show the minute that almanacs print, but never the next day', () => {
  // 10:22:46, 17:20:46 and 23:59:40.
  expect(terms('2024-03-06')[0].date).toMatchObject({day: 5, hour: 10, minute: 23});
  expect(terms('1950-02-05')[0].date).toMatchObject({day: 4, hour: 17, minute: 21});
  expect(terms('1923-02-20')[1].date).toMatchObject({day: 19, hour: 23, minute: 59});
});
