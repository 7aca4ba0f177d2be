/*
 * Checks the heads of the history under a fixed clock.
 */
import {afterEach, expect, test, vi} from 'vitest';
import {getDays, isShowDays} from './days.ts';

afterEach(() => void vi.useRealTimers());

test('the history has one head for each group of days, by the calendar and not by hours', () => {
  // Months count from 0, so it is 1:00 on 5 March; 23:30 lies only 90 minutes back and is
  // yesterday.
  vi.useFakeTimers({now: new Date(2026, 2, 5, 1, 0)});
  const times = [
    new Date(2026, 2, 5, 0, 30),
    new Date(2026, 2, 4, 23, 30),
    new Date(2026, 2, 4, 9),
    new Date(2026, 2, 3, 23),
  ];
  const rows = times.map(Number);
  const heads = rows.map((time, at) => isShowDays(time, rows[at - 1]) && getDays(time));
  expect(heads).toEqual(['今天', '昨天', false, '更早']);
});
