/*
 * Tests how `Page` works with the navigation around it: counting visits, lending its navigation,
 * and going back. Each test draws a page inside a fake navigation whose type, stack or tab, is
 * what the page sees.
 */
import {change, draw, press, shown} from './testing/index.tsx';
import {NavigationContext} from '@react-navigation/native';
import {expect, test, vi} from 'vitest';
import {router} from '../shell/router.ts';
import {Statistics} from '../shell/statistics.ts';
import {SuperNavigator} from './BaseComponent.ts';
import {Page} from './Page.tsx';

/**
 * Ignores the event's name and keeps every listener, so `pressTab` calls all that the page has
 * added. Unsubscribing does nothing.
 */
const navigator = (type: string) => {
  const listeners: (() => void)[] = [];
  const navigation = {
    getState: () => ({type}),
    addListener: (_: string, listener: () => void) => (listeners.push(listener), () => {}),
  };
  return {navigation: navigation as never, pressTab: () => listeners.forEach(listener => listener())};
};

test('a page tells its visits under its name, and again when its tab is pressed', async () => {
  const {navigation, pressTab} = navigator('tab');
  const start = vi.spyOn(Statistics, 'pageStart');
  const redraw = await draw(
    <NavigationContext value={navigation}>
      <Page title="设置" name="设置页" />
    </NavigationContext>,
  );
  // The page stays mounted here, so the second start can come only from the listener.
  await change(pressTab);
  expect(start.mock.calls).toEqual([['设置页'], ['设置页']]);
  await redraw(null);
  expect(Statistics.getCurrentPage()).toBeUndefined();
});

test('the first page lends its navigation to those who stand on none; a later one does not', async () => {
  // An imported `let` is live, so this reads the value at this moment. It is set only because the
  // test before has drawn a page; this test can't run alone.
  const first = SuperNavigator;
  await draw(
    <NavigationContext value={navigator('stack').navigation}>
      <Page />
    </NavigationContext>,
  );
  expect([first !== undefined, SuperNavigator === first]).toEqual([true, true]);
});

test('a page closes unless it says otherwise, and a tab has no way back', async () => {
  // Replaced so that nothing really navigates and the calls can be counted.
  const back = vi.spyOn(router, 'goBack').mockReturnValue();
  // The page's handler reads this at each press, so changing it needs no redraw.
  let stay = true;
  const page = (type: string) => (
    <NavigationContext key={type} value={navigator(type).navigation}>
      <Page title="题" onBack={() => stay} />
    </NavigationContext>
  );
  const redraw = await draw(page('stack'));
  await press('返回');
  expect(back).not.toHaveBeenCalled();
  stay = false;
  await press('返回');
  expect(back).toHaveBeenCalledTimes(1);
  // The other type is also another `key`, so the page mounts afresh instead of keeping what it
  // learned from the stack.
  await redraw(page('tab'));
  expect([shown(), document.querySelector('[aria-label="返回"]')]).toEqual(['题', null]);
});
