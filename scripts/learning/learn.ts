import {MATTERS, NEEDS} from '../../almanac/liuyao/asked/learned/heads.ts';
import {signsOf} from '../../almanac/liuyao/asked/learned/signsOf.ts';
import {HEADS, placeOf} from '../../almanac/liuyao/asked/learned/weigh.ts';
import type {Example} from './examples.ts';
import {ANY_BUT_FIRST, type Lessons, type Manner, practise} from './practise.ts';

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

type Lesson = {rows: readonly number[]; matter: number; need: number};

function lessonsFrom(examples: readonly Example[]) {
  // A misjudged question counts several times, but its signs still stand in one question.
  const signs = new Map<string, readonly number[]>();
  for (const {question} of examples) if (!signs.has(question)) signs.set(question, signsOf(question).map(placeOf));
  const counts = new Map<number, number>();
  for (const places of signs.values()) for (const place of places) counts.set(place, (counts.get(place) ?? 0) + 1);
  const places = [...counts.keys()].filter(place => counts.get(place)! >= FEWEST);
  const rowOf = new Map(places.map((place, row) => [place, row]));
  const lessons = examples.map(
    ({question, type2, need}): Lesson => ({
      rows: signs.get(question)!.flatMap(place => rowOf.get(place) ?? []),
      matter: type2 ? MATTERS.indexOf(type2 as (typeof MATTERS)[number]) : -1,
      // Whoever asks about an everyday matter is taken to be well.
      need: need === 'danger' ? ANY_BUT_FIRST : NEEDS.indexOf((need ?? 'calm') as (typeof NEEDS)[number]),
    }),
  );
  return {lessons, places, counts: Float32Array.from(places, place => counts.get(place)!)};
}

/**
 * One of the two questions that are learned: what it is about, and who needs help. Its answers have the heads from `from` to `to`.
 */
type Part = {from: number; to: number; answerOf(lesson: Lesson): number} & Manner;

/**
 * Danger sounds much like everyday life, and a few rounds leave it to signs that stand in two or three questions: "gives all" or
 * "the drawer". It takes many to find what speaks for it everywhere.
 */
const PARTS: readonly Part[] = [
  {from: 0, to: MATTER_COUNT, answerOf: ({matter}) => matter, rounds: 12, caution: 1e-6},
  {from: MATTER_COUNT, to: HEADS, answerOf: ({need}) => need, rounds: 40, caution: 0.1},
];
/** How often it is learned anew: what chance has taught once is evened out in the middle of all. */
const TIMES = 4;

async function practiseOften(lessons: readonly Lesson[], learned: Learned, isKept?: Uint8Array) {
  await Promise.all(
    PARTS.map(async ({from, to, answerOf, ...manner}) => {
      const known = lessons.filter(lesson => answerOf(lesson) !== -1);
      const start = {
        ...manner,
        ...lined(known, answerOf),
        weights: columnsOf(learned.weights, from, to),
        bias: learned.bias.slice(from, to),
        isKept: isKept && columnsOf(isKept, from, to),
      };
      const runs = await Promise.all(Array.from({length: TIMES}, (_, run) => practise({...start, seed: run + 1})));
      const middle = (part: 'weights' | 'bias', at: number) =>
        runs.reduce((sum, run) => sum + run[part][at], 0) / TIMES;
      const count = to - from;
      for (let head = 0; head < count; head++) learned.bias[from + head] = middle('bias', head);
      for (let at = 0; at < start.weights.length; at++)
        learned.weights[Math.floor(at / count) * HEADS + from + (at % count)] = middle('weights', at);
    }),
  );
}

function lined(lessons: readonly Lesson[], answerOf: Part['answerOf']): Lessons {
  const starts = shared(lessons.length + 1);
  for (const [at, {rows}] of lessons.entries()) starts[at + 1] = starts[at] + rows.length;
  const rows = shared(starts[lessons.length]);
  for (const [at, lesson] of lessons.entries()) rows.set(lesson.rows, starts[at]);
  return {rows, starts, answers: Int32Array.from(lessons, answerOf)};
}

/** Numbers that all threads read in the same place. */
const shared = (length: number) => new Int32Array(new SharedArrayBuffer(length * Int32Array.BYTES_PER_ELEMENT));

/** The heads of one part, in a table of their own: it is gone through millions of times. */
function columnsOf<Numbers extends Float32Array | Uint8Array>(all: Numbers, from: number, to: number) {
  const count = to - from;
  const columns = all.slice(0, (all.length / HEADS) * count) as Numbers;
  for (let start = 0, at = 0; at < columns.length; start += HEADS, at += count)
    columns.set(all.subarray(start + from, start + to), at);
  return columns;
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
export async function learn(examples: readonly Example[], size: number): Promise<Learned> {
  const {lessons, places, counts} = lessonsFrom(examples);
  const learned = {places, weights: new Float32Array(places.length * HEADS), bias: new Float32Array(HEADS)};
  await practiseOften(lessons, learned);
  const {weights} = learned;
  centre(weights);
  const worth = weights.map(
    (weight, at) =>
      Math.abs(weight) * counts[Math.floor(at / HEADS)] ** 0.25 * (at % HEADS < MATTER_COUNT ? 1 : WORTH_OF_NEEDS),
  );
  const least = worth.slice().sort().at(-size) ?? 0;
  const isKept = Uint8Array.from(worth, each => Number(each >= least));
  for (let at = 0; at < weights.length; at++) if (!isKept[at]) weights[at] = 0;
  const tells = places.map((_, row) => isKept.subarray(row * HEADS, (row + 1) * HEADS).includes(1));
  const few = lessons.map(lesson => ({...lesson, rows: lesson.rows.filter(row => tells[row])}));
  await practiseOften(few, learned, isKept);
  return learned;
}
