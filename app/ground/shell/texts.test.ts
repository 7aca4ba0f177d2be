import {expect, test} from 'vitest';
import {isEmpty, isNull, isNum, isRealName, isTelphone} from './checks.ts';
import {maskEmail, maskPhoneNumber} from './masks.ts';
import {mergeJSON} from './mergeJSON.ts';
import {cutStr, getLength, getLengthText, getStrLength, justifyNumber, nickNameResolve} from './textLength.ts';

test('a text is measured as wide as it is drawn', () => {
  expect([getLength('排盘王ab'), getLength('排盘王ab', true), getLength(''), getLength(undefined)]).toEqual([
    4, 8, 0, 0,
  ]);
  expect([getLength('abc中', {isWide: true}), getLength('a,b！中', {isExcludePunctuation: true})]).toEqual([5, 2]);
  expect([getStrLength('中a,'), getStrLength('中a,', true)]).toEqual([1, 1.5]);
});

test('a shortened text fits its room and cuts no character in half', () => {
  expect([cutStr('六爻abc', 3), cutStr('a😀b', 1)]).toEqual(['六爻ab', 'a']);
  expect([getLengthText('易经六爻', 4), getLengthText('易经六爻八卦', 4)]).toEqual(['易经六爻', '易经六…']);
  expect([nickNameResolve('一二三四五六七'), nickNameResolve('一二三四五六七八')]).toEqual([
    '一二三四五六七',
    '一二三四五六七',
  ]);
});

test.each([
  ['%5d', '   42'],
  ['%-5d', '42   '],
  ['%1d', '42'],
  ['%05d', '42'],
  ['d', '42'],
])('a number in the format %s', (format, text) => expect(justifyNumber(format, 42)).toBe(text));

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

test('tests of single values', () => {
  expect([isNull(0, false), isNull('a', ''), isNull(null)]).toEqual([false, true, true]);
  expect([isEmpty(''), isEmpty(undefined), isEmpty(5), isEmpty('a'), isEmpty([1])]).toEqual([
    true,
    true,
    true,
    false,
    false,
  ]);
  expect([isNum('120'), isNum(''), isNum('12')]).toEqual([false, true, true]);
  expect([isTelphone('13812345678'), isTelphone('16812345678')]).toEqual([true, false]);
  expect([isRealName('王·Li'), isRealName('王 力'), isRealName('')]).toEqual([true, false, false]);
});

test('a merge keeps what it is not given, and reaches nothing that all objects share', () => {
  const settings = {net: {port: 1, hosts: ['a', 'b']}, name: 'x'};
  const given = JSON.parse(
    '{"net": {"hosts": ["c"]}, "more": {"a": 1}, "__proto__": {"bad": 1}, "constructor": {"bad": 1}}',
  );
  expect(mergeJSON(given, settings)).toEqual({net: {port: 1, hosts: ['c']}, name: 'x', more: {a: 1}});
  expect([({} as any).bad, (Object as any).bad]).toEqual([undefined, undefined]);
});
