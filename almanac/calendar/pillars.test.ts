import {expect, test} from 'vitest';
import {compare} from './compare.ts';
import {pairName, pillarsOf, readTime, SolarTerm} from './index.ts';

const pillars = (text: string, lateZi?: boolean) => {
  const {year, month, day, hour} = pillarsOf(readTime(text)!, lateZi);
  return [year, month, day, hour].map(pairName).join(' ');
};

test.each([
  ['before the start of spring', '2024-02-04 12:00', '癸卯 乙丑 戊戌 戊午'],
  ['after it, on the same day', '2024-02-04 17:00', '甲辰 丙寅 戊戌 辛酉'],
  ['from 23:00 on, when the next day begins', '2024-02-04 23:30', '甲辰 丙寅 己亥 甲子'],
  ['before the day from which the days are counted', '1899-12-21 00:00', '己亥 丙子 癸亥 壬子'],
])('four pillars %s', (_, time, expected) => {
  expect(pillars(time)).toBe(expected);
});

test('the late zi hour keeps the day and takes the next day’s stem', () => {
  expect(pillars('2024-02-04 23:30', true)).toBe('甲辰 丙寅 戊戌 甲子');
});

test('a sample of days, terms and new moons agrees with two other calendars', () => {
  expect(compare(97)).toEqual([]);
});

test.each([
  ['between 小寒 and 立春', [2024, 2, 4, 12, 0, 0], [2023, 12, '小寒', '立春', '大寒']],
  ['after 立春', [2024, 2, 4, 17, 0, 0], [2024, 1, '立春', '惊蛰', '雨水']],
  ['in January before 小寒', [2024, 1, 3, 0, 0, 0], [2023, 11, '大雪', '小寒', '冬至']],
  ['in the last days of the calendar', [2102, 12, 31, 23, 0, 0], [2102, 11, '大雪', '小寒', '冬至']],
] as const)('solar month %s', (_, [year, month, day, hour, minute, second], expected) => {
  const sizhu = SolarTerm.getSizhu(year, month, day, hour, minute, second);
  expect([sizhu.jqYear, sizhu.jqMonth, sizhu.prevJq.name, sizhu.nextJq.name, sizhu.zqName]).toEqual(expected);
});

test('terms show the minute that almanacs print, but never the next day', () => {
  // 10:22:46, 17:20:46 and 23:59:40.
  expect(SolarTerm.getSizhu(2024, 3, 6, 0, 0, 0).prevJq.date).toMatchObject({day: 5, hour: 10, minute: 23});
  expect(SolarTerm.getSizhu(1950, 2, 5, 0, 0, 0).prevJq.date).toMatchObject({day: 4, hour: 17, minute: 21});
  expect(SolarTerm.getSizhu(1923, 2, 20, 0, 0, 0).zqDate).toMatchObject({day: 19, hour: 23, minute: 59});
});

test('at 23 o’clock only the pillars of day and hour move on', () => {
  const sizhu = SolarTerm.getSizhu(2023, 4, 19, 23, 30, 0);
  expect([`${sizhu.day}`, `${sizhu.hour}`, sizhu.nlMonth, sizhu.nlDay, sizhu.isLeap]).toEqual([
    '戊申',
    '壬子',
    2,
    29,
    true,
  ]);
});

test('the animal is that of the civil year', () => {
  const sizhu = SolarTerm.getSizhu(2024, 1, 15, 0, 0, 0);
  expect([sizhu.Animal, `${sizhu.year}`]).toEqual(['龙', '癸卯']);
});
