/*
 * Pins down the arithmetic of `CalendarDate` without drawing anything: how the grid fills its
 * weeks, where steps land, and what happens at the first and last year.
 */
import {expect, test} from 'vitest';
import {CalendarDate} from './CalendarDate.ts';

const days = (text: string) => new CalendarDate(text).grid.map(({month, day}) => `${month}-${day}`);

test.each([
  ['begins on a Sunday and ends on a Saturday', '2026-02-10 08:00', 28, '2-1', '2-28'],
  ['has 29 days in February', '2024-02-10 08:00', 35, '1-28', '3-2'],
  ['reaches into the next year', '2025-12-10 08:00', 35, '11-30', '1-3'],
])('a month that %s shows whole weeks', (_, date, length, first, last) => {
  const shown = days(date);
  expect([shown.length, shown[0], shown.at(-1)]).toEqual([length, first, last]);
});

test('steps land in the middle of a month, keep the hour, and stop at the ends of the calendar', () => {
  const shown = new CalendarDate('2025-01-31 09:05');
  shown.step(1);
  expect(shown.text).toBe('2025-02-15 09:05');
  shown.step(-2);
  expect(shown.text).toBe('2024-12-15 09:05');
  // A step to January 2101 is refused as a whole, so even the day stays at the 31st instead of
  // moving to the 15th.
  const last = new CalendarDate('2100-12-31 09:05');
  last.step(1);
  expect(last.text).toBe('2100-12-31 09:05');
});

// 1 January 1900 was a Monday, so the grid has to begin with 31 December 1899, a day that could
// not be chosen itself.
test('a calendar that begins with 1900 shows all of its first January', () => {
  const shown = new CalendarDate('1900-02-10 09:05');
  shown.step(-1);
  expect([shown.text, shown.grid.length]).toEqual(['1900-01-15 09:05', 35]);
});
