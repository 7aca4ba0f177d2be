import {expect, test} from 'vitest';
import {bareName, partToChinese, toChinese} from './lessonName.ts';

test('lessons are counted as their names have it', () => {
  expect([0, 1, 10, 11, 20, 21, 99, 100, 101].map(toChinese)).toEqual([
    '',
    '一',
    '十',
    '一十一',
    '二十',
    '二十一',
    '九十九',
    '一百',
    '',
  ]);
  // One that has moved keeps its name, and loses the former place.
  expect([partToChinese(12), 'P10.起卦', '起卦'].map(bareName)).toEqual(['第一十二讲', '起卦', '起卦']);
});
