/*
 * Checks the five hexagrams derived from one main and one changed code.
 */
import {expect, test} from 'vitest';
import {plumBlossom} from './plumBlossom.ts';

test('the set holds the nuclear, changed, opposite and reversed hexagram', () => {
  // One code has commas and the other none, as both forms are accepted.
  const set = plumBlossom('0,1,0,0,0,1', '110000');
  expect(Object.entries(set).map(([part, {name}]) => `${part} ${name}`)).toEqual([
    'zhugua 水雷屯',
    'hugua 山地剥',
    'biangua 风地观',
    'cuogua 火风鼎',
    'zonggua 山水蒙',
  ]);
  expect(set.hugua.yaos).toEqual([1, 0, 0, 0, 0, 0]);
});
