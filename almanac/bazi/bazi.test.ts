/*
 * Checks castBazi against lunar-typescript on 1500 births spread by fixed strides, then on single
 * charts with written-out results for what that comparison leaves aside: sun time, summer clocks,
 * solar terms in the west and relations among signs. The births are the same on every run, so a
 * failure can be repeated. The comparison asks for no sun time, so both sides work from the same
 * clock time.
 */
import {Solar} from 'lunar-typescript';
import {expect, test} from 'vitest';
import {castBazi} from './index.ts';

/** Moments of two centuries, at odd hours and minutes; 23:00 to midnight is for the test of the pillars. */
const births = Array.from({length: 1500}, (_, index) => {
  // 37 shares no factor with 198, so every year from 1901 to 2098 comes up, and a day of at most
  // 28 exists in each month. Index 1 gives 1938-08-12 05:17.
  const [year, month, day] = [1901 + ((index * 37) % 198), 1 + ((index * 7) % 12), 1 + ((index * 11) % 28)];
  return [year, month, day, (index * 5) % 23, (index * 17) % 60] as const;
});
const two = (part: number) => String(part).padStart(2, '0');

test('pillars, hidden stems, ten gods, stages and fortunes agree with another almanac', () => {
  for (const [index, [year, month, day, hour, minute]] of births.entries()) {
    const inputTime = `${year}-${two(month)}-${two(day)} ${two(hour)}:${two(minute)}`;
    const isMan = index % 2 === 0;
    const own = castBazi({inputTime, isMan});
    const eight = Solar.fromYmdHms(year, month, day, hour, minute, 0).getLunar().getEightChar();
    expect(own.sizhuGan.map((gan, place) => gan + own.sizhuZhi[place]).join(' '), inputTime).toBe(eight.toString());
    const [y, m, d, h] = own.pillars;
    expect([y, m, d, h].map(({canggan}) => canggan.map(({gan}) => gan))).toEqual([
      eight.getYearHideGan(),
      eight.getMonthHideGan(),
      eight.getDayHideGan(),
      eight.getTimeHideGan(),
    ]);
    expect([y, m, d, h].flatMap(({canggan}) => canggan.map(({shishen}) => shishen))).toEqual([
      ...eight.getYearShiShenZhi(),
      ...eight.getMonthShiShenZhi(),
      ...eight.getDayShiShenZhi(),
      ...eight.getTimeShiShenZhi(),
    ]);
    // The day is left out because castBazi puts 元男 or 元女 there instead of a ten god.
    expect([y.shishen, m.shishen, h.shishen]).toEqual([
      eight.getYearShiShenGan(),
      eight.getMonthShiShenGan(),
      eight.getTimeShiShenGan(),
    ]);
    expect([y, m, d, h].map(({nayin}) => nayin)).toEqual([
      eight.getYearNaYin(),
      eight.getMonthNaYin(),
      eight.getDayNaYin(),
      eight.getTimeNaYin(),
    ]);
    expect([y, m, d, h].map(({xingyun}) => xingyun)).toEqual([
      eight.getYearDiShi(),
      eight.getMonthDiShi(),
      eight.getDayDiShi(),
      eight.getTimeDiShi(),
    ]);
    expect([y, m, d, h].map(({xunkong}) => xunkong)).toEqual([
      eight.getYearXunKong(),
      eight.getMonthXunKong(),
      eight.getDayXunKong(),
      eight.getTimeXunKong(),
    ]);
    expect([own.taiyuan, own.minggong]).toEqual([eight.getTaiYuan(), eight.getMingGong()]);
    // With 2 the library counts the gap to the term in minutes, as luckOf does.
    const yun = eight.getYun(isMan ? 1 : 0, 2);
    // The first of their ten entries is the time before the fortunes begin and has no pillar; the
    // nine left match STEPS.
    const steps = yun.getDaYun(10).slice(1);
    // Their terms are rounded to the second before, so that a day may turn out one later or earlier.
    const days = ({years, months, days}: {years: number; months: number; days: number}) =>
      years * 360 + months * 30 + days;
    const theirs = {years: yun.getStartYear(), months: yun.getStartMonth(), days: yun.getStartDay()};
    // Compared as a sum, since 1 year is 360 and 11 months 29 days is 359: one day apart, though
    // every field differs.
    expect(Math.abs(days(own.luck) - days(theirs)), inputTime).toBeLessThanOrEqual(1);
    expect(own.luck.steps.map(({pair}) => pair)).toEqual(steps.map(step => step.getGanZhi()));
  }
});

test('the sun’s time at the place of birth can be another hour, and another pillar', () => {
  const birth = {inputTime: '1995-06-15 07:20', isMan: true};
  // The city lies some 32 degrees west of the 120th meridian, at four minutes a degree, so 07:20
  // in 辰 becomes about 05:10 in 卯.
  const [clock, sun] = [castBazi(birth), castBazi({...birth, city: '乌鲁木齐', isUseSunTime: true})];
  expect([clock.sizhuZhi[3], sun.sizhuZhi[3], sun.sunTime]).toEqual([
    '辰',
    '卯',
    expect.stringMatching(/^1995-06-15 05:/),
  ]);
  expect(() => castBazi({...birth, city: '亚特兰蒂斯', isUseSunTime: true})).toThrow();
});

test('clocks that ran ahead in summer are put back before the sun is asked', () => {
  const at = (inputTime: string) => castBazi({inputTime, isMan: true, city: '北京', isUseSunTime: true}).sunTime;
  // Only 1988 falls within SUMMERS. Both lose the same 19 minutes to the sun, so the results are
  // exactly an hour apart.
  expect([at('1988-07-01 07:30'), at('1992-07-01 07:30')]).toEqual(['1988-07-01 06:11', '1992-07-01 07:11']);
});

test('a solar term comes at the same instant in the far west', () => {
  // 立春 was at 16:27 in Beijing's time, when the sun in the west stood where it does there two hours earlier.
  const birth = {inputTime: '2024-02-04 17:00', isMan: true, city: '乌鲁木齐', isUseSunTime: true};
  // The sun's time of about 14:36 gives the hour 未, while year and month follow the instant.
  // Compared by local time, the birth would precede the term and get 癸卯 乙丑.
  expect(castBazi(birth).sizhu).toBe('甲辰 丙寅 戊戌 己未');
});

test.each(['1900-01-01 00:10', '1900-01-31 23:30', '2100-12-31 23:30'])('%s lies within the calendar', inputTime => {
  for (const isMan of [true, false]) {
    for (const isUseSunTime of [true, false]) {
      const {luck} = castBazi({inputTime, isMan, city: '乌鲁木齐', isUseSunTime});
      // Neighbouring minor terms lie at most about 32 days apart, and three days make a year, so
      // the whole years cannot pass 10.
      expect(luck.years).toBeLessThanOrEqual(10);
    }
  }
});

test('what signs do to each other is told once', () => {
  const {relations, pillars} = castBazi({inputTime: '1985-01-13 12:00', isMan: false});
  // The birth is before 立春, so the year is still 甲子. That puts 子 in both year and day, yet its
  // relations to 丑 and 午 appear once.
  expect(pillars.map(({gan, zhi}) => gan + zhi)).toEqual(['甲子', '丁丑', '壬子', '丙午']);
  expect(relations).toEqual({gan: ['丙壬冲', '丁壬合木'], zhi: ['子丑合土', '子午冲', '丑午害']});
});
