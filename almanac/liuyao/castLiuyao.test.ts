/*
 * Runs whole castings through castLiuyao and compares the charts with ones worked out by hand.
 * Full charts are flattened to lines of text, so that a failure reads like a written sheet; the
 * other tests pick out the parts that follow the day, the month or the category. The last one
 * holds figureOf to the same result as the full chart.
 */
import {expect, test} from 'vitest';
import {castLiuyao, figureOf} from './castLiuyao.ts';
import type {LyGua, LyGuaxiang} from './guaxiang.ts';

/** The chart as one would write it by hand: spirit, line, world and response, marks, and what the line turns into. */
function sheet({zhugua, biangua, sizhu, xunkong, nongli}: LyGuaxiang): string[] {
  const title = ({name, gong}: LyGua) => `${name}(${gong})`;
  return [
    `${nongli} ${sizhu} 空${xunkong}`,
    `${title(zhugua)} ${title(biangua)}`,
    ...zhugua.yaos.map((yao, index) => {
      const {liushen, liuqing, gan, zhi, shiying, yingyang, fadong, andong, wangXiang, fadongRel, fushen} = yao;
      // Both hexagrams list their lines from the top, so one index finds a line and what it turns
      // into.
      const result = biangua.yaos[index];
      return [
        liushen,
        liuqing + gan + zhi,
        ['', '世', '应'][shiying],
        fadong ? 'XO'[yingyang] : '',
        andong ? '暗动' : '',
        wangXiang,
        fushen.zhi ? `伏${fushen.liuqing}${fushen.zhi}` : '',
        fadong ? `${fadongRel} ${result.liuqing}${result.zhi}` : '',
      ]
        .filter(Boolean)
        .join(' ');
    }),
  ];
}

// Worked out on paper with the handbooks' tables.
test.each([
  [
    'a line stirred by the day, one bound by its own change',
    {qiguaData: '1,1,1,1,1,3', inputTime: '2024-06-17 12:00'},
    [
      '五月十二 甲辰 庚午 壬子 丙午 空寅卯',
      '乾为天(乾宫) 天风姤(乾宫)',
      '白虎 父母壬戌 世 旺相',
      '螣蛇 兄弟壬申 休囚死衰弱',
      '勾陈 官鬼壬午 暗动 旺相',
      '朱雀 父母甲辰 应 旺相',
      '青龙 妻财甲寅 旺相',
      '玄武 子孙甲子 O 旺相 化克合 父母丑',
    ],
  ],
  [
    'relations of the changed hexagram from the main palace',
    {qiguaData: '0,2,1,3,0,1', inputTime: '2024-02-04 17:00'},
    [
      '腊月廿五 甲辰 丙寅 戊戌 辛酉 空辰巳',
      '雷火丰(坎宫) 泽雷随(震宫)',
      '朱雀 官鬼庚戌 旺相',
      '青龙 父母庚申 世 X 旺相 化进 父母酉',
      '玄武 妻财庚午 旺相',
      '白虎 兄弟己亥 O 休囚死衰弱 化克空墓 官鬼辰',
      '螣蛇 官鬼己丑 应 旺相',
      '勾陈 子孙己卯 旺相',
    ],
  ],
  [
    'hidden spirits, and the day that begins at 23:00',
    {qiguaData: '0,2,0,1,1,0', inputTime: '2024-06-16 23:00'},
    [
      '五月十一 甲辰 庚午 壬子 庚子 空寅卯',
      '地风升(震宫) 水风井(震宫)',
      '白虎 官鬼癸酉 休囚死衰弱',
      '螣蛇 父母癸亥 X 旺相 化克 妻财戌',
      '勾陈 妻财癸丑 世 旺相 伏子孙午',
      '朱雀 官鬼辛酉 休囚死衰弱',
      '青龙 父母辛亥 旺相 伏兄弟寅',
      '玄武 妻财辛丑 应 旺相',
    ],
  ],
])('%s', (_, casting, expected) => {
  // In the second sheet 酉 is 父母 because metal generates the water of 坎宫, the main palace; from the
  // changed hexagram's own 震宫 it would be 官鬼. In the third, 23:00 already has the next day's
  // pillar 壬子, while the lunar date stays 五月十一.
  expect(sheet(castLiuyao({qigua: 1, ...casting}).guaxiang)).toEqual(expected);
});

test('spirits begin by the day stem, void branches change every ten days', () => {
  // 2024-01-01 is a 甲子 day.
  const day = (number: number) => {
    // Date.UTC carries days past the month's end, so 41 is 10 February. Noon keeps clear of the
    // change of day at 23:00.
    const inputTime = new Date(Date.UTC(2024, 0, number, 12)).toISOString().slice(0, 16).replace('T', ' ');
    return castLiuyao({qigua: 1, qiguaData: '1,1,1,1,1,1', inputTime}).guaxiang;
  };
  const days = [1, 2, 3, 4, 5, 6, 7, 8, 9, 10];
  // Index 5 is the bottom line. Day 1 has the stem 甲, so the ten letters follow the stems in
  // order; 戊 and 己 alone do not share a spirit with a neighbour.
  expect(days.map(number => day(number).zhugua.yaos[5].liushen[0]).join('')).toBe('青青朱朱勾螣白白玄玄');
  // Ten stems leave two of the twelve branches over: the days from 甲子 to 癸酉 lack 戌 and 亥. Six such
  // decades fill the cycle of sixty.
  expect([1, 11, 21, 31, 41, 51].map(number => day(number).xunkong).join(' ')).toBe('戌亥 申酉 午未 辰巳 寅卯 子丑');
});

test('spirit stars follow day and month as in the verses', () => {
  const {shensha} = castLiuyao({qigua: 1, qiguaData: '1,1,1,1,1,3', inputTime: '2024-06-17 12:00'}).guaxiang;
  // The casting is that of the first sheet above, with month 庚午 and day 壬子. The order of the stars
  // is checked as well.
  expect(shensha.map(({shenshaName, shenZhi}) => shenshaName + shenZhi).join(' ')).toBe(
    '驿马寅 桃花酉 贵人卯巳 禄神亥 文昌寅 华盖辰 将星子 谋星戌 羊刃子 劫煞巳 灾煞午 天喜丑',
  );
});

test('a question about the asker suggests no use god', () => {
  const use = (type1: number) =>
    castLiuyao({qigua: 1, qiguaData: '1,1,1,1,1,1', inputTime: '2024-06-17 12:00', type1}).guaxiang.yongYao;
  // 4 is MONEY; 9 is FORTUNE_OF_YEARS, which concerns the asker.
  expect(use(4)).toEqual({liuqing: '妻财'});
  expect(use(9)).toBeUndefined();
});

test('the small figure of a list is the chart that it leads to', () => {
  const cast = {qigua: 1, qiguaData: '0,3,1,0,1,2', inputTime: '2024-06-17 12:00'};
  const {zhugua, biangua} = castLiuyao(cast).guaxiang;
  expect(figureOf(cast)).toEqual({
    name: zhugua.name,
    changedName: biangua.name,
    lines: zhugua.yaos.map(({yingyang, fadong}) => yingyang + 2 * fadong),
  });
  // The same main hexagram with nothing moving: the name must be empty, not 泽水困 again.
  expect(figureOf({...cast, qiguaData: '0,1,1,0,1,0'}).changedName).toBe('');
});
