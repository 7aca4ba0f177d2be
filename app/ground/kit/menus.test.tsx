/*
 * Checks where a menu opens beside its button, by plain numbers, and then draws a menu to see when
 * its actions run.
 */
import {backKey, draw, pass, press, shown} from '../../testing/screen.tsx';
import {beforeEach, expect, test} from 'vitest';
import {Menu} from './Menu.tsx';
import {placeMenu} from './menus/placeMenu.ts';
import {layOut} from './testing/layOut.ts';

const SCREEN = 667;

beforeEach(() => layOut({width: 300, height: 300}));

const anchor = (pageX: number, pageY: number) => ({pageX, pageY, buttonWidth: 30, buttonHeight: 30});

// The gap to the button is 4: 100 + 30 + 4 = 134 below it, and 667 - 567 + 4 = 104 from the bottom
// above it.
test.each([
  ['below, from the left edge of a button at the left', anchor(50, 100), {top: 134, left: 50}],
  ['below, up to the right edge of a button at the right', anchor(300, 100), {top: 134, left: 162}],
  ['above a button near the bottom', anchor(300, 567), {bottom: 104, left: 162}],
])('a menu opens %s', (_, button, place) => expect(placeMenu(button, SCREEN, 156)).toMatchObject(place));

test('what is pressed in a menu happens once it is gone', async () => {
  const told: string[] = [];
  await draw(<Menu rows={[{text: '分享'}, {text: '自己的', onPress: () => told.push(`own ${shown()}`)}]} />);
  await press('更多');
  await pass(1000);
  expect(shown()).toBe('分享自己的');
  await press('自己的');
  await pass(1000);
  // The action noted the text on the screen as it ran; nothing after "own" means that the menu had
  // already gone.
  expect(told).toEqual(['own ']);
  await press('更多');
  await pass(1000);
  await backKey();
  await pass(1000);
  // Leaving by the back key closes the menu without running an action, so the count is still one.
  expect([shown(), told.length]).toEqual(['', 1]);
});
