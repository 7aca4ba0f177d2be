/*
 * Checks how CaseSearch turns choices into text and a query, and how feedbackPercent rounds.
 */
import {expect, test} from 'vitest';
import {CaseSearch} from './CaseSearch.ts';
import {feedbackPercent} from './FoundCharts.ts';

// 持世 sits on one line at a time: marking 三爻 takes it from 上爻, and marking 三爻 again removes it
// without giving it back.
test('choices become words from the bottom line up, and take the place of what was written by hand', () => {
  const search = new CaseSearch();
  expect(search.missing).toBe('先选择类别');
  search.chooseType(3, -1);
  expect(search.missing).toBe('再选一个卦或爻的特征');
  search.write('官鬼持世、化进神。');
  expect(search.query).toEqual({features: '官鬼持世 化进神', selectedType1: 3, selectedType2: -1});
  search.chooseHexagram('main', '风山渐');
  search.wish('上爻', {relation: '官鬼', words: ['发动']});
  search.mark('上爻', '持世');
  search.mark('三爻', '持世');
  search.mark('三爻', '持应');
  expect(search.text).toBe('主卦风山渐，三爻持世，三爻持应，上爻官鬼，上爻发动');
  search.mark('三爻', '持世');
  expect(search.text).not.toContain('持世');
  search.reset();
  expect([search.text, search.typeName]).toEqual(['', '']);
});

// 1 of 8 is 12.5 and rounds up to 13. With no answers at all the result is 0, where a bare
// division would give NaN.
test.each([
  [2, 3, 67],
  [1, 8, 13],
  [29, 100, 29],
  [57, 100, 57],
  [0, 0, 0],
])('%i judged of %i are %i percent', (feedbackReplyNum, totalReplyNum, percent) =>
  expect(feedbackPercent({feedbackReplyNum, totalReplyNum})).toBe(percent),
);
