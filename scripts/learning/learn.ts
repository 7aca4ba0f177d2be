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
  // A misjudged question counts several times, but its signs still stand in one question.
  const counts = new Map<number, number>();
  const firsts = new Map(examples.map(({question}, at) => [question, at]));
  for (const at of firsts.values()) for (const place of signs[at]) counts.set(place, (counts.get(place) ?? 0) + 1);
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

/**
 * One of the two questions that are learned: what it is about, and who needs help. Its answers have the heads from `from` to `to`.
 * `caution` keeps signs that are met for the first time from leaping.
 */
type Part = {from: number; to: number; answerOf(lesson: Lesson): number; rounds: number; caution: number};

/**
 * Danger sounds much like everyday life, and a few rounds leave it to signs that stand in two or three questions: "gives all" or
 * "the drawer". It takes many to find what speaks for it everywhere.
 */
const PARTS: readonly Part[] = [
  {from: 0, to: MATTER_COUNT, answerOf: ({matter}) => matter, rounds: 12, caution: 1e-6},
  {from: MATTER_COUNT, to: HEADS, answerOf: ({need}) => need, rounds: 40, caution: 0.1},
];
const RATE = 0.5;
/** So many signs of a question are left out at random, so that none is relied upon alone. */
const FORGETS = 0.5;

/** Logistic regression. Each sign has a pace of its own (AdaGrad). */
function practise(
  lessons: readonly Lesson[],
  {weights, bias}: Learned,
  {from, to, answerOf, rounds, caution}: Part,
  seed: number,
  isKept?: Uint8Array,
) {
  const next = numbersFrom(seed);
  const count = to - from;
  const paces = new Float32Array(weights.length / HEADS).fill(caution);
  const biasPaces = new Float32Array(count).fill(1e-6);
  const errors = new Float32Array(count);
  const known = lessons.filter(lesson => answerOf(lesson) !== -1);
  const rows = new Int32Array(known.reduce((most, {rows}) => Math.max(most, rows.length), 0));
  const order = Int32Array.from(known, (_, at) => at);
  for (let step = 0; step < rounds * order.length; step++) {
    const at = step % order.length;
    if (!at)
      for (let last = order.length - 1; last > 0; last--) {
        const other = Math.floor(next() * (last + 1));
        [order[last], order[other]] = [order[other], order[last]];
      }
    const lesson = known[order[at]];
    let met = 0;
    for (const row of lesson.rows) if (next() >= FORGETS) rows[met++] = row;
    if (!met) continue;
    const share = 1 / Math.sqrt(met);
    errors.fill(0);
    for (let each = 0; each < met; each++) {
      const start = rows[each] * HEADS + from;
      for (let head = 0; head < count; head++) errors[head] += weights[start + head];
    }
    let [most, sum] = [-Infinity, 0];
    for (let head = 0; head < count; head++) {
      errors[head] = errors[head] * share + bias[from + head];
      most = Math.max(most, errors[head]);
    }
    for (let head = 0; head < count; head++) sum += errors[head] = Math.exp(errors[head] - most);
    for (let head = 0; head < count; head++) errors[head] /= sum;
    const answer = answerOf(lesson);
    if (answer === ANY_NEED) {
      const isSome = Math.max(1 - errors[0], 1e-6);
      for (let head = 1; head < count; head++) errors[head] -= errors[head] / isSome;
    } else errors[answer] -= 1;
    const now = RATE * (1 - step / (rounds * order.length));
    let size = 0;
    for (let head = 0; head < count; head++) {
      biasPaces[head] += errors[head] ** 2;
      bias[from + head] -= (now * errors[head]) / Math.sqrt(biasPaces[head]);
      errors[head] *= share;
      size += errors[head] ** 2;
    }
    for (let each = 0; each < met; each++) {
      const row = rows[each];
      const start = row * HEADS + from;
      paces[row] += size / count;
      const pace = now / Math.sqrt(paces[row]);
      for (let head = 0; head < count; head++)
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
    for (const part of PARTS) practise(lessons, one, part, run + 1, isKept);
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
