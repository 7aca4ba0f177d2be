/*
 * Pins how moments, month counts and ages turn into text or numbers against a set present. Before
 * each test the texts are loaded and Date alone is faked, so other timers keep running; each case
 * then sets the present itself before it calls the function.
 */
import {afterEach, beforeEach, expect, test, vi} from 'vitest';
import {dateStrToLong, getAge, monthsSince} from './dates.ts';
import {init} from './I18n.ts';
import {timestampFormat, timestampFormatForSystem} from './timeTexts.ts';

const at = (text: string) => dateStrToLong(text);

beforeEach(async () => {
  await init();
  vi.useFakeTimers({toFake: ['Date']});
});
afterEach(() => void vi.useRealTimers());

// Cutoffs and their order matter: a time five minutes ahead still counts as just now, and exactly
// 60 seconds give 1 minute. 23:00 read at 01:00 is 2 hours ago, since hours are tried before
// yesterday, which goes by calendar day: 01:05 is 38 hours back.
test.each([
  ['2024-03-15 10:00', '2024-03-15 10:05', '刚刚', '刚刚'],
  ['2024-03-15 10:00', '2024-03-15 09:59', '1 分钟前', '1 分钟前'],
  ['2024-03-15 15:00', '2024-03-15 10:30', '4 小时前', '4 小时前'],
  ['2024-03-15 01:00', '2024-03-14 23:00', '2 小时前', '2 小时前'],
  ['2024-03-15 15:00', '2024-03-15 09:30', '今天 09:30', '今天 09:30'],
  ['2024-01-01 15:00', '2023-12-31 01:05', '昨天 01:05', '昨天 01:05'],
  ['2024-03-15 15:00', '2024-02-03 09:05', '02-03', '02-03 09:05'],
  ['2024-03-15 15:00', '2022-12-03 09:05', '2022-12-03', '2022-12-03 09:05'],
])('at %s a list tells of %s', (now, time, inList, inSystemRow) => {
  vi.setSystemTime(at(now));
  expect([timestampFormat(at(time)), timestampFormatForSystem(at(time))]).toEqual([inList, inSystemRow]);
});

// A month counts once its day of the month is reached, whatever the hour: 15 February 23:00 is one
// month before 15 March 12:00, 16 February none.
test.each([
  ['2024-02-16 09:00', 0],
  ['2024-02-15 23:00', 1],
  ['2021-03-16 09:00', 35],
  ['2021-03-15 09:00', 36],
])('on 15 March 2024 %s is %d months ago', (time, months) => {
  vi.setSystemTime(at('2024-03-15 12:00'));
  expect(monthsSince(at(time))).toBe(months);
});

// A birthday counts from its own day on. A date later this year gives 0 and not -1, while one in
// the next year gives -1. Parts may lack their leading zero, and a clock time may follow.
test.each([
  ['2024-12-01', 0],
  ['2025-1-1', -1],
  ['2000-3-15', 24],
  ['2000-3-16', 23],
  ['2000-3-16 08:00:00', 23],
  ['2000-11-1', 23],
])('on 15 March 2024 who was born on %s is %d', (birthday, age) => {
  vi.setSystemTime(at('2024-03-15 12:00'));
  expect(getAge(birthday)).toBe(age);
});
