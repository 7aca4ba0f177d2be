/*
 * Checks date texts, conversions between civil and lunar dates, true solar time and the mutable
 * Calendar against fixed expected values. Times are read from text by `at`, and the tests that
 * depend on the present pass their own `now`, so that the results do not change with the clock.
 */
import {expect, test} from 'vitest';
import {Calendar, DateUtil, localSunTime, readTime} from './index.ts';

const at = (text: string) => readTime(text)!;

// Upper and lower case matter for M and m: in `yy-M-d h:m` they give month 3 and minute 8.
test.each([
  ['yyyy.MM.dd', '2024.03.05'],
  ['yy-M-d h:m', '24-3-5 7:8'],
  ['YYYY年MM月dd日 HH:mm:ss q', '2024年03月05日 07:08:09 1'],
])('format %s', (pattern, expected) => {
  expect(DateUtil.format(at('2024-03-05 07:08:09'), pattern)).toBe(expected);
});

test('Monday morning is in this week on a Wednesday afternoon, and so is Sunday night', () => {
  const now = at('2026-12-23 15:00');
  const days = ['2026-12-20 23:59', '2026-12-21 08:00', '2026-12-27 23:59', '2026-12-28 00:00'];
  expect(days.map(day => DateUtil.isCurrentWeek(at(day), now))).toEqual([false, true, true, false]);
  // Sunday counts as 7 here, so on a Wednesday (3) it is still to come; 周三 itself has not passed
  // yet.
  expect(['周一', '周三', '周日', 'x'].map(day => DateUtil.isFormerly(day, now))).toEqual([true, false, false, false]);
});

test('a civil time as lunar text, and nothing for what is no date', () => {
  // 23:10 is already told as 子时, but the lunar day stays that of the civil date.
  expect(DateUtil.gregorianStrToLunarStr('2023-03-22 23:10')).toBe('2023年闰二月初一子时');
  expect(['1899-01-01', '2023-02-30', 'soon'].map(text => DateUtil.gregorianStrToLunarStr(text))).toEqual([
    null,
    null,
    null,
  ]);
});

test.each([
  ['a day that no civil month has', '2022-02-29 10:05', false, '2022-03-31 10:05'],
  ['a leap month', '2023-02-01 00:00', true, '2023-03-22 00:00'],
  ['a leap month that the year does not have', '2024-02-01 00:00', true, ''],
  ['day 30 of a short month', '2023-01-30 00:00', false, ''],
  ['a year before the calendar', '1850-02-01 00:00', false, '1850-02-01 00:00'],
])('civil text of a lunar date: %s', (_, lunar, isLeap, expected) => {
  expect(DateUtil.lunarDateToGregorianStr(lunar, isLeap)).toBe(expected);
});

test.each([
  ['2026-12-08', '1个月'],
  ['2025-12-23', '11个月'],
  ['2025-12-22', '1年'],
  ['2026-12-23', ''],
])('the time since %s in words', (date, expected) => {
  // 2025-12-23 is 12 calendar months back, but the last one is not full, which leaves 11; 0 full
  // months are told as 1.
  expect(DateUtil.dateStrToYear(date, at('2026-12-22 12:00'))).toBe(expected);
});

test('a duration in words, and nothing when it runs backwards', () => {
  const [earlier, later] = [at('2024-02-28 22:58:57'), at('2024-03-01 01:02:01')];
  // The span crosses 29 February, so its 93784 seconds are one day and 7384 seconds more.
  expect(DateUtil.timeDiffStr(later, earlier)).toBe('1天2小时3分4秒');
  expect(DateUtil.timeDiffStr(earlier, later)).toBe('');
});

test('true solar time and back', () => {
  expect(localSunTime.caltime('2024-02-11 12:00', '乌鲁 木齐')).toBe('2024-02-11 09:36');
  expect(localSunTime.caltime('2024-02-11 09:36', '乌鲁木齐', false, false, true)).toBe('2024-02-11 12:00');
  expect(localSunTime.caltime('2024-02-11 12:00', '亚特兰蒂斯')).toBeUndefined();
});

test('a lunar time that the sun moves past midnight lands on a lunar day that exists', () => {
  // The day before the leap month is the 30th of the ordinary one.
  expect(localSunTime.caltime('2023-02-01 00:10', '成都', true, true)).toBe('2023-02-30 22:59');
});

test('a date is set and moved field by field', () => {
  const date = new Calendar();
  date.setTime(at('2024-01-31 23:59:59'));
  // Months count from 0 here, so 1 is February; the 59 seconds set before are kept.
  date.set(2024, 1, 29);
  expect([date.get(Calendar.MONTH), date.get(Calendar.DATE), date.get(Calendar.SECOND)]).toEqual([1, 29, 59]);
  date.add(Calendar.MONTH, 1);
  date.add(Calendar.HOUR, 1);
  expect(date.getTime()).toMatchObject({year: 2024, month: 3, day: 1, hour: 0, minute: 59, second: 59});
  date.set(2024, 11, 31);
  expect(date.get(Calendar.DAY_OF_YEAR)).toBe(366);
});
