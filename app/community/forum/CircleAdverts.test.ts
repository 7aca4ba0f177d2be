/*
 * Checks drawAdvert with fixed draws in place of chance.
 */
import {expect, test} from 'vitest';
import {drawAdvert} from './CircleAdverts.ts';

const adverts = [
  {id: 1, weight: 30},
  {id: 2, weight: 10},
  {id: 3, weight: 20},
];

// The weights add up to 60. A draw of 0.1 marks 6, below all of them; 0.2 marks 12, past the 10;
// 0.4 marks 24, past the 20 too. Without id 1 the sum is 30: 29.7 passes both, and the index stops
// at the last.
test.each([
  ['little luck', undefined, 0.1, 2],
  ['some luck', undefined, 0.2, 3],
  ['more luck', undefined, 0.4, 1],
  ['the heaviest one shown last', 1, 0.99, 3],
])('with %s another advert comes', (_, last, drawn, id) => {
  expect(drawAdvert(adverts, last, drawn)?.id).toBe(id);
});

// A single advert isn't left out for having been the last, or nothing would remain.
test('a single advert comes again, and none is no fault', () => {
  expect([drawAdvert([adverts[0]], 1)?.id, drawAdvert([], undefined)]).toEqual([1, undefined]);
});
