import {expect, test} from 'vitest';
import {calendar, civilOf, lunarOf, lunarText} from './index.ts';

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
  expect(civilOf(lunar)).toEqual({year, month, day});
});

test('lunar days that do not exist have no civil date', () => {
  expect(civilOf({year: 2024, month: 2, day: 1, isLeap: true})).toBeUndefined();
  expect(civilOf({year: 2023, month: 13, day: 1, isLeap: false})).toBeUndefined();
  expect(civilOf({year: 2023, month: 2, day: 30, isLeap: true})).toBeUndefined();
});

test('days outside the tables are refused by name', () => {
  expect(() => lunarOf({year: 1800, month: 1, day: 1})).toThrow('1898 to 2102, not 1800');
});

test('a January day has the terms of its civil year and the names of its lunar year', () => {
  expect(calendar.solar2lunar(2024, '1', 6)).toMatchObject({
    lYear: 2023,
    lMonth: 11,
    lDay: 25,
    IMonthCn: '冬月',
    IDayCn: '廿五',
    Animal: '兔',
    gzYear: '癸卯',
    gzMonth: '乙丑',
    gzDay: '己巳',
    firstNode: 6,
    secondNode: 20,
    lastNode: 22,
    nextNode: 4,
    isTerm: true,
    Term: '小寒',
    nWeek: 6,
    ncWeek: '星期六',
    astro: '摩羯座',
  });
});

test('a day past the end of its month is one of the next month', () => {
  expect(calendar.solar2lunar(2023, 2, 30)).toEqual(calendar.solar2lunar(2023, 3, 2));
});

test('the day records begin on 1900-01-31 and end with 2100', () => {
  expect(calendar.solar2lunar(1900, 1, 30)).toBe(-1);
  expect(calendar.solar2lunar(1900, 1, 31)).toMatchObject({lYear: 1900, lMonth: 1, lDay: 1});
  expect(calendar.solar2lunar(2100, 12, 31)).toMatchObject({lYear: 2100, lMonth: 12, lDay: 1, nextNode: 5});
  expect(calendar.solar2lunar(2101, 1, 1)).toBe(-1);
  expect(calendar.lunar2solar(2100, 12, 2)).toBe(-1);
  expect(calendar.lunar2solar(2023, 2, 1, true)).toMatchObject({cYear: 2023, cMonth: 3, cDay: 22});
});

test('pickers get the lengths of the months and the leap month', () => {
  const {leapMonth, leapDays, monthDays, lYearDays} = calendar;
  expect([leapMonth(2023), leapDays(2023), monthDays(2023, 2), lYearDays(2023)]).toEqual([2, 29, 30, 384]);
  expect([leapMonth(2024), leapDays(2024)]).toEqual([0, 0]);
});

const festival = (year: number, month: number, day: number) =>
  calendar.getFestival({year, month, day, hour: 0, minute: 0}, {year: 2027, month: 1, day: 1, hour: 0, minute: 0});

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
  expect(festival(year, month, day)).toEqual(expected);
});
