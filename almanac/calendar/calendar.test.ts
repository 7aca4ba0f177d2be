import {expect, test} from 'vitest';
import {civilOf, lunarOf, lunarText, pairName, pillarsOf} from './index.ts';

const pillars = (text: string, lateZi?: boolean) => {
  const [year, month, day, hour, minute] = text.split(/\D/).map(Number);
  const {year: y, month: m, day: d, hour: h} = pillarsOf({year, month, day, hour, minute}, lateZi);
  return [y, m, d, h].map(pairName).join(' ');
};

test.each([
  ['before the start of spring', '2024-02-04 12:00', '癸卯 乙丑 戊戌 戊午'],
  ['after it, on the same day', '2024-02-04 17:00', '甲辰 丙寅 戊戌 辛酉'],
  ['from 23:00 on, when the next day begins', '2024-02-04 23:30', '甲辰 丙寅 己亥 甲子'],
  ['before the cycle of days was last counted from', '1899-12-21 00:00', '己亥 丙子 癸亥 壬子'],
])('four pillars %s', (_, time, expected) => {
  expect(pillars(time)).toBe(expected);
});

test('the late zi hour keeps the day and takes the next day’s stem', () => {
  expect(pillars('2024-02-04 23:30', true)).toBe('甲辰 丙寅 戊戌 甲子');
});

test.each([
  ['the first day of a leap month', [2023, 3, 22], '2023年闰二月初一'],
  ['a leap eleventh month', [2033, 12, 22], '2033年闰冬月初一'],
  ['the twelfth month after it', [2034, 2, 18], '2033年腊月三十'],
  ['a month that began at Beijing’s own midnight', [1916, 2, 3], '1916年正月初一'],
])('lunar date of %s, and back', (_, [year, month, day], expected) => {
  const lunar = lunarOf({year, month, day});
  expect(lunarText(lunar)).toBe(expected);
  expect(civilOf(lunar)).toEqual({year, month, day});
});
