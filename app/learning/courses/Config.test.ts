/*
 * Tries the patterns for titles and descriptions of contributed films on texts that pass and texts
 * that don't.
 */
import {expect, test} from 'vitest';
import {Config} from './Config.ts';

const {filterTitle, filterNot} = Config.course.contribution;

test.each([
  ['六爻_Lesson1', true],
  ['', true],
  ['六爻 入门', false],
  ['六爻-入门', false],
  ['六爻，入门', false],
])('the title %j is allowed: %s', (title, isAllowed) => expect(new RegExp(filterTitle).test(title)).toBe(isAllowed));

// This pattern finds forbidden signs, hence the negation: 'a/b' matches at its slash and is
// refused.
test.each([
  ['先看用神,再看世应-很清楚_', true],
  ['方括号的右半]', true],
  ['看这里.', false],
  ['a/b', false],
  ['他说"好"', false],
  ['[', false],
])('the description %j is allowed: %s', (text, isAllowed) => expect(!new RegExp(filterNot).test(text)).toBe(isAllowed));
