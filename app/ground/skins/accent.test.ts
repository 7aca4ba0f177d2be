/*
 * Guards the legibility of the palette: theme accents, a few extra colours and the fixed word
 * colours are measured with `contrast` against the surfaces they stand on.
 */
import {expect, test} from 'vitest';
import {accentsOf, contrast} from './accent.ts';
import {colours} from './look.ts';
import {currentThemes} from './names.ts';

const themes = Object.values(currentThemes).map(({themeColor}) => themeColor);

test.each([...themes, '#FF8A00', '#35B36B', '#101010'])('words in the kin of %s can be read', accent => {
  const {accentStrong, accentSoft} = accentsOf(accent);
  for (const ground of [colours.card, colours.ground, accentSoft])
    expect(contrast(accentStrong, ground)).toBeGreaterThanOrEqual(4.5);
});

// On the ground these words may fall to 4.3, slightly below the 4.5 asked of them on cards.
test.each(['ink', 'soft', 'faint', 'red', 'gold'] as const)('%s words can be read on cards and on the ground', role => {
  expect(contrast(colours[role], colours.card)).toBeGreaterThanOrEqual(4.5);
  expect(contrast(colours[role], colours.ground)).toBeGreaterThanOrEqual(4.3);
});
