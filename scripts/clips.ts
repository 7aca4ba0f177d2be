/**
 * Draws the films with which the circle's place for videos begins: `node scripts/clips.ts`. It needs ffmpeg and a font with Chinese
 * signs.
 */
import {mkdirSync} from 'node:fs';
import {join} from 'node:path';
import sharp from 'sharp';
import {BRANCHES} from '../almanac/calendar/index.ts';
import {clashOf, harmonyOf} from '../almanac/liuyao/branches.ts';
import {encode} from './encode.ts';
import {around} from './lessons/look.ts';

const WIDTH = 960;
const HEIGHT = 540;
/**
 * Both the count of frames in picturesOf and ffmpeg's input rate come from this one number: if
 * they differed, the films would run too fast or too slow.
 */
const RATE = 12;
const folder = join(import.meta.dirname, '../service/community/forum/clips');

const ink = '#1b1f27';
const soft = '#5b6472';
const faint = '#c6ccd6';
const blue = '#1a66db';
const red = '#d3322c';
/**
 * The order counts, since `names` takes it from here: each element feeds the next one and
 * overcomes the next but one.
 */
const elements = {木: '#2e8b57', 火: red, 土: '#a06a2c', 金: '#b8860b', 水: blue};

type Look = {size?: number; color?: string; weight?: number; anchor?: 'start' | 'middle'};

const word = (
  x: number,
  y: number,
  text: string,
  {size = 30, color = ink, weight = 400, anchor = 'middle'}: Look = {},
) =>
  `<text x="${x}" y="${y}" font-size="${size}" fill="${color}" font-weight="${weight}" text-anchor="${anchor}" dominant-baseline="central">${text}</text>`;

const line = (x1: number, y1: number, x2: number, y2: number, color: string, width = 6, more = '') =>
  `<line x1="${x1}" y1="${y1}" x2="${x2}" y2="${y2}" stroke="${color}" stroke-width="${width}" stroke-linecap="round" ${more}/>`;

/** `step` counts from 0 and moves on by one each `seconds`; before the first one all is shown at once, for the still. */
type Film = {title: string; steps: number; seconds: number; draw(step: number): string; says(step: number): string};

const centre = [660, 285] as const;

const branchRing = (lit: readonly number[]) =>
  around(12, 190, centre)
    .map(([x, y], at) => {
      const isLit = lit.includes(at);
      return `<circle cx="${x}" cy="${y}" r="34" fill="${isLit ? blue : '#fff'}"/>${word(x, y, BRANCHES[at], {size: 32, color: isLit ? '#fff' : ink, weight: 500})}`;
    })
    .join('');

/**
 * `of` has to lead back and forth between two different places, so that twelve branches make six
 * pairs, one for each step. The lines end on a circle of 150, while the discs of 34 around 190
 * reach in to 156, and so no line runs under a sign.
 */
const pairs = (of: (at: number) => number) => (step: number) => {
  const places = around(12, 150, centre);
  const shown = step < 0 ? [0, 1, 2, 3, 4, 5].map(at => firstOf(at, of)) : [firstOf(step, of)];
  const lines = shown.map(at => line(...places[at], ...places[of(at)], step < 0 ? faint : blue)).join('');
  return lines + branchRing(step < 0 ? [] : [shown[0], of(shown[0])]);
};
/** The earlier one of each pair, in their order. */
const firstOf = (step: number, of: (at: number) => number) =>
  BRANCHES.map((_, at) => at).filter(at => at < of(at))[step];
const pairName = (step: number, of: (at: number) => number) => {
  const at = firstOf(step, of);
  return BRANCHES[at] + BRANCHES[of(at)];
};

const names = Object.keys(elements) as (keyof typeof elements)[];
const circleOfFive = (step: number) => {
  const places = around(5, 180, centre);
  const towards = (from: number, to: number, color: string) => {
    const [[x1, y1], [x2, y2]] = [places[from], places[to]];
    const length = Math.hypot(x2 - x1, y2 - y1);
    // 58 is the disc's 46 and 12 for the head: the marker is 4 strokes of 5 wide, 20 for its 10
    // units, so its tip goes 8 past the line's end and stays 4 clear of the disc.
    const [dx, dy] = [((x2 - x1) / length) * 58, ((y2 - y1) / length) * 58];
    return line(x1 + dx, y1 + dy, x2 - dx, y2 - dy, color, 5, `marker-end="url(#${color === red ? 'red' : 'green'})"`);
  };
  // Steps 0 to 4 each add a green arrow to the next element; from step 5 on these give way to red
  // ones to the next but one. Step 6 shows two red arrows, from 木 and 火; the still has the five
  // green ones.
  const arrows = names.flatMap((_, at) => [
    ...(step < 0 || (step < 5 && at <= step) ? [towards(at, (at + 1) % 5, '#2e8b57')] : []),
    ...(step >= 5 && at <= step - 5 ? [towards(at, (at + 2) % 5, red)] : []),
  ]);
  const discs = names.map((name, at) => {
    const [x, y] = places[at];
    return `<circle cx="${x}" cy="${y}" r="46" fill="${elements[name]}"/>${word(x, y, name, {size: 42, color: '#fff', weight: 600})}`;
  });
  const marker = (id: string, color: string) =>
    `<marker id="${id}" viewBox="0 0 10 10" refX="6" refY="5" markerWidth="4" markerHeight="4" orient="auto"><path d="M0 0L10 5L0 10z" fill="${color}"/></marker>`;
  return `<defs>${marker('red', red)}${marker('green', '#2e8b57')}</defs>${arrows.join('')}${discs.join('')}`;
};

/** From the first line up. */
const thrown = [true, false, false, false, true, false];
const lineNames = ['初爻', '二爻', '三爻', '四爻', '五爻', '上爻'];
const hexagram = (step: number) =>
  thrown
    .slice(0, step < 0 ? 6 : step + 1)
    .map((isWhole, at) => {
      const y = 470 - at * 68;
      const color = at === step ? blue : ink;
      // Round ends add 13 on each side, so the gap of 60 in a broken line looks 34 wide.
      const bars = isWhole
        ? line(560, y, 800, y, color, 26)
        : line(560, y, 650, y, color, 26) + line(710, y, 800, y, color, 26);
      return bars + word(880, y, lineNames[at], {size: 26, color: at === step ? blue : soft});
    })
    .join('');

/**
 * The first double hour lies across midnight: 0 gives 23–1, 1 gives 1–3 and 11 gives 21–23.
 */
const hours = (at: number) => `${(at * 2 + 23) % 24}–${(at * 2 + 1) % 24} 点`;

const films: Record<string, Film> = {
  lines: {
    title: '六爻从下往上画',
    steps: 6,
    seconds: 1.6,
    draw: hexagram,
    says: step =>
      step < 0 ? '摇六次，得六爻' : `第${'一二三四五六'[step]}次：${thrown[step] ? '阳，一长画' : '阴，两短画'}`,
  },
  elements: {
    title: '五行的生与克',
    steps: 10,
    seconds: 1.2,
    draw: circleOfFive,
    says(step) {
      if (step < 0) return '相邻相生，隔一个相克';
      // Step 8 is the fourth red arrow: names[3], 金, overcomes names[5 % 5], 木.
      return step < 5 ? `${names[step]}生${names[(step + 1) % 5]}` : `${names[step - 5]}克${names[(step - 3) % 5]}`;
    },
  },
  clashes: {
    title: '地支六冲',
    steps: 6,
    seconds: 1.5,
    draw: pairs(clashOf),
    says: step => (step < 0 ? '正对面的两个相冲' : `${pairName(step, clashOf)}相冲`),
  },
  matches: {
    title: '地支六合',
    steps: 6,
    seconds: 1.5,
    draw: pairs(harmonyOf),
    says: step => (step < 0 ? '两两相合' : `${pairName(step, harmonyOf)}相合`),
  },
  hours: {
    title: '十二时辰',
    steps: 12,
    seconds: 1,
    draw: step => branchRing(step < 0 ? [] : [step]),
    says: step => (step < 0 ? '一个时辰，两个钟头' : `${BRANCHES[step]}时：${hours(step)}`),
  },
};

/**
 * `draw` and `says` are taken off the film here, so neither may use `this`.
 */
const page = ({title, draw, says}: Film, step: number) => `
  <svg xmlns="http://www.w3.org/2000/svg" width="${WIDTH}" height="${HEIGHT}" font-family="Noto Sans CJK SC">
    <rect width="100%" height="100%" fill="#f2f4f8"/>
    ${word(60, 220, title, {size: 48, weight: 700, anchor: 'start'})}
    ${word(60, 300, says(step), {size: 30, color: step < 0 ? soft : blue, weight: 500, anchor: 'start'})}
    ${draw(step)}
  </svg>`;

const STILL = 2;

async function* picturesOf(film: Film) {
  for (let step = -1; step <= film.steps; step++) {
    // It ends as it began, so that it can be seen again and again.
    const isStill = step < 0 || step === film.steps;
    // Drawn once for each step and then handed out again and again. The last step becomes -1 as
    // well, since `steps` itself lies past what `draw` and `says` can show.
    const picture = await sharp(Buffer.from(page(film, isStill ? -1 : step)))
      .png()
      .toBuffer();
    // A part of a frame counts as a whole one: 1.6 seconds are 19.2 frames, which makes 20. The
    // film of the six lines so has 24 + 6 × 20 + 24 = 168 frames, or 14 seconds.
    for (let frame = 0; frame < (isStill ? STILL : film.seconds) * RATE; frame++) yield picture;
  }
}

// ffmpeg doesn't make folders itself. The films are then encoded one after the other, each
// replacing an older one of its name.
mkdirSync(folder, {recursive: true});
for (const [name, film] of Object.entries(films))
  await encode(join(folder, `${name}.mp4`), `-f image2pipe -framerate ${RATE} -c:v png`, picturesOf(film));
