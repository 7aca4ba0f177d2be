import {MATTERS, NEEDS} from './heads.ts';
import {present} from './present.ts';
import {signsOf} from './signsOf.ts';
import type {Table} from './Table.ts';

export const SHELVES = 2 ** 14;
export const HEADS = MATTERS.length + NEEDS.length;
/** Letters count from "#", which leaves out the blank and quotation marks. */
export const FIRST = 35;
export const LETTERS = 92;
/** Weights from minus to plus as much. With as many letters more, a weight is the last of its sign. */
export const MOST = 22;
export const LAST = 2 * MOST + 1;

/** The number of a sign: its shelf, and two letters that tell it from others there. */
export function placeOf(sign: string) {
  let hash = 0;
  for (let at = 0; at < sign.length; at++) {
    hash = Math.imul(hash ^ sign.charCodeAt(at), 0x9e3779b1);
    hash ^= hash >>> 15;
  }
  hash = Math.imul(hash, 0x85ebca6b);
  return ((hash ^ (hash >>> 13)) >>> 0) % (SHELVES * LETTERS ** 2);
}

const opened = new WeakMap<Table, {shelves: readonly string[]; bias: readonly number[]}>();
function open(table: Table) {
  const known = opened.get(table);
  if (known) return known;
  const fresh = {shelves: table.shelves.split(' '), bias: table.bias.split(' ').map(Number)};
  opened.set(table, fresh);
  return fresh;
}

function addSign(sign: string, shelves: readonly string[], sums: number[]) {
  const place = placeOf(sign);
  const shelf = shelves[Math.floor(place / LETTERS ** 2)];
  const first = FIRST + (Math.floor(place / LETTERS) % LETTERS);
  const second = FIRST + (place % LETTERS);
  for (let at = 0; at < shelf.length; ) {
    const isIt = shelf.charCodeAt(at) === first && shelf.charCodeAt(at + 1) === second;
    at += 2;
    for (let isLast = false; !isLast; at += 2) {
      const weight = shelf.charCodeAt(at + 1) - FIRST;
      isLast = weight >= LAST;
      if (isIt) sums[shelf.charCodeAt(at) - FIRST] += (weight % LAST) - MOST;
    }
    if (isIt) return true;
  }
  return false;
}

function sharesOf(weights: readonly number[]) {
  const odds = weights.map(weight => Math.exp(weight - Math.max(...weights)));
  const all = odds.reduce((sum, each) => sum + each);
  return odds.map(each => each / all);
}

/** How likely a question is about each of `MATTERS`, and tells of each of `NEEDS`. */
export function weigh(question: string, table: Table | undefined = present.table) {
  if (!table)
    return {matters: MATTERS.map(() => 1 / MATTERS.length), needs: NEEDS.map(need => Number(need === 'calm'))};
  const {shelves, bias} = open(table);
  const sums = Array.from({length: HEADS}, () => 0);
  const known = signsOf(question).filter(sign => addSign(sign, shelves, sums)).length;
  const weights = sums.map((sum, head) => (sum * table.step) / Math.sqrt(known || 1) + bias[head]);
  return {matters: sharesOf(weights.slice(0, MATTERS.length)), needs: sharesOf(weights.slice(MATTERS.length))};
}
