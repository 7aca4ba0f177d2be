/*
 * Makes the cover pictures of the courses as SVG fragments for a canvas of 640 by 360, kept under
 * the number of their course. Some point by id at pictures in covers.svg, the others are put
 * together from a gradient ground and the shapes of look.ts. A fragment with such a pointer shows
 * nothing by itself: coverPage has to place it in one document with the drawings.
 */
import {readFileSync} from 'node:fs';
import {join} from 'node:path';
import {BRANCHES} from '../../almanac/calendar/index.ts';
import {isClash} from '../../almanac/liuyao/branches.ts';
import {HEXAGRAM_TEXTS} from '../../almanac/liuyao/hexagramTexts.ts';
import {around, arrow, figure, looks, solid, tile, word} from './look.ts';

/**
 * The svg tags go, so that the drawings can be set inside another root. Reading happens at load,
 * so a missing file stops the import.
 */
const drawn = readFileSync(join(import.meta.dirname, 'covers.svg'), 'utf8').replace(/<\/?svg[^>]*>/g, '');

/** Painted for their course, 320 wide and 180 high. */
const painted = (id: string) => `<use href="#${id}" width="640" height="360"/>`;

/**
 * The gradient has a fixed id, so a document can hold one such ground; a second would be filled
 * with the colours of the first.
 */
const ground = (from: string, to: string) =>
  `<defs><linearGradient id="own" x2="1" y2="1"><stop stop-color="${from}"/><stop offset="1" stop-color="${to}"/></linearGradient></defs><rect width="640" height="360" fill="url(#own)"/>`;

/**
 * The last argument is an index into the element colours, not a colour.
 */
const disc = (x: number, y: number, r: number, element: string, at: number) =>
  `<circle cx="${x}" cy="${y}" r="${r}" fill="${solid[at]}"/>${word(x, y, element, {size: r, color: '#fff'})}`;

/** The order in which each makes the next. */
const five = [...'木火土金水'].map((element, at) => ({element, color: (at + 1) % 5}));
/**
 * The first place is at the top and the rest follow clockwise. Arrows run from each place to the
 * next, and the remainder leads the fifth back to the first.
 */
const fivePlaces = around(5, 108, [320, 160]);

/**
 * Centre, sign and colour index. The arrows of cover 9 repeat these centres as plain numbers, so a
 * disc that is moved needs its arrows moved too.
 */
const helpers = [
  [320, 62, '木', 1],
  [470, 160, '水', 0],
  [320, 258, '金', 4],
  [170, 160, '土', 3],
] as const;

/**
 * Asking for a < b draws a pair once instead of twice. The links come before the signs in the
 * result, so the discs cover their ends.
 */
const clashing = () => {
  const places = around(12, 128, [320, 165]);
  const links = places.flatMap(([x, y], a) =>
    places.flatMap(([x2, y2], b) =>
      a < b && isClash(a, b) ? `<path d="M${x} ${y}L${x2} ${y2}" stroke="#f2c45a" stroke-width="4"/>` : '',
    ),
  );
  const signs = places.map(
    ([x, y], at) =>
      `<circle cx="${x}" cy="${y}" r="25" fill="#2a4478" stroke="#6f8fc9" stroke-width="2"/>${word(x, y, BRANCHES[at], {size: 28, color: '#f6f0df'})}`,
  );
  return links.join('') + signs.join('');
};

/** The first words of a hexagram's first line, from top to bottom. */
const upright = (x: number, name: string) =>
  [...HEXAGRAM_TEXTS[name][1][0].split('：')[1].split(/[，。]/)[0]]
    .map((sign, at) => word(x, 76 + at * 54, sign, {size: 42, color: '#f6e7c3'}))
    .join('');

/** By the number of their course. */
export const covers: Readonly<Record<number, string>> = {
  1: painted('chart'),
  2: painted('void'),
  3:
    ground('#fbf4e2', '#ecdcb8') +
    five.map((_, at) => arrow(...fivePlaces[at], ...fivePlaces[(at + 1) % 5], '#6b5a48', 52, 5)).join('') +
    five.map(({element, color}, at) => disc(...fivePlaces[at], 44, element, color)).join(''),
  4:
    ground('#2c6a5d', '#143731') +
    [...'甲乙丙丁'].map((stem, at) => tile(140 + at * 120, 100, 92, stem, looks.jade)).join('') +
    [...'子丑寅卯'].map((branch, at) => tile(140 + at * 120, 215, 92, branch, looks.jade, '#b3661e')).join(''),
  5: painted('palace'),
  6: painted('kin'),
  7: painted('change'),
  8: ground('#213c6e', '#101d39') + clashing(),
  9:
    ground('#fbf4e2', '#ecdcb8') +
    arrow(470, 160, 320, 62, '#2e7d46', 52, 7) +
    arrow(320, 258, 320, 62, '#b3261e', 52, 7) +
    arrow(170, 160, 470, 160, '#b3261e', 52, 7) +
    helpers.map(([x, y, element, color]) => disc(x, y, 42, element, color)).join(''),
  10: painted('season'),
  11: painted('day'),
  12:
    ground('#5a3650', '#2c1a2c') +
    figure(70, 250, 150, 63, () => '#f6e7c3') +
    upright(290, '乾为天') +
    figure(350, 250, 150, 0, () => '#f6e7c3') +
    upright(570, '坤为地'),
  13: painted('book'),
};

/**
 * The drawings come first, so a ground that fills the canvas lies over whatever they paint
 * themselves.
 */
export const coverPage = (art: string) =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="640" height="360">${drawn}${art}</svg>`;
