/*
 * Pins where 零 is read inside and between groups of four digits, and that 16 keeps its leading 一.
 */
import {expect, test} from 'vitest';
import {numberToChinese} from './numberToChinese.ts';

test.each([
  [0, '零'],
  [16, '一十六'],
  [105, '一百零五'],
  [1010, '一千零一十'],
  [10010, '一万零一十'],
  [60606, '六万零六百零六'],
  [100000, '一十万'],
  [100000001, '一亿零一'],
  // Without the 零 it would read as 110000000.
  [100001000, '一亿零一千'],
])('%i is %s', (value, words) => expect(numberToChinese(value)).toBe(words));
