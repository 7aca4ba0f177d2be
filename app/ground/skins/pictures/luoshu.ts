import {fill, line, type Shape} from './shapes.ts';

/** The paper of old prints, from the top down, and their ink. */
const PAPER: [string, number][] = [
  ['#F7EDDA', 0],
  ['#EAD6B6', 1],
];
export const LEAF = {ground: PAPER, ink: '#4B3218'};

export const LUO_GRID = '0 0 130 122';

type Dot = readonly [x: number, y: number];

const RADIUS = 3.6;
const STEP = 9.5;
const round = ([x, y]: Dot) =>
  `M${x - RADIUS} ${y}a${RADIUS} ${RADIUS} 0 1 0 ${2 * RADIUS} 0a${RADIUS} ${RADIUS} 0 1 0 ${-2 * RADIUS} 0z`;
const joined = (dots: readonly Dot[]) => `M${dots.map(dot => dot.join(' ')).join('L')}`;
const row = (count: number, [x, y]: Dot, [right, down]: Dot): Dot[] =>
  Array.from({length: count}, (_, place) => [x + place * right * STEP, y + place * down * STEP]);

/** Odd numbers are light, and their dots stand in a row. */
const light = (dots: readonly Dot[]): Shape[] => [
  line(joined(dots), undefined, 1.3),
  fill(dots.map(round).join(''), '#F3E5CB'),
  line(dots.map(round).join(''), undefined, 1.3),
];
/** Even ones are dark, and stand around a box. */
const dark = (dots: readonly Dot[]): Shape[] => [
  line(`${joined(dots)}z`, undefined, 1.3),
  fill(dots.map(round).join('')),
];

const box = (half: number, from: Dot): Dot[] => [
  ...row(half, from, [1, 0]),
  ...row(half, [from[0], from[1] + STEP], [1, 0]).reverse(),
];

/** The numbers of the nine palaces as dots, the south above: 4 9 2, 3 5 7, 8 1 6. */
export const LUO: readonly Shape[] = [
  ...dark(box(2, [22, 24])),
  ...light(row(9, [27, 7], [1, 0])),
  ...dark(row(2, [97, 29], [1, 0])),
  ...light(row(3, [7, 50], [0, 1])),
  ...light(row(3, [65, 50], [0, 1])),
  ...light([...row(1, [55.5, 59.5], [1, 0]), [74.5, 59.5]]),
  ...light(row(7, [123, 32], [0, 1])),
  ...dark(box(4, [20, 94])),
  ...light([[65, 115]]),
  ...dark(box(3, [88, 94])),
];
