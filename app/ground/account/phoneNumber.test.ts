/*
 * Checks the table of countries against the pattern that splits numbers, then the rule for leading
 * zeros and the search.
 */
import {expect, test} from 'vitest';
import {findAreas} from './phoneAreas.ts';
import {numberIn, partsOf} from './phoneNumber.ts';

const namesOf = (words: string) => findAreas(words).flatMap(({areas}) => areas.map(({name}) => name));

test('every country’s number is taken apart where its code ends', () => {
  const codes = findAreas().flatMap(({areas}) => areas.map(({code}) => code));
  expect(codes.map(code => partsOf(`+${code}2345678`))).toEqual(codes.map(areaCode => ({areaCode, local: '2345678'})));
  // The home code adds nothing, 44 loses its leading zero, and 225 keeps it.
  expect([numberIn('86', '13800138000'), numberIn('44', '07911123456'), numberIn('225', '0712345678')]).toEqual([
    '13800138000',
    '+447911123456',
    '+2250712345678',
  ]);
});

test('a country is found by its name or its code, and who finds none sees all', () => {
  // "UK" is found through the short names, "852" through the code.
  expect([namesOf('新加'), namesOf('852'), namesOf('UK')]).toEqual([['新加坡'], ['中国香港'], ['英国']]);
  expect(namesOf('没有')).toEqual(namesOf(''));
});
