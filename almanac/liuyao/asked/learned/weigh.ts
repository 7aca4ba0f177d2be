import {clausesOf} from './clausesOf.ts';
import {MATTERS, NEEDS} from './heads.ts';
import {present} from './present.ts';
import {signsOf} from './signsOf.ts';
import type {Table} from './Table.ts';

export const SHELVES = 2 ** 16;
export const HEADS = MATTERS.length + NEEDS.length;
/** Letters count from "#", which leaves out the blank and quotation marks. */
export const FIRST = 35;
export const LETTERS = 92;
/** Weights from minus to plus as much. With as many letters more, a weight is the last of its sign. */
export const MOST = 22;
export const LAST = 2 * MOST + 1;

/** Where a sign stands: its shelf and its letter there. Two that share both are rare, and learned as one. */
export function placeOf(sign: string) {
  let hash = 0;
  for (let at = 0; at < sign.length; at++) {
    hash = Math.imul(hash ^ sign.charCodeAt(at), 0x9e3779b1);
    hash ^= hash >>> 15;
  }
  hash = Math.imul(hash, 0x85ebca6b);
  return ((hash ^ (hash >>> 13)) >>> 0) % (SHELVES * LETTERS);
}

type Opened = {
  bias: readonly number[];
  /** Which sign is the first on each shelf, and which weight the first of each sign. */
  shelves: Int32Array;
  weights: Int32Array;
};

const opened = new WeakMap<Table, Opened>();
function open(table: Table): Opened {
  const known = opened.get(table);
  if (known) return known;
  const {signs, levels, bias} = table;
  const shelves = new Int32Array(SHELVES + 1);
  let shelf = 0;
  for (let at = 0; at < signs.length; at++) if (signs[at] === ' ') shelves[++shelf] = at + 1 - shelf;
  shelves[SHELVES] = signs.length - shelf;
  const weights = new Int32Array(shelves[SHELVES] + 1);
  let sign = 0;
  for (let at = 0; at < levels.length; at++) if (levels.charCodeAt(at) >= FIRST + LAST) weights[++sign] = at + 1;
  const fresh = {shelves, weights, bias: bias.split(' ').map(Number)};
  opened.set(table, fresh);
  return fresh;
}

/** Adds the weights of a sign, if it is known. */
function addSign(name: string, {signs, heads, levels}: Table, {shelves, weights}: Opened, sums: number[]) {
  const place = placeOf(name);
  const shelf = Math.floor(place / LETTERS);
  const letter = FIRST + (place % LETTERS);
  for (let sign = shelves[shelf]; sign < shelves[shelf + 1]; sign++) {
    if (signs.charCodeAt(sign + shelf) !== letter) continue;
    for (let at = weights[sign]; at < weights[sign + 1]; at++)
      sums[heads.charCodeAt(at) - FIRST] += ((levels.charCodeAt(at) - FIRST) % LAST) - MOST;
    return true;
  }
  return false;
}

function sharesOf(weights: readonly number[]) {
  const most = Math.max(...weights);
  const odds = weights.map(weight => Math.exp(weight - most));
  const all = odds.reduce((sum, each) => sum + each);
  return odds.map(each => each / all);
}

type Shares = {matters: readonly number[]; needs: readonly number[]};
/** `worst` are the needs of the clause that sounds least calm by itself: what people add around it would hide it. */
type Weighed = Shares & {worst: readonly number[]};

/** Nobody is taken to be in danger before anything has been learned. */
const UNKNOWN = NEEDS.map(need => Number(need === 'calm'));

/** A chart's page asks many times what its question means. */
let last: {question: string; table: Table; weighed: Weighed} | undefined;

/** How likely a question is about each of `MATTERS`, and tells of each of `NEEDS`. */
export function weigh(question: string, table: Table | undefined = present.table): Weighed {
  if (!table) return {matters: MATTERS.map(() => 1 / MATTERS.length), needs: UNKNOWN, worst: UNKNOWN};
  if (last?.question !== question || last.table !== table) {
    const whole = sharesIn(question, table);
    const clauses = clausesOf(question).map(clause => sharesIn(clause, table).needs);
    const worst = clauses.reduce((one, other) => (other[0] < one[0] ? other : one), clauses[0] ?? whole.needs);
    last = {question, table, weighed: {...whole, worst}};
  }
  return last.weighed;
}

function sharesIn(question: string, table: Table): Shares {
  const places = open(table);
  const sums = Array.from({length: HEADS}, () => 0);
  const known = signsOf(question).filter(sign => addSign(sign, table, places, sums)).length;
  const weights = sums.map((sum, head) => (sum * table.step) / Math.sqrt(known || 1) + places.bias[head]);
  return {matters: sharesOf(weights.slice(0, MATTERS.length)), needs: sharesOf(weights.slice(MATTERS.length))};
}
