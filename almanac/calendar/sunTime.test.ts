import {expect, test} from 'vitest';
import {localSunTime} from './index.ts';

test('true solar time and back', () => {
  expect(localSunTime.caltime('2024-02-11 12:00', '乌鲁 木齐')).toBe('2024-02-11 09:36');
  expect(localSunTime.caltime('2024-02-11 09:36', '乌鲁木齐', false, false, true)).toBe('2024-02-11 12:00');
  expect(localSunTime.caltime('2024-02-11 12:00', '亚特兰蒂斯')).toBeUndefined();
});

test('a lunar time that the sun moves past midnight lands on a lunar day that exists', () => {
  // The day before the leap month is the 30th of the ordinary one.
  expect(localSunTime.caltime('2023-02-01 00:10', '成都', true, true)).toBe('2023-02-30 22:59');
});
