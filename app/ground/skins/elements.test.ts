/*
 * Holds each element colour to a contrast of at least 4.5 on the page ground, and red and gold to
 * the same on their soft tints.
 */
import {expect, test} from 'vitest';
import {contrast} from './accent.ts';
import {elementColours} from './elements.ts';
import {colours} from './look.ts';

test.each([
  ...Object.entries(elementColours).map(([name, colour]) => [name, colour, colours.ground]),
  ['a warning', colours.red, colours.redSoft],
  ['a reward', colours.gold, colours.goldSoft],
])('%s can be read on its ground', (_, colour, ground) => expect(contrast(colour, ground)).toBeGreaterThanOrEqual(4.5));
