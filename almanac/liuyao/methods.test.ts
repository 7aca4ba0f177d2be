/*
 * Pins down what castings yield and which ones are refused. Accepted cases are boiled down to one
 * string by `outcome`, then cast again from the input and time in the result, so a kept chart has
 * to reproduce itself. Refused cases override part of a plain base casting and must fail with the
 * fault named in their row. The coin test replaces chance with fixed draws.
 */
import {expect, test} from 'vitest';
import {CastingRefusal} from './CastingRefusal.ts';
import {castLiuyao, type LyCasting} from './castLiuyao.ts';
import {autoQigua, coinYaogua} from './coins.ts';

/** Main hexagram, its moving lines from the bottom up, changed hexagram. */
function outcome(casting: LyCasting): string {
  const {zhugua, biangua} = castLiuyao(casting).guaxiang;
  // The chart lists its top line first, so the lines are turned round before places are counted
  // from 1 at the bottom. With no moving line the middle part is empty, which leaves two spaces in
  // the expected text.
  const moving = zhugua.yaos.toReversed().flatMap(({fadong}, place) => (fadong ? [place + 1] : []));
  return [zhugua.name, moving.join(), biangua.name].join(' ');
}

const you = '2024-02-04 17:00'; // the hour 酉, number 10
const numbers = (evenQigua1: string, evenQigua2: string, movingTime = false, evenNumbersSum = false) =>
  JSON.stringify({evenQigua1, evenQigua2, movingTime, evenNumbersSum});
const names = (zhuguaCode: string, bianguaCode: string) => JSON.stringify({zhuguaCode, bianguaCode});

// The first four are the worked examples of the old book of plum-blossom numbers.
test.each<[string, number, string, string, string]>([
  ['plum blossoms: 辰 year, month 12, day 17, hour 申', 5, '', 'lunar 2012-12-17 16:00', '泽火革 1 泽山咸'],
  ['peonies: 巳 year, month 3, day 16, hour 卯', 5, '', 'lunar 2013-03-16 06:00', '天风姤 5 火风鼎'],
  ['name board: seven strokes and eight', 4, numbers('7', '8'), you, '山地剥 3 艮为山'],
  ['knocks: one and five, with the hour 酉', 4, numbers('1', '5', true, true), you, '天风姤 4 巽为风'],
  ['two numbers, the moving line from the hour', 4, numbers('1', '5', true), you, '天风姤 4 巽为风'],
  ['two numbers, hour and sum apart', 4, numbers('1', '6', true), you, '天水讼 4 风水涣'],
  ['two numbers too long to be exact', 4, numbers('100000000000000000001', '8'), you, '天地否 1 天雷无妄'],
  ['time after 23:00 belongs to the next day', 5, '', 'lunar 2012-12-16 23:30', '泽火革 5 雷火丰'],
  ['one number, the larger half below', 3, '378', you, '火山旅 6 雷山小过'],
  ['one digit goes with the hour', 3, '5', you, '风泽中孚 3 风天小畜'],
  ['characters by strokes: six and eight', 9, '西林', you, '水地比 2 坎为水'],
  ['old lines change, young ones stay', 2, '0,2,1,3,0,1', you, '雷火丰 3,5 泽雷随'],
  ['hexagram names', 8, names('010001', '110000'), you, '水雷屯 1,6 风地观'],
  ['no changed hexagram chosen', 8, names('010001', '0'), you, '水雷屯  水雷屯'],
])('%s', (_, qigua, qiguaData, time, expected) => {
  const dateType = time.startsWith('lunar ') ? 1 : 0;
  const casting = {qigua, qiguaData, inputTime: time.replace('lunar ', ''), dateType};
  expect(outcome(casting)).toBe(expected);

  const {input, theTime, guaxiang} = castLiuyao(casting);
  // No `dateType` is passed here, so a case given in lunar time passes only if `theTime` can be
  // read without it.
  expect(castLiuyao({qigua, qiguaData: input, inputTime: theTime}), 'cast again from what the chart keeps').toEqual({
    qigua,
    input,
    theTime,
    guaxiang,
  });
});

// The sum flag comes before the hour flag in the kept list, the reverse of the parameters of
// `numbers`.
test('two numbers are kept as the list that result pages read', () => {
  const {input} = castLiuyao({qigua: 4, qiguaData: numbers('12', '34', true), inputTime: you});
  expect(input).toBe('12,34,false,true');
});

test.each<[string, Partial<LyCasting>]>([
  ['method', {qigua: 7}],
  ['method', {qigua: 11}],
  ['lines', {qiguaData: ''}],
  ['lines', {qiguaData: '0,1,2,3,0'}],
  ['lines', {qiguaData: '0,1,2,3,0,4'}],
  ['lines', {qiguaData: '0,1,2,3,0,1,'}],
  ['number', {qigua: 3, qiguaData: ''}],
  ['number', {qigua: 3, qiguaData: '-12'}],
  ['number', {qigua: 3, qiguaData: '1'.repeat(1000000)}],
  ['number', {qigua: 4, qiguaData: '12'}],
  ['number', {qigua: 4, qiguaData: 'null'}],
  ['number', {qigua: 4, qiguaData: '{"evenQigua1":{"toString":1},"evenQigua2":"2"}'}],
  ['characters', {qigua: 9, qiguaData: ''}],
  ['characters', {qigua: 9, qiguaData: '西a'}],
  ['characters', {qigua: 9, qiguaData: '西😀'}],
  ['hexagram', {qigua: 8, qiguaData: '{'}],
  ['hexagram', {qigua: 8, qiguaData: names('0', '010001')}],
  ['hexagram', {qigua: 8, qiguaData: names('0100012', '0')}],
  ['time', {inputTime: ''}],
  ['time', {inputTime: '2024-02-30 12:00'}],
  ['time', {inputTime: '2024-02-04 24:00'}],
  ['time', {inputTime: '1600-02-04 12:00'}],
  ['time', {inputTime: '2024-01-30 12:00', dateType: 1}],
  ['time', {inputTime: '2024-01-01 12:00', dateType: 1, isLeapMonth: true}],
])('refuses the %s of %o', (fault, part) => {
  // `part` is spread last so that it overrides the base, six still lines that are valid for method
  // 1.
  const cast = () => castLiuyao({qigua: 1, qiguaData: '0,0,0,0,0,0', inputTime: you, ...part});
  expect(cast).toThrow(CastingRefusal);
  // The class alone would let a row pass that was refused for some other reason.
  expect(cast).toThrow(expect.objectContaining({fault}));
});

test('three coins make the line that their faces stand for', () => {
  // A face of 0 draws 0 and a face of 1 draws 0.5, the start of each half of the range from 0 to
  // 1.
  const toss = (...faces: number[]) => coinYaogua(() => faces.shift()! * 0.5);
  expect(toss(0, 0, 0)).toEqual({result: [0, 0, 0], yao: 3});
  expect(toss(1, 0, 0)).toEqual({result: [1, 0, 0], yao: 0});
  expect(toss(1, 0, 1)).toEqual({result: [1, 0, 1], yao: 1});
  expect(toss(1, 1, 1)).toEqual({result: [1, 1, 1], yao: 2});
  // These are the six codes that the line methods accept.
  expect(autoQigua()).toMatch(/^[0-3](,[0-3]){5}$/);
});
