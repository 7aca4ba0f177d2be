/*
 * Casts charts from birth times and holds what is read from them against fixed answers. The first
 * tests pin single steps: the strength and pattern of a chart, the strokes and grids of a name,
 * the stars of a phone number, the months of a year. The next ask `readBirth` which parts it tells
 * and in what order. The last runs 400 births through reports and readings, looking for broken
 * text and for people who are told the same.
 */
import {expect, test} from 'vitest';
import {castBazi} from '../bazi/index.ts';
import {birthFortune, type Fortune, nameFortune, phoneFortune, readBirth, yearFortune} from './index.ts';
import {gridsOf, nameStrokesOf} from './name.ts';
import {natureOf} from './nature.ts';
import {starsOfNumber} from './phone.ts';

const chartOf = (inputTime: string, isMan = true) => castBazi({inputTime, isMan});
const pillars = (chart: ReturnType<typeof chartOf>) =>
  chart.sizhuGan.map((gan, at) => gan + chart.sizhuZhi[at]).join(' ');

test.each([
  ['wood in spring, among wood', '1952-03-09 00:30', '壬辰 癸卯 甲寅 甲子', '专旺', '曲直格'],
  ['fire in summer that nothing cools', '1966-07-06 11:10', '丙午 甲午 丙寅 甲午', '专旺', '炎上格'],
  ['wood that only begins in the month', '1984-11-16 11:10', '甲子 乙亥 甲寅 庚午', '偏旺', '偏印格'],
  ['earth in a month of earth that isn’t its seat', '1996-05-01 11:10', '丙子 壬辰 戊戌 戊午', '偏旺', '月劫格'],
  ['fire in its seat', '1989-05-06 11:10', '己巳 己巳 丙寅 甲午', '偏旺', '建禄格'],
  ['fire in winter without any root', '1950-12-08 00:30', '庚寅 戊子 丁丑 庚子', '从弱', '七杀格'],
  ['water at the end of winter', '1985-01-13 12:00', '甲子 丁丑 壬子 丙午', '中和', '正官格'],
  ['metal in summer', '1990-06-15 07:20', '庚午 壬午 辛亥 壬辰', '偏弱', '七杀格'],
])('how strong somebody is, and what they live by: %s', (_, time, expected, standing, pattern) => {
  const chart = chartOf(time);
  expect(pillars(chart)).toBe(expected);
  // Shares and useful elements aren't compared, so the weights in `natureOf` may move as long as
  // these charts keep their standing and pattern.
  expect(natureOf(chart)).toMatchObject({standing, pattern});
});

test('names are counted in their traditional form, with the whole radical', () => {
  // 陈 counts as 陳, whose radical has 8 strokes and the rest 8; 沈 stays itself, and 七 counts as
  // seven.
  expect([...'陈江芳王叶沈七'].map(nameStrokesOf)).toEqual([16, 7, 10, 4, 15, 8, 7]);
  // The double surname gets no extra one: 16 + 15 = 31. 亮 stands alone, so 9 + 1 = 10, and 外格 is
  // 40 − 24 + 1 = 17.
  expect(gridsOf('诸葛亮')).toEqual({天格: 31, 人格: 24, 地格: 10, 外格: 17, 总格: 40});
  expect(gridsOf('李白')).toEqual({天格: 8, 人格: 12, 地格: 6, 外格: 2, 总格: 12});
});

test.each([
  ['天医', '13 31 68 86 49 94 27 72'],
  ['生气', '14 41 67 76 39 93 28 82'],
  ['延年', '19 91 78 87 34 43 26 62'],
  ['绝命', '12 21 69 96 84 48 37 73'],
  ['五鬼', '18 81 79 97 36 63 24 42'],
  ['六煞', '16 61 47 74 38 83 29 92'],
  ['祸害', '17 71 89 98 46 64 23 32'],
  ['伏位', '11 22 33 44 66 77 88 99'],
])('the pairs of digits that make %s', (name, pairs) => {
  // 5 has no trigram and drops out, so "153" still makes the one pair 13: 2 ^ 1 = 3, the place of
  // 天医.
  for (const pair of pairs.split(' ')) expect(starsOfNumber(`${pair[0]}5${pair[1]}`)).toMatchObject([{pair, name}]);
});

test('the months of a year begin with spring, under the stem that the year gives them', () => {
  const {course} = yearFortune(chartOf('1990-06-15 07:20'), 2027).sections.at(-1)!;
  expect(course!.map(({name}) => name)).toEqual(
    '壬寅月 癸卯月 甲辰月 乙巳月 丙午月 丁未月 戊申月 己酉月 庚戌月 辛亥月 壬子月 癸丑月'.split(' '),
  );
  // The twelfth month opens in January of the following year.
  expect([course![0].note, course![11].note]).toEqual(['2月4日起', '1月6日起']);
});

test.each([
  ['money', '1990-06-15 07:20', 4, '命局 财运 往事 流年'],
  ['a year', '1990-06-15 07:20', 9, '流年 命局 性情 往事'],
  // Nobody has a past to compare at eleven.
  ['the exam of a child', '2015-09-03 22:10', 6, '命局 学业 流年'],
  ['somebody long dead', '1901-10-05 08:10', 1, '命局 事业'],
])('a question about %s is answered from the birth', (_, time, type1, expected) => {
  const readings = readBirth(chartOf(time), {isMan: true, type1, year: 2026});
  // Readings come in a fixed order; `level` ranks them, and a question about years lifts 流年 from 9
  // to 13, above 命局 with 12.
  const labels = readings.toSorted((a, b) => b.level - a.level).map(({label}) => label);
  expect(labels.join(' ')).toBe(expected);
});

test('whose birth is still to come is told of no year before it', () => {
  const readings = readBirth(chartOf('2028-05-02 09:30'), {isMan: true, type1: 5, year: 2026});
  expect(readings.find(({label}) => label === '流年')!.text).toContain('2028 年戊申');
});

/**
 * A missing table entry prints as undefined, NaN turns into null in JSON, and an empty part leaves
 * doubled punctuation or "".
 */
const GAP = /undefined|null|NaN|。。|，，|；；|，。|""/;

test('no two people read the same, and no report has a gap', () => {
  const reports = {birth: new Set(), year: new Set(), name: new Set(), phone: new Set()};
  const births = new Set();
  const two = (part: number) => String(part).padStart(2, '0');
  for (let index = 0; index < 400; index++) {
    // Days stay within 28, so that every month has them, and the cycles of the parts don't repeat
    // a time within 400 births.
    const time = `${1945 + (index % 75)}-${two(1 + (index % 12))}-${two(1 + ((index * 7) % 28))} ${two(index % 23)}:10`;
    const chart = chartOf(time, index % 2 === 0);
    births.add(pillars(chart) + (index % 2));
    // Name and number are the same for everybody, so reports can differ by birth alone.
    const told: Record<keyof typeof reports, Fortune> = {
      birth: birthFortune(chart, index % 2 === 0),
      year: yearFortune(chart, 2020 + (index % 12)),
      name: nameFortune(chart, '许清川'),
      phone: phoneFortune(chart, '13812345678'),
    };
    const readings = readBirth(chart, {isMan: index % 2 === 0, type1: index % 16, year: 2026});
    expect(readings.map(({text, yingQi}) => text + yingQi).join(), time).not.toMatch(GAP);
    // A conclusion without a number would be counted among those of another part.
    expect(Math.max(...readings.map(({rule}) => rule % 10_000)), time).toBeLessThan(1000);
    for (const [kind, report] of Object.entries(told)) {
      const text = JSON.stringify(report);
      expect(text, time).not.toMatch(GAP);
      reports[kind as keyof typeof reports].add(text);
    }
  }
  // People who share the pillars may still come to their fortunes earlier or later.
  expect(reports.birth.size).toBeGreaterThanOrEqual(births.size);
  expect(reports.year.size).toBeGreaterThan(births.size * 0.95);
  // Stems and what does good are all that these two ask of a birth.
  expect(Math.min(reports.name.size, reports.phone.size)).toBeGreaterThan(25);
});
