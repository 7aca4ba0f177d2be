import {MATTERS, NEEDS} from '../../almanac/liuyao/asked/learned/heads.ts';
import {signsOf} from '../../almanac/liuyao/asked/learned/signsOf.ts';
import {HEADS, placeOf} from '../../almanac/liuyao/asked/learned/weigh.ts';
import type {Example} from './examples.ts';

/** For each sign a row of `HEADS` weights. */
export type Learned = {
  /** The number of a sign's place, by its row. */
  places: readonly number[];
  weights: Float32Array;
  bias: Float32Array;
};

/** A sign that stands in a single question teaches nothing about others. */
const FEWEST = 2;
const MATTER_COUNT = MATTERS.length;
/** To overlook somebody in danger is worse than to ask once more what is meant. */
const WORTH_OF_NEEDS = 1.5;
/** Some need, nobody has said which. */
const ANY_NEED = -2;

/** Numbers between 0 and 1, the same in every run. */
function numbersFrom(seed: number) {
  let state = seed;
  return () => {
    state ^= state << 13;
    state ^= state >>> 17;
    state ^= state << 5;
    return (state >>> 0) / 2 ** 32;
  };
}

type Lesson = {rows: Int32Array; matter: number; need: number};

function lessonsFrom(examples: readonly Example[]) {
  const signs = examples.map(({question}) => signsOf(question).map(placeOf));
  const counts = new Map<number, number>();
  for (const each of signs) for (const place of each) counts.set(place, (counts.get(place) ?? 0) + 1);
  const places = [...counts.keys()].filter(place => counts.get(place)! >= FEWEST);
  const rowOf = new Map(places.map((place, row) => [place, row]));
  const lessons = examples.map(
    ({type2, need}, at): Lesson => ({
      rows: Int32Array.from(
        signs[at].filter(place => rowOf.has(place)),
        place => rowOf.get(place)!,
      ),
      matter: type2 ? MATTERS.indexOf(type2 as (typeof MATTERS)[number]) : -1,
      // Whoever asks about an everyday matter is taken to be well.
      need: need === 'danger' ? ANY_NEED : NEEDS.indexOf((need ?? 'calm') as (typeof NEEDS)[number]),
    }),
  );
  return {lessons, places, counts: Float32Array.from(places, place => counts.get(place)!)};
}

type Pace = {rounds: number; rate: number; forgets: number; seed: number};

/**
 * Logistic regression on both questions at once, what it is about and who needs help. Each sign has a pace of its own (AdaGrad).
 * Some signs are left out at random, so that none is relied upon alone.
 */
function practise(
  lessons: readonly Lesson[],
  {weights, bias}: Learned,
  {rounds, rate, forgets, seed}: Pace,
  isKept?: Uint8Array,
) {
  const next = numbersFrom(seed);
  const paces = new Float32Array(weights.length / HEADS).fill(1e-6);
  const biasPaces = new Float32Array(HEADS).fill(1e-6);
  const errors = new Float32Array(HEADS);
  const rows = new Int32Array(lessons.reduce((most, {rows}) => Math.max(most, rows.length), 0));
  const order = Int32Array.from(lessons, (_, at) => at);
  const toShares = (from: number, to: number) => {
    let [most, sum] = [-Infinity, 0];
    for (let head = from; head < to; head++) most = Math.max(most, errors[head]);
    for (let head = from; head < to; head++) sum += errors[head] = Math.exp(errors[head] - most);
    for (let head = from; head < to; head++) errors[head] /= sum;
  };
  for (let step = 0; step < rounds * order.length; step++) {
    const at = step % order.length;
    if (!at)
      for (let last = order.length - 1; last > 0; last--) {
        const other = Math.floor(next() * (last + 1));
        [order[last], order[other]] = [order[other], order[last]];
      }
    const {rows: all, matter, need} = lessons[order[at]];
    let count = 0;
    for (const row of all) if (next() >= forgets) rows[count++] = row;
    if (!count) continue;
    const share = 1 / Math.sqrt(count);
    errors.fill(0);
    for (let each = 0; each < count; each++) {
      const start = rows[each] * HEADS;
      for (let head = 0; head < HEADS; head++) errors[head] += weights[start + head];
    }
    for (let head = 0; head < HEADS; head++) errors[head] = errors[head] * share + bias[head];
    toShares(0, MATTER_COUNT);
    toShares(MATTER_COUNT, HEADS);
    if (matter < 0) errors.fill(0, 0, MATTER_COUNT);
    else errors[matter] -= 1;
    if (need === ANY_NEED) {
      const isSome = Math.max(1 - errors[MATTER_COUNT], 1e-6);
      for (let head = MATTER_COUNT + 1; head < HEADS; head++) errors[head] -= errors[head] / isSome;
    } else errors[MATTER_COUNT + need] -= 1;
    const now = rate * (1 - step / (rounds * order.length));
    let size = 0;
    for (let head = 0; head < HEADS; head++) {
      biasPaces[head] += errors[head] ** 2;
      bias[head] -= (now * errors[head]) / Math.sqrt(biasPaces[head]);
      errors[head] *= share;
      size += errors[head] ** 2;
    }
    for (let each = 0; each < count; each++) {
      const row = rows[each];
      const start = row * HEADS;
      paces[row] += size / HEADS;
      const pace = now / Math.sqrt(paces[row]);
      for (let head = 0; head < HEADS; head++)
        if (!isKept || isKept[start + head]) weights[start + head] -= pace * errors[head];
    }
  }
}

/** How often it is learned anew: what chance has taught once is evened out in the middle of all. */
const TIMES = 4;

function practiseOften(lessons: readonly Lesson[], learned: Learned, isKept?: Uint8Array) {
  const {places, weights, bias} = learned;
  const runs = Array.from({length: TIMES}, (_, run) => {
    const one = {places, weights: weights.slice(), bias: bias.slice()};
    practise(lessons, one, {rounds: 12, rate: 0.5, forgets: 0.5, seed: run + 1}, isKept);
    return one;
  });
  const middle = (part: 'weights' | 'bias', at: number) => runs.reduce((sum, run) => sum + run[part][at], 0) / TIMES;
  for (const part of ['weights', 'bias'] as const)
    for (let at = 0; at < learned[part].length; at++) learned[part][at] = middle(part, at);
}

/** Only what one weight is above its neighbours matters: taken from their middle, most of them are next to nothing. */
function centre(weights: Float32Array) {
  for (let start = 0; start < weights.length; start += HEADS)
    for (const part of [
      weights.subarray(start, start + MATTER_COUNT),
      weights.subarray(start + MATTER_COUNT, start + HEADS),
    ]) {
      const middle = part.slice().sort()[part.length >> 1];
      for (let at = 0; at < part.length; at++) part[at] -= middle;
    }
}

/** Learns all weights, keeps those that tell most, and lets these learn to do without the others. */
export function learn(examples: readonly Example[], size: number): Learned {
  const {lessons, places, counts} = lessonsFrom(examples);
  const learned = {places, weights: new Float32Array(places.length * HEADS), bias: new Float32Array(HEADS)};
  practiseOften(lessons, learned);
  const {weights} = learned;
  centre(weights);
  const worth = weights.map(
    (weight, at) =>
      Math.abs(weight) * counts[Math.floor(at / HEADS)] ** 0.25 * (at % HEADS < MATTER_COUNT ? 1 : WORTH_OF_NEEDS),
  );
  const least = worth.slice().sort().at(-size) ?? 0;
  const isKept = Uint8Array.from(worth, each => Number(each >= least));
  for (let at = 0; at < weights.length; at++) if (!isKept[at]) weights[at] = 0;
  const few = lessons.map(lesson => ({
    ...lesson,
    rows: lesson.rows.filter(row => isKept.subarray(row * HEADS, (row + 1) * HEADS).includes(1)),
  }));
  practiseOften(few, learned, isKept);
  return learned;
}
