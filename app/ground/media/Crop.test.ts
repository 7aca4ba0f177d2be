/*
 * Follows one picture through moving and enlarging, and compares the cut-out part in the picture's
 * own pixels.
 */
import {expect, test} from 'vitest';
import {Crop} from './Crop.ts';

const frame = {width: 300, height: 300};

test('whatever a finger does, the frame stays full, and what lies in it is what is cut out', () => {
  // Drawn at half size, 600 by 300, it has 150 points to spare at either side.
  const crop = new Crop({width: 1200, height: 600}, frame);
  expect(crop.part).toEqual({left: 300, top: 0, width: 600, height: 600});
  crop.moveTo(9999, 50);
  expect(crop.part).toEqual({left: 0, top: 0, width: 600, height: 600});
  crop.enlargeTo(2);
  // The middle of what was seen is still in the middle.
  expect(crop.part).toEqual({left: 150, top: 150, width: 300, height: 300});
  crop.enlargeTo(0.1);
  expect(crop.part).toEqual({left: 0, top: 0, width: 600, height: 600});
});
