/*
 * Checks branchRelationsOf on charts written as short strings of branch names. A helper turns each
 * string into month, day and lines, and every table row compares one list of the result with the
 * texts expected there.
 */
import {expect, test} from 'vitest';
import {BRANCHES} from '../calendar/index.ts';
import {type BranchRelations, branchRelationsOf} from './branchRelations.ts';

/** Month and day, then the lines from the bottom up, a moving one with what it turns into. */
function relationsOf(chart: string): BranchRelations {
  // 子丑 becomes [0, 1], a line moving from 子 to 丑. A single 子 becomes [0], which leaves `changed`
  // undefined and the line still.
  const [month, day, ...lines] = chart.split(' ').map(text => [...text].map(zhi => BRANCHES.indexOf(zhi)));
  return branchRelationsOf(
    month[0],
    day[0],
    lines.map(([branch, changed]) => ({branch, changed})),
  );
}

// A trine needs a moving line and at least two places that act. 申子 beside a still 辰 fails, since 子
// is only a result and 申 acts alone.
test.each<[string, keyof BranchRelations, string, string[]]>([
  ['still lines leave each other alone', 'he', '寅 寅 子 丑 子 午 未 午', []],
  ['month and day reach every line', 'he', '子 卯 丑 戌 辰 辰 辰 辰', ['子(月)合丑(一爻)', '卯(日)合戌(二爻)']],
  ['a line is bound by its own change alone', 'he', '寅 寅 子丑 子 辰 辰 辰 辰', ['丑(变一爻)合子(一爻)']],
  ['two moving lines clash once', 'chong', '寅 寅 子丑 午未 辰 辰 辰 辰', ['子(一爻)冲午(二爻)']],
  [
    'a moving line clashes with still ones',
    'chong',
    '寅 寅 子丑 午 午 辰 辰 辰',
    ['子(一爻)冲午(二爻)', '子(一爻)冲午(三爻)'],
  ],
  ['punishment keeps its direction', 'xing', '子 寅 巳 申 亥 亥 亥 亥', ['寅(日)刑巳(一爻)', '申(二爻)刑寅(日)']],
  ['the month is no grave', 'mu', '戌 未 卯 午戌 子 子 子 子', ['卯(一爻)墓于未(日)', '午(二爻)墓于戌(变二爻)']],
  [
    'a trine of two moving lines and a still one',
    'sanHe',
    '寅 寅 申酉 子丑 辰 寅 寅 寅',
    ['申(一爻)子(二爻)辰(三爻)合水局'],
  ],
  ['the day completes a trine', 'sanHe', '寅 子 申酉 辰 寅 寅 寅 寅', ['申(一爻)子(日)辰(二爻)合水局']],
  ['one moving line is not enough for a trine', 'sanHe', '寅 寅 申酉 子 辰 寅 寅 寅', []],
  ['a line and its own change make no trine with a still one', 'sanHe', '寅 寅 申子 辰 寅 寅 寅 寅', []],
  [
    'two moving lines and what one of them turns into',
    'sanHe',
    '寅 寅 未卯 巳 卯亥 寅 寅 寅',
    ['亥(变三爻)卯(三爻)未(一爻)合木局'],
  ],
  ['month and day make no trine with a still line', 'sanHe', '申 子 辰 寅 寅 寅 寅 寅', []],
  ['three punishments', 'sanXing', '巳 午 寅卯 申 午 午 午 午', ['寅(一爻)巳(月)申(二爻)三刑']],
])('%s', (_, kind, chart, expected) => {
  // Order counts too: lines are taken from the bottom up, and the month is tried before the day.
  expect(relationsOf(chart)[kind]).toEqual(expected);
});
