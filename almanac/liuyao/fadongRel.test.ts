/*
 * Checks the text that fadongRelOf gives for a moving line and its change, written as a pair of
 * branches.
 */
import {expect, test} from 'vitest';
import {BRANCHES} from '../calendar/index.ts';
import {fadongRelOf} from './fadongRel.ts';

test.each([
  ['寅卯', '化进'],
  ['子亥', '化退'],
  ['戌丑', '化进'],
  ['丑戌', '化退'],
  ['辰辰', '化伏吟'],
  ['亥申', '化生'],
  ['申亥', '化泄'],
  ['午亥', '化克绝'],
  ['酉卯', '化耗反吟'],
  ['巳戌', '化泄墓'],
])('%s is %s', (change, expected) => {
  const [line, changed] = [...change].map(zhi => BRANCHES.indexOf(zhi));
  // A month breaks no branch of its own name.
  expect(fadongRelOf(line, changed, changed, false)).toBe(expected);
});

// 酉 clashes with 卯, which adds 破. 空 comes before it, whatever the reason for each mark.
test('a change into a void branch that the month breaks', () => {
  expect(fadongRelOf(BRANCHES.indexOf('寅'), BRANCHES.indexOf('卯'), BRANCHES.indexOf('酉'), true)).toBe('化进空破');
});
