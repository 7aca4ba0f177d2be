/*
 * Checks that the wheels and the first hour offered stay within the bounds for publishing, and
 * that times survive the way there and back.
 */
import {expect, test} from 'vitest';
import {firstTime, minuteOf, SOONEST, timeOf, timeWheels} from './publishTime.ts';

const HOUR = 3_600_000;

test('the wheels offer what the service takes, whatever hour it is', () => {
  for (let hour = 0; hour < 24; hour++) {
    // Starts at 08:10 in Beijing on New Year's Eve, so the 24 rounds cross midnight and the year's
    // end there.
    const now = Date.parse('2026-12-31T00:10:00Z') + hour * HOUR;
    const wheels = timeWheels(now);
    const first = firstTime(now);
    expect(timeOf(first) - now).toBeGreaterThan(SOONEST);
    expect(wheels.chosen(wheels.at(first))).toBe(first);
    const [days, hours, quarters] = wheels.columns().map(({rows}) => rows.length - 1);
    const last = timeOf(wheels.chosen([days, hours, quarters]));
    expect((last - now) / (24 * HOUR)).toBeLessThan(31);
  }
  expect(minuteOf(timeOf('2027-01-01 08:15'))).toBe('2027-01-01 08:15');
});
