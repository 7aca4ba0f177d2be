/*
 * Checks how `fit` derives a measure given as 0 from the picture's own proportions, including the
 * cap of 9000 on a height worked out from the width.
 */
import {expect, test} from 'vitest';
import {fit} from './FittedImage.tsx';

test.each([
  ['a flat picture', [300, 0], [1000, 10], [300, 3]],
  ['an endless one', [300, 0], [100, 100_000], [300, 9000]],
  ['one that is smaller than its place', [300, 0], [150, 300], [300, 300]],
  ['a given height', [0, 100], [400, 200], [200, 100]],
  ['nothing given', [0, 0], [40, 20], [40, 20]],
  ['both given', [10, 10], [40, 20], [10, 10]],
  ['a picture without a size', [300, 0], [0, 20], [300, 0]],
])('%s is drawn at the right size', (_, [width, height], [w, h], expected) => {
  // `Object.values` relies on `fit` returning width before height.
  expect(Object.values(fit({width, height}, {width: w, height: h}))).toEqual(expected);
});
