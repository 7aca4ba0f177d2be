/*
 * Checks the helpers that measure, mask, test and merge values, each by plain input and output; no
 * state passes between the tests.
 */
import {expect, test} from 'vitest';
import {isNull} from './checks.ts';
import {maskEmail, maskPhoneNumber} from './masks.ts';
import {mergeJSON} from './mergeJSON.ts';
import {getLength, getStrLength} from './textLength.ts';

test('a text is measured as wide as it is drawn', () => {
  expect([getLength('排盘王ab'), getLength('排盘王ab', true), getLength(''), getLength(undefined)]).toEqual([
    4, 8, 0, 0,
  ]);
  // Halves are counted first: abc中 has 3 + 2 = 5. Without punctuation a,b！中 leaves 1 + 1 + 2 = 4
  // halves, which is 2.
  expect([getLength('abc中', {isWide: true}), getLength('a,b！中', {isExcludePunctuation: true})]).toEqual([5, 2]);
  expect([getStrLength('中a,'), getStrLength('中a,', true)]).toEqual([1, 1.5]);
});

// The number of stars stays at four, so it doesn't tell how many letters are hidden.
test.each([
  ['abcdefgh@x.cn', 'ab****gh@x.cn'],
  ['abcdef@x.cn', 'a****f@x.cn'],
  ['abcde@x.cn', 'a****@x.cn'],
  ['abc@x.cn', 'a****@x.cn'],
  ['a@x.cn', 'a****@x.cn'],
  ['no address', 'no address'],
])('the address %s is shown as %s', (address, shown) => expect(maskEmail(address)).toBe(shown));

test('phone numbers are hidden when they are whole', () => {
  expect([maskPhoneNumber('13812345678'), maskPhoneNumber(13812345678)]).toEqual(['138****5678', '138****5678']);
  expect(maskPhoneNumber('+8613812345678')).toBe('+8613812345678');
});

// One null value among the arguments is enough.
test('nothing and the empty text are null, 0 and false are not', () => {
  expect([isNull(0, false), isNull('a', ''), isNull(null)]).toEqual([false, true, true]);
});

test('a merge keeps what it is not given, and reaches nothing that all objects share', () => {
  const settings = {net: {port: 1, hosts: ['a', 'b']}, name: 'x'};
  // Parsed from text because `JSON.parse` makes `__proto__` a key of its own, whereas an object
  // literal would set the prototype. The list of hosts is replaced whole, not joined.
  const given = JSON.parse(
    '{"net": {"hosts": ["c"]}, "more": {"a": 1}, "__proto__": {"bad": 1}, "constructor": {"bad": 1}}',
  );
  expect(mergeJSON(given, settings)).toEqual({net: {port: 1, hosts: ['c']}, name: 'x', more: {a: 1}});
  expect([({} as any).bad, (Object as any).bad]).toEqual([undefined, undefined]);
});
