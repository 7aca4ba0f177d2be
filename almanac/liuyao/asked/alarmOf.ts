import {TABLE} from './alarmTable.ts';

const BITS = 17;
/** The length of a table of weights. Pairs of signs may share a place in it: that costs less than a longer table. */
export const PLACES = 2 ** BITS;
/** The letter for no weight; its neighbours stand for small ones. */
export const NOTHING = 'm'.charCodeAt(0);

/** A sign of Chinese or Japanese, or a word in letters. */
const SIGN = /[a-z']+|\S/g;

const placeOf = (sign: string, next = '') => {
  let hash = 0;
  for (let at = 0; at < sign.length; at++) hash = Math.imul(hash ^ sign.charCodeAt(at), 0x9e3779b1);
  for (let at = 0; at < next.length; at++) hash = Math.imul(hash ^ (next.charCodeAt(at) << 1), 0x85ebca6b);
  return hash >>> (32 - BITS);
};

const MARKS = /[，。？！；：、,.?!;:~～…"“”‘’]+/;
const NUMBERS = /[\d零一二两三四五六七八九十百千万]+/g;

/** A question as it is weighed. All numbers are alike. */
export const clausesOf = (plain: string) => plain.toLowerCase().replace(NUMBERS, '0').split(MARKS).filter(Boolean);

/** Where the weights of a text's signs, and of its pairs of signs, stand in the table. */
export function placesOf(clauses: readonly string[]) {
  const places = new Set<number>();
  for (const clause of clauses) {
    const signs = clause.match(SIGN) ?? [];
    signs.forEach((sign, at) => places.add(placeOf(sign)).add(placeOf(sign, signs[at + 1] ?? ' ')));
    places.add(placeOf(' ', signs[0]));
  }
  return places;
}

/**
 * How much a question sounds like those of people in danger, as the logarithm of the odds. Nobody foresees the words for it:
 * `scripts/dangers.ts` has learned them from thousands of questions. A long story may hide the danger in half a sentence, so its
 * worst two clauses count as much as all of it.
 */
export function alarmOf(plain: string, {weights, step, bias} = TABLE) {
  const clauses = clausesOf(plain);
  const weigh = (some: readonly string[]) => {
    const places = placesOf(some);
    let sum = 0;
    for (const place of places) sum += weights.charCodeAt(place) - NOTHING;
    return (sum * step) / Math.sqrt(places.size);
  };
  if (!clauses.length) return Number.NEGATIVE_INFINITY;
  const worst = Math.max(...clauses.map((_, at) => weigh(clauses.slice(at, at + 2))));
  return bias + (weigh(clauses) + worst) / 2;
}
