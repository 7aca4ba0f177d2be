/*
 * Checks the casting of charts against fixed results, and then by rules that hold over a long
 * sweep of moments. The fixed cases pin hour charts, the instants at which their number changes,
 * and the numbers of day and month charts. The sweep takes the three kinds in turn and looks at
 * all nine palaces, where the charts laid by hand compare four.
 */
import {expect, test} from 'vitest';
import {castQimen, PALACES, QmType} from './index.ts';

const [year, month] = [2021, 5];

/** Charts laid by hand on paper: star and stems of heaven, gate, spirit, and the stem of earth of each outer palace. */
test.each([
  [
    'nothing has moved but the gates',
    {year, month, day: 21, hour: 14, minute: 20},
    ['阳2 小满中元 天芮 死门', '坎天蓬乙生门六合乙 坤天芮戊辛惊门值符戊 震天冲己杜门玄武己 巽天辅庚景门九地庚'],
  ],
  [
    'waning: palaces and spirits go backwards',
    {year, month: 8, day: 15, hour: 10, minute: 0},
    ['阴2 立秋上元 天蓬 休门', '坎天心癸惊门腾蛇己 坤天英庚杜门白虎戊 震天任辛休门九天乙 巽天冲乙生门九地丙'],
  ],
  [
    'the chief falls on the centre and stays with 坤',
    {year, month: 8, day: 15, hour: 22, minute: 0},
    ['阴2 立秋上元 天英 景门', '坎天心癸死门玄武己 坤天英庚伤门值符戊 震天任辛开门六合乙 巽天冲乙休门太阴丙'],
  ],
  [
    'the leader lies in the centre: 天禽 leads from within 天芮, the gate of death walks from the centre',
    {year, month, day: 31, hour: 10, minute: 0},
    ['阳5 小满上元 天禽 死门', '坎天柱庚死门腾蛇癸 坤天辅乙伤门九地丁 震天蓬癸开门六合丙 巽天任辛休门白虎乙'],
  ],
])('%s', (_, moment, expected) => {
  const {yang, ju, term, chief, envoy, palaces} = castQimen(moment);
  // Palaces come by number, so the first four are 坎, 坤, 震 and 巽. Two stems after 天芮 are its own
  // and that of the centre.
  const row = palaces.map(
    ({star, heaven, door, god, earth}, place) => PALACES[place] + star + heaven + door + god + earth,
  );
  expect([`${yang ? '阳' : '阴'}${ju} ${term} ${chief} ${envoy}`, row.slice(0, 4).join(' ')]).toEqual(expected);
});

test('a term brings its number at its very minute, and a day its own at 23:00', () => {
  const numberAt = (day: number, hour: number, minute: number) => {
    const {yang, ju, term} = castQimen({year, month: 6, day, hour, minute});
    return [yang, ju, term];
  };
  // 夏至 came at 11:32.
  expect(numberAt(21, 11, 31)).toEqual([true, 3, '芒种中元']);
  expect(numberAt(21, 11, 33)).toEqual([false, 3, '夏至中元']);
  expect(numberAt(24, 22, 59)).toEqual([false, 3, '夏至中元']);
  // Day pair 39 rounds down to 35, whose branch 11 gives 中元; from 23:00 on pair 40 counts, with
  // branch 4, 下元.
  expect(numberAt(24, 23, 0)).toEqual([false, 6, '夏至下元']);
});

test('charts of a day and of a month have numbers of their own', () => {
  const moment = {year, month, day: 21, hour: 14, minute: 20};
  // The last 甲子 day was 16 May, nearer to 谷雨 than to 夏至.
  expect(castQimen(moment, QmType.RI_JIA)).toMatchObject({yang: true, ju: 4, term: '谷雨'});
  // The year is pair 37, rounded down to 35: branch 11 picks the second of 7, 1, 4.
  expect(castQimen(moment, QmType.YUE_JIA)).toMatchObject({yang: false, ju: 1, term: ''});
});

test('in every chart each star, gate and spirit stands once, and heaven holds the stems of earth', () => {
  for (let index = 0; index < 3000; index++) {
    const moment = {
      year: 1900 + (index % 200),
      month: 1 + (index % 12),
      day: 1 + (index % 28),
      hour: index % 24,
      minute: 7,
    };
    // The cast only satisfies the type: 0, 1 and 2 all come.
    const {palaces} = castQimen(moment, (index % 3) as 0);
    const count = (sign: 'star' | 'door' | 'god') => new Set(palaces.map(palace => palace[sign])).size;
    // The centre's signs are empty strings, which count as the ninth value beside eight real ones.
    expect([count('star'), count('door'), count('god')]).toEqual([9, 9, 9]);
    const signs = (place: 'heaven' | 'earth') => [...palaces.map(palace => palace[place]).join('')].sort().join('');
    // Heaven is empty in the centre, whose stem travels with that of palace 2, so both sides still
    // hold the same nine.
    expect(signs('heaven')).toBe(signs('earth'));
  }
});
