import {FIRST, HEADS, LAST, LETTERS, MOST, SHELVES} from '../../almanac/liuyao/asked/learned/weigh.ts';
import type {Table} from '../../almanac/liuyao/asked/learned/Table.ts';
import type {Learned} from './learn.ts';

/** Steps between the weights that letters stand for. */
const STEP = 1;

/** What has been learned, as `weigh` reads it. */
export function packed({places, weights, bias}: Learned): Table {
  const shelves: string[][] = Array.from({length: SHELVES}, () => []);
  for (const [row, place] of places.entries()) {
    const levels = Array.from(weights.subarray(row * HEADS, (row + 1) * HEADS), weight =>
      Math.max(-MOST, Math.min(MOST, Math.round(weight / STEP))),
    );
    const heads = [...levels.keys()].filter(head => levels[head]);
    if (!heads.length) continue;
    const letters = heads.flatMap(head => [
      FIRST + head,
      FIRST + MOST + levels[head] + (head === heads.at(-1) ? LAST : 0),
    ]);
    const key = [FIRST + (Math.floor(place / LETTERS) % LETTERS), FIRST + (place % LETTERS)];
    shelves[Math.floor(place / LETTERS ** 2)].push(String.fromCharCode(...key, ...letters));
  }
  return {
    bias: Array.from(bias, each => each.toFixed(2)).join(' '),
    step: STEP,
    shelves: shelves.map(shelf => shelf.sort().join('')).join(' '),
  };
}
