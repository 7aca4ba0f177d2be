/*
 * Turns coordinates and colours into strings of SVG, which callers join in painting order: what
 * comes later lies on top. Small shapes build the larger ones, from text and bars to hexagram
 * lines, figures, tiles and the circle of branches. Nothing is kept between calls. As usual in
 * SVG, y grows downwards, so a higher line of a hexagram has a smaller y.
 */
import {BRANCHES} from '../../almanac/calendar/index.ts';
import {ELEMENTS, elementOf} from '../../almanac/liuyao/branches.ts';

export const WIDTH = 960;
export const HEIGHT = 540;

/** Films of one course share a look. */
export type Look = {
  ground: string;
  ink: string;
  /**
   * For what steps back, such as the rows of a verse that are not being explained.
   */
  soft: string;
  /**
   * Outlines of unlit tiles, and entries that a film has not come to yet.
   */
  faint: string;
  /**
   * For the one thing a scene points at.
   */
  mark: string;
  tile: string;
  /** In the order of ELEMENTS. */
  elements: readonly string[];
};

/**
 * Water, wood, fire, earth, metal, as in ELEMENTS. These also serve as grounds for white signs, so
 * they have to stay dark enough.
 */
const onLight = ['#1f5698', '#2e7d46', '#c0392b', '#8a6044', '#a97410'];
/**
 * The same five hues in the same order, lighter for the dark grounds.
 */
const onDark = ['#8dbbff', '#7fd19a', '#ff8a75', '#d9b48a', '#f2c45a'];

/**
 * With satisfies the three names stay known to the type checker, so a misspelt look is an error,
 * while each look is still checked for missing fields.
 */
export const looks = {
  rice: {
    ground: '#f8f0df',
    ink: '#2b211a',
    soft: '#6b5a48',
    faint: '#d9c9a9',
    mark: '#b3261e',
    tile: '#fffdf7',
    elements: onLight,
  },
  night: {
    ground: '#172a4d',
    ink: '#f6f0df',
    soft: '#b4c0d8',
    faint: '#3b5080',
    mark: '#f2c45a',
    tile: '#22396a',
    elements: onDark,
  },
  jade: {
    ground: '#1d473f',
    ink: '#f2f7ef',
    soft: '#b1cfc3',
    faint: '#3f7266',
    mark: '#f2c45a',
    tile: '#2a5b50',
    elements: onDark,
  },
} satisfies Record<string, Look>;

type Words = {size?: number; color?: string; anchor?: 'start' | 'middle' | 'end'; serif?: boolean; weight?: number};

/**
 * The y given is the middle of the signs. SVG places text by its baseline, so that goes 0.36 of
 * the size lower: 18 for a size of 50.
 */
export const word = (
  x: number,
  y: number,
  text: string,
  {size = 34, color = 'currentColor', anchor = 'middle', serif = true, weight = 700}: Words = {},
) =>
  `<text x="${x}" y="${y + size * 0.36}" font-family="${serif ? 'Noto Serif CJK SC' : 'Noto Sans CJK SC'}" font-size="${size}" font-weight="${weight}" fill="${color}" text-anchor="${anchor}">${text}</text>`;

/**
 * Here x and y are the top left corner, unlike in word and tile, which take the middle. The last
 * argument is written into the tag as further attributes.
 */
export const bar = (x: number, y: number, width: number, height: number, color: string, more = '') =>
  `<rect x="${x}" y="${y}" width="${width}" height="${height}" rx="3" fill="${color}" ${more}/>`;

/** One line of a hexagram, around the middle of its height. */
export function yao(x: number, y: number, width: number, isYang: boolean, color: string, height = 20) {
  const top = y - height / 2;
  if (isYang) return bar(x, top, width, height, color);
  // Two parts of 42 % leave a gap of 16 %: a width of 210 gives 88.2, 33.6 and 88.2.
  const part = width * 0.42;
  return bar(x, top, part, height, color) + bar(x + width - part, top, part, height, color);
}

/** A small hexagram; the bottom line is the lowest bit. */
export const figure = (x: number, y: number, width: number, code: number, colorOf: (place: number) => string) =>
  [0, 1, 2, 3, 4, 5]
    .map(place => yao(x, y - place * width * 0.21, width, ((code >> place) & 1) === 1, colorOf(place), width * 0.12))
    .join('');

/**
 * The last argument is a colour and not a flag. When given, it replaces both fill and border and
 * turns the sign white.
 */
export const tile = (x: number, y: number, side: number, text: string, {tile: fill, faint, ink}: Look, lit = '') =>
  `<rect x="${x - side / 2}" y="${y - side / 2}" width="${side}" height="${side}" rx="${side / 7}" fill="${lit || fill}" stroke="${lit || faint}" stroke-width="2"/>${word(x, y, text, {size: side * 0.58, color: lit ? '#fff' : ink})}`;

/** Colours behind white signs. */
export const signal = {red: '#b3261e', blue: '#1f5698', green: '#2e7d46', quiet: '#7a6a58'};

/**
 * The cut is taken off both ends, so callers can pass the centres of two tiles. From x 330 to 630
 * with a cut of 82 the arrow runs from 412 to 548. The two points must differ, as the direction is
 * divided by their distance.
 */
export const arrow = (x1: number, y1: number, x2: number, y2: number, color: string, cut = 0, width = 5) => {
  const length = Math.hypot(x2 - x1, y2 - y1);
  const [dx, dy] = [(x2 - x1) / length, (y2 - y1) / length];
  const [fromX, fromY, toX, toY] = [x1 + dx * cut, y1 + dy * cut, x2 - dx * cut, y2 - dy * cut];
  // The tip, then two corners 18 back and 10 to either side.
  const head = [
    [toX, toY],
    [toX - dx * 18 - dy * 10, toY - dy * 18 + dx * 10],
    [toX - dx * 18 + dy * 10, toY - dy * 18 - dx * 10],
  ];
  // The shaft stops 14 before the tip, so its round end stays hidden under the head.
  return `<path d="M${fromX} ${fromY}L${toX - dx * 14} ${toY - dy * 14}" stroke="${color}" stroke-width="${width}" stroke-linecap="round"/><path d="M${head.map(point => point.join(' ')).join('L')}z" fill="${color}"/>`;
};

/** Places on a circle, the first at the top. */
export const around = (count: number, radius: number, [x, y]: readonly [number, number]) =>
  Array.from({length: count}, (_, at) => {
    // The quarter turn taken off puts index 0 at the top. As y grows downwards, the rest go
    // clockwise: four places are top, right, bottom, left.
    const angle = (at / count) * 2 * Math.PI - Math.PI / 2;
    return [x + radius * Math.cos(angle), y + radius * Math.sin(angle)] as const;
  });

export const CENTRE = [480, 248] as const;

/** The twelve branches in their circle, those that matter lit. */
export function ring(
  look: Look,
  lit: Readonly<Record<number, string>>,
  links: readonly (readonly [number, number])[] = [],
) {
  // The index of a branch is its place, so branches six apart face each other.
  const places = around(12, 172, CENTRE);
  const lines = links.map(([a, b]) => {
    const [[x1, y1], [x2, y2]] = [places[a], places[b]];
    return `<path d="M${x1} ${y1}L${x2} ${y2}" stroke="${look.mark}" stroke-width="5"/>`;
  });
  // A branch without an entry in lit gets the plain tile colours.
  const signs = places.map(([x, y], at) => {
    const color = lit[at];
    return `<circle cx="${x}" cy="${y}" r="31" fill="${color ?? look.tile}" stroke="${color ?? look.faint}" stroke-width="2"/>${word(x, y, BRANCHES[at], {size: 34, color: color ? '#fff' : look.ink})}`;
  });
  // Links first, so that the discs cover their ends.
  return lines.join('') + signs.join('');
}

export const elementName = (branch: number) => ELEMENTS[elementOf(branch)];
/** The colours of elements, behind white signs. */
export const solid = onLight;
