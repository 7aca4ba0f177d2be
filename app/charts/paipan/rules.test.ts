/*
 * Checks the rules that turn numbers, times and lines into display text, mostly as tables of input
 * and expected output. The clock is frozen anew before each test and released after it, so ages
 * are exact differences from one known moment. The hexagram tests cast a real chart through
 * `castLiuyao` or build bare lines with just the fields that are read. The last test guards the
 * category tables themselves.
 */
import {afterEach, beforeAll, beforeEach, expect, test, vi} from 'vitest';
import type {LyYao} from '../../../almanac/liuyao/index.ts';
import {castLiuyao} from '../../../almanac/liuyao/castLiuyao.ts';
import {typeData} from '../../../almanac/liuyao/typeData.ts';
import {init, languages} from '../../ground/shell/I18n.ts';
import {
  getNumText,
  getOnlineText,
  initCharts,
  guaxiangRules,
  searchMenuData,
  SexEnum,
  timestampFormat,
  WuXing,
} from './index.ts';

// The languages must be loaded before `initCharts` adds the charts' own texts.
beforeAll(async () => {
  await init(languages);
  initCharts();
});
// Only `Date` is faked, so real timers and promises go on. Months count from 0: this is 20 May
// 2024, 08:00 local time.
beforeEach(() => void vi.useFakeTimers({toFake: ['Date'], now: new Date(2024, 4, 20, 8, 0)}));
afterEach(() => void vi.useRealTimers());

// Digits are cut, not rounded: 1,234,567 is 123.4567 units and reads 123.4, while 10,500 is 1.05,
// cut to 1.0 and shown as 1. From ten million on nothing is cut.
test.each([
  [9999, '9999'],
  [10_000, '1万+'],
  [10_500, '1万+'],
  [15_000, '1.5万+'],
  [100_000, '10万+'],
  [1_234_567, '123.4万+'],
  [12_345_678, '1234.5678万+'],
])('a count of %i reads as %s', (count, text) => expect(getNumText(count)).toBe(text));

const SECOND = 1000;
const HOUR = 3600 * SECOND;

// Counted back from 08:00, 5.5 hours lead to 02:30 today and 9 hours to 23:00 yesterday. The 366
// days span 29 February, and so reach the same date in 2023.
test.each([
  ['a moment to come', -5 * SECOND, '刚刚', '刚刚'],
  ['59 seconds', 59 * SECOND, '刚刚', '刚刚'],
  ['a minute', 60 * SECOND, '1 分钟前', '1 分钟前'],
  ['almost five hours', 5 * HOUR - SECOND, '4 小时前', '4 小时前'],
  ['the same morning', 5.5 * HOUR, '今天 02:30', '今天 02:30'],
  ['the evening before', 9 * HOUR, '昨天 23:00', '昨天 23:00'],
  ['earlier this year', 40 * 24 * HOUR, '04-10 08:00', '04-10'],
  ['a former year', 366 * 24 * HOUR, '2023-05-20 08:00', '2023-05-20'],
])('%s ago, in full and short', (_, ago, full, short) => {
  expect(timestampFormat(Date.now() - ago)).toBe(full);
  expect(timestampFormat(Date.now() - ago, true)).toBe(short);
});

test('how long somebody has been away turns over at its limits', () => {
  // Exactly 60 seconds still read as just now here, whereas `timestampFormat` already calls them a
  // minute.
  const texts = [60 * SECOND, 61 * SECOND, 25 * HOUR, 30 * 24 * HOUR].map(ago => getOnlineText(Date.now() - ago));
  expect(texts).toEqual(['刚刚', '1 分钟前', '1 天前', '一个月前']);
});

const gua = (qiguaData: string) => castLiuyao({qigua: 1, qiguaData, inputTime: '2024-06-17 12:00'}).guaxiang.zhugua;

test('the use god is a line, a hidden spirit, or else the world line', () => {
  // 天风姤 has no 妻财 among its lines: it hides beneath the second.
  const gou = gua('1,1,1,1,1,0');
  expect(guaxiangRules.getYongShenYao(gou, '父母')).toBe(gou.yaos[0]);
  // `yaos` runs from the top line down, so index 4 is the second line from the bottom.
  expect(guaxiangRules.getYongShenYao(gou, '妻财')).toBe(gou.yaos[4].fushen);
  expect(guaxiangRules.getYongShenYao(gou)).toMatchObject({shiying: 1});
  // An emptied spirit is `{}`, not missing; it must count as none, which leaves the world line.
  const bare = {yaos: gou.yaos.map(yao => ({...yao, fushen: {}}))};
  expect(guaxiangRules.getYongShenYao(bare, '妻财')).toMatchObject({shiying: 1});
});

test('lines are marked by what they do to the use god', () => {
  // Each call makes a new object, so a second 水 line isn't taken for the use god itself and gets
  // no mark.
  const line = (wuxing: string, shiying = 0) => ({wuxing, shiying}) as LyYao;
  const water = line('水');
  const marks = (use: LyYao) =>
    ['金', '土', '火', '木', '水'].map(wuxing => guaxiangRules.getYaoShenStr(use, line(wuxing)));
  expect(marks(water)).toEqual(['(原)', '(忌)', '(仇)', '', '']);
  // With `shiying` 1 the use god is the world line, which turns 原 into 元.
  expect(marks(line('水', 1))[0]).toBe('(元)');
  expect(guaxiangRules.getYaoShenStr(water, water)).toBe('(用)');
  expect(guaxiangRules.getYaoShenStr(water, {})).toBe('');
  expect(WuXing.getRelationOfWuxing('水', '风')).toBeUndefined();
});

test('every search filter names a category that there is', () => {
  // The first category of `typeData`, with the value 0, is moved to the end, and -1 for all of
  // them leads.
  expect(searchMenuData.map(({value}) => value).join()).toBe(
    '-1,20001,3,2,4,25,1,10,9,6,28,15,7,26,5,11,18,13,12,27,8,17,16,0',
  );
  const seconds = typeData.flatMap(({values}) => values.map(({value}) => value));
  // Second-level values must be unique across all categories, not just within one.
  expect(new Set(seconds).size).toBe(seconds.length);
  // The enumeration reads both ways: from name to number and from number to name.
  expect([SexEnum.man, SexEnum[2]]).toEqual([1, 'woman']);
});
