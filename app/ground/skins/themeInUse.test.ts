/*
 * Runs the theme from choice to restart: a switch recolours at once, and a second `begin` stands
 * for the next start. Names are put into storage directly, and one that isn't known leaves the
 * theme in use as it was.
 */
import {expect, test} from 'vitest';
import {put} from '../shell/storage.ts';
import {colours} from './look.ts';
import {getThemeColor} from './registry.ts';
import {themeInUse} from './themeInUse.ts';

test('the chosen theme colours everything, and comes back at the next start', async () => {
  await themeInUse.begin();
  const blue = colours.accentStrong;
  themeInUse.switch('green');
  expect([getThemeColor(), colours.accentStrong === blue]).toEqual(['#28B7A3', false]);
  put('app-theme', '-1', 'orange', null, true);
  await themeInUse.begin();
  expect([themeInUse.name, colours.accent]).toEqual(['orange', '#FFD100']);
  // One of a later version.
  put('app-theme', '-1', 'plaid', null, true);
  await themeInUse.begin();
  expect(themeInUse.name).toBe('orange');
});
