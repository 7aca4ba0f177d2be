/*
 * Turns learned weights into the compact strings of a `Table`. Each weight becomes a whole number
 * of steps, signs left without any are dropped, and the rest are written as single letters, with
 * heads and levels running in parallel.
 */
import {FIRST, HEADS, LAST, LETTERS, MOST, SHELVES} from '../../almanac/liuyao/asked/learned/weigh.ts';
import type {Table} from '../../almanac/liuyao/asked/learned/Table.ts';
import type {Learned} from './learn.ts';

/** Steps between the weights that letters stand for. */
const STEP = 1;

/** What has been learned, as `weigh` reads it. */
export function packed({places, weights, bias}: Learned): Table {
  const shelves: string[][] = Array.from({length: SHELVES}, () => []);
  const [heads, levels]: [string[], string[]] = [[], []];
  // Ascending places fill the shelves in order, so the signs read shelf by shelf match the order
  // of `heads` and `levels`.
  for (const row of [...places.keys()].sort((one, other) => places[one] - places[other])) {
    const steps = Array.from(weights.subarray(row * HEADS, (row + 1) * HEADS), weight =>
      Math.max(-MOST, Math.min(MOST, Math.round(weight / STEP))),
    );
    // With a step of 1, a weight of 0.4 rounds to nothing and takes no room, while 2.6 is kept as
    // 3.
    const kept = [...steps.keys()].filter(head => steps[head]);
    if (!kept.length) continue;
    shelves[Math.floor(places[row] / LETTERS)].push(String.fromCharCode(FIRST + (places[row] % LETTERS)));
    for (const head of kept) {
      heads.push(String.fromCharCode(FIRST + head));
      // `MOST` lifts negative steps to zero or above; `LAST` marks where a sign's heads end.
      levels.push(String.fromCharCode(FIRST + MOST + steps[head] + (head === kept.at(-1) ? LAST : 0)));
    }
  }
  return {
    bias: Array.from(bias, each => each.toFixed(2)).join(' '),
    step: STEP,
    signs: shelves.map(shelf => shelf.join('')).join(' '),
    heads: heads.join(''),
    levels: levels.join(''),
  };
}
