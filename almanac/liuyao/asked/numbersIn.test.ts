/*
 * Checks by time zone who gets foreign emergency numbers and who gets none.
 */
import {expect, test} from 'vitest';
import {numbersIn} from './numbersIn.ts';

test('only who is surely elsewhere loses the numbers of mainland China', () => {
  // `filter` keeps a zone that yields numbers, so an empty list means undefined for each.
  expect(['Asia/Shanghai', 'Asia/Urumqi', 'UTC', 'Etc/GMT-8', ''].filter(numbersIn)).toEqual([]);
});

// Rome has no row of its own in `PLACES` and falls through to the last, 112.
test.each([
  ['Asia/Tokyo', '110', '119'],
  ['Asia/Taipei', '110', '119'],
  ['Asia/Hong_Kong', '999', '999'],
  ['Europe/London', '999', '999'],
  ['Australia/Melbourne', '000', '000'],
  ['America/Los_Angeles', '911', '911'],
  ['America/Indiana/Knox', '911', '911'],
  ['Europe/Rome', '112', '112'],
])('police and ambulance in %s', (zone, police, ambulance) => {
  expect(numbersIn(zone)).toMatchObject({110: police, 120: ambulance});
});
