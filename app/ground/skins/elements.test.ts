import {expect, test} from 'vitest';
import {contrast} from './accent.ts';
import {elementColours} from './elements.ts';

test.each(Object.entries(elementColours))('%s can be read on a card', (_, colour) =>
  expect(contrast(colour, '#FFFFFF')).toBeGreaterThanOrEqual(4.5),
);
