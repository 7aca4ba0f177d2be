/*
 * Zones that hide the place, such as UTC, `Etc/GMT-8` or an empty name, must count as not abroad.
 */
import {expect, test} from 'vitest';
import {isAbroad} from './isAbroad.ts';

test('only who is surely elsewhere loses the numbers of mainland China', () => {
  const zones = [
    'Asia/Shanghai',
    'Asia/Urumqi',
    'UTC',
    'Etc/GMT-8',
    '',
    'Asia/Hong_Kong',
    'Asia/Tokyo',
    'Europe/London',
  ];
  expect(zones.filter(isAbroad)).toEqual(['Asia/Hong_Kong', 'Asia/Tokyo', 'Europe/London']);
});
