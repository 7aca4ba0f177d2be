/*
 * Builds the larger illustrations for contributions as plain lists of shapes, on a grid of 104 by
 * 68 that has to be handed on with them. The box helper makes the cards, text bars and hexagram
 * lines, while freer outlines are written as paths. Within a list the shapes go from the back
 * forward, so shadows come first and the marks on a card last.
 */
import {fill, line, type Shape} from './shapes.ts';

/** On a ground of 104 by 68. */
export const CONTRIBUTION_GRID = '0 0 104 68';

/**
 * Goes clockwise from the end of the top left corner. With width 50 and r 2 the top edge is 46
 * long, and the two corners make up the rest. Keep r at or below half the shorter side, or the
 * edges turn back on themselves; at exactly half, as with height 3.2 and r 1.6, the ends are half
 * circles.
 */
const box = (x: number, y: number, width: number, height: number, r = 0, colour = '', opacity?: number) =>
  fill(
    `M${x + r} ${y}h${width - 2 * r}a${r} ${r} 0 0 1 ${r} ${r}v${height - 2 * r}a${r} ${r} 0 0 1-${r} ${r}h${2 * r - width}a${r} ${r} 0 0 1-${r}-${r}v${2 * r - height}a${r} ${r} 0 0 1 ${r}-${r}z`,
    colour,
    opacity,
  );

const SHADOW = '#0D0806';
const PAPER = '#F4ECD8';

/** The lines of a hexagram from the top one down; the moving one stands out. */
const hexagram = (
  x: number,
  top: number,
  lines: string,
  [width, height, step]: number[],
  colour: string,
  moving = -1,
) =>
  [...lines].flatMap((kind, place) => {
    // With top 17 and step 5.9, place 2 lies at 28.8. The default of -1 matches no place, so no
    // line stands out.
    const [y, own] = [top + place * step, place === moving ? '#F2A33A' : colour];
    // A width of 22 gives halves of 9.24 and a gap of 3.52 between them.
    const half = width * 0.42;
    // Any character but 1 gives a broken line. Both cases return a list, which flatMap joins into
    // one run of boxes.
    return kind === '1'
      ? [box(x, y, width, height, 0, own)]
      : [box(x, y, half, height, 0, own), box(x + width - half, y, half, height, 0, own)];
  });

/** What can be contributed: a written sheet with its brush, a film of a hexagram, a course of lessons, and several films. */
export const contributionArt = {
  article: [
    box(24, 8, 50, 56, 2, SHADOW, 0.12),
    box(24, 5, 50, 56, 2, '#F3E9D2'),
    box(31, 11.5, 26, 4, 0, '#2B211A'),
    box(31, 21, 36, 2.4, 0, '#B9A98C'),
    box(31, 27.5, 36, 2.4, 0, '#B9A98C'),
    box(31, 35, 36, 19, 0, '#A9C7E4'),
    fill('M31 54v-6l8-7 8 6 8-9 12 12v4z', '#3E6B5F'),
    fill('M63.800 40a2.800 2.800 0 1 1-5.600 0a2.800 2.800 0 1 1 5.600 0z', '#F6E7C3'),
    line('M66 39L91 14', '#B98642', 4.4),
    fill('M56 49l3-9.500 6.500 6.500z', '#1B1512'),
  ],
  video: [
    box(15, 12, 74, 48, 6, SHADOW, 0.12),
    box(15, 9, 74, 48, 6, '#20365A'),
    ...hexagram(24, 17, '011010', [22, 3.2, 5.9], PAPER, 2),
    fill('M79 33a13 13 0 1 1-26 0a13 13 0 1 1 26 0z', '#FFFFFF'),
    fill('M62 26.500v13l10.500-6.500z', '#1A66DB'),
  ],
  course: [
    box(15, 10, 74, 50, 6, SHADOW, 0.12),
    box(15, 7, 74, 50, 6, '#6B2F26'),
    ...[13.5, 27, 40.5].flatMap((y, place) => [
      box(22, y, 18, 10, 2, place ? '#B98B7C' : PAPER),
      box(45, y + 3.4, [36, 28, 32][place], 3.2, 1.6, place ? '#B98B7C' : PAPER),
    ]),
    fill('M28.700 15.500v6l5.400-3z', '#6B2F26'),
  ],
  album: [
    box(16, 20, 72, 43, 6, SHADOW, 0.12),
    box(28, 6, 48, 30, 5, '#A9BACD'),
    box(22, 11, 60, 38, 5, '#6F8FB0'),
    box(16, 17, 72, 43, 6, '#1F4A42'),
    ...hexagram(25, 24, '000001', [20, 2.8, 5], '#E9F1EA'),
    ...hexagram(59, 24, '000011', [20, 2.8, 5], '#E9F1EA'),
  ],
} satisfies Record<string, readonly Shape[]>;
