/*
 * Pins lunar dates and festivals to known days, mostly at the edges: leap months, the turn of the
 * lunar year and the first day of the tables. Lunar dates are also converted back, so lunarOf and
 * civilOf must agree.
 */
import {expect, test} from 'vitest';
import {civilOf, festivalOf, lunarOf, lunarText} from './index.ts';

test.each([
  ['the first day of a leap month', [2023, 3, 22], '2023年闰二月初一'],
  ['its last day', [2023, 4, 19], '2023年闰二月廿九'],
  ['a leap month right after the winter solstice', [2033, 12, 22], '2033年闰冬月初一'],
  ['the twelfth month after it', [2034, 2, 18], '2033年腊月三十'],
  ['a month that began at Beijing’s own midnight', [1916, 2, 3], '1916年正月初一'],
  ['the first day of the calendar', [1898, 1, 1], '1897年腊月初九'],
])('lunar date of %s, and back', (_, [year, month, day], expected) => {
  const lunar = lunarOf({year, month, day});
  expect(lunarText(lunar)).toBe(expected);
  // The way back depends on isLeap: without it, 闰二月初一 of 2023 would be the first day of the
  // ordinary second month.
  expect(civilOf(lunar)).toEqual({year, month, day});
});

test('lunar days that do not exist have no civil date', () => {
  // 2024 has no leap second month, and the one of 2023 ends with day 29. Such days give undefined
  // instead of rolling over into the next month.
  expect(civilOf({year: 2024, month: 2, day: 1, isLeap: true})).toBeUndefined();
  expect(civilOf({year: 2023, month: 13, day: 1, isLeap: false})).toBeUndefined();
  expect(civilOf({year: 2023, month: 2, day: 30, isLeap: true})).toBeUndefined();
});

test('days outside the tables are refused by name', () => {
  expect(() => lunarOf({year: 1800, month: 1, day: 1})).toThrow('1898 to 2102, not 1800');
});

test.each([
  ['a festival on a day off', [2026, 2, 17], {info: '春节 ', type: 'rest', year: 2026}],
  ['a weekend that has to be worked', [2026, 2, 14], {info: '情人节 ', type: 'work', year: 2026}],
  [
    '清明 of the present year, before its holidays are known',
    [2027, 4, 5],
    {info: '清明节 ', type: 'rest', year: 2027},
  ],
  ['the eve of a new year whose last month is short', [2025, 1, 28], {info: '除夕 ', type: 'rest', year: 2025}],
  ['a lunar festival in a leap month', [2023, 3, 23], {info: '龙抬头 ', type: 'plain', year: 0}],
  ['two festivals on one day', [2020, 10, 1], {info: '国庆节 中秋节 ', type: 'rest', year: 2020}],
] as const)('festival: %s', (_, [year, month, day], expected) => {
  // 2027 is passed as the present year, so that the results do not depend on the day the test
  // runs.
  expect(festivalOf({year, month, day}, 2027)).toEqual(expected);
});
