/*
 * Checks that a renumbered history doesn't pass for going back.
 */
import {expect, test, vi} from 'vitest';

test('a link opens its page in a browser tab that has just forgotten its oldest one', async () => {
  const entry = {index: 50};
  vi.stubGlobal('navigation', {currentEntry: entry, entries: () => []});
  const {beginBelow, IntentHandleModule} = await import('./links');
  // The module remembers this same object, so `moved()` stays 49 - 49 = 0.
  entry.index = 49;
  await beginBelow();
  expect(await IntentHandleModule.getInitialURL()).toBe(location.href);
});
