/*
 * Loads the scaling module afresh for each screen, because `metrics` is computed once at import,
 * and checks the sizes that follow from it.
 */
import {beforeEach, expect, test, vi} from 'vitest';

type Screen = {width: number; height: number; scale: number; fontScale: number};

/** The sizes are read when the module is first loaded. */
async function on(screen: Partial<Screen>) {
  vi.resetModules();
  const {Dimensions} = await import('react-native');
  vi.spyOn(Dimensions, 'get').mockReturnValue({width: 375, height: 667, scale: 2, fontScale: 1, ...screen});
  return import('./scaling.ts');
}

beforeEach(() => () => void vi.restoreAllMocks());

// On the reference screen 28 × 0.5 = 14, which `round` lifts to 15. On the desk the width is cut
// to 480, so 28 × 480 / 750 = 17.92 gives 18.
test.each([
  ['the reference screen', {}, [15, 15.5]],
  ['a small screen', {width: 360, height: 640, scale: 3}, [14, 14.5]],
  ['large system letters', {fontScale: 1.3}, [11, 15.5]],
  ['a phone that lies on its side', {width: 667, height: 375}, [15, 15.5]],
  ['a window on a desk', {width: 1920, height: 1000, scale: 1}, [18, 19.5]],
])('sizes on %s', async (_, screen, expected) => {
  const {setSpText, scaleSize} = await on(screen);
  expect([setSpText(28), scaleSize(30)]).toEqual(expected);
});

test('the font step is added to what grows with it', async () => {
  const {adapterSize} = await on({});
  // Imported after `on` has reset the modules, so these are the instances loaded along with the
  // fresh scaling module.
  const {FontSizeStore} = await import('./FontSizeStore.ts');
  const {put} = await import('./storage.ts');
  put('fontScale', 'fontSize', {name: '小', size: -2, index: 0});
  await FontSizeStore.initSystemFontSize();
  expect(adapterSize(14)).toBe(13);
});
