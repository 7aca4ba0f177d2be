import {hexagramPictures} from '../hexagramPictures.ts';
import {type Colour, mix, Picture, toBox} from '../png.ts';

const SIZE = 192;
const WHITE: Colour = [255, 255, 255, 0.94];
const grounds: [Colour, Colour][] = [
  [
    [126, 87, 74],
    [196, 146, 112],
  ],
  [
    [52, 90, 92],
    [118, 161, 148],
  ],
  [
    [88, 76, 122],
    [160, 142, 186],
  ],
  [
    [158, 74, 62],
    [222, 146, 114],
  ],
  [
    [58, 78, 118],
    [128, 156, 192],
  ],
  [
    [122, 98, 48],
    [204, 176, 104],
  ],
  [
    [70, 96, 64],
    [146, 172, 122],
  ],
  [
    [134, 72, 98],
    [206, 146, 162],
  ],
];

/** The picture of somebody who has chosen none. Phones show no SVG files, so it is a PNG. */
export const avatarOf = hexagramPictures(import.meta.filename, drawAvatar);

export function drawAvatar(hexagram: number) {
  const picture = new Picture(SIZE, SIZE);
  const [light, dark] = [...grounds[hexagram % grounds.length]].reverse();
  picture.fill(
    (x, y) => mix(light, dark, (x + y) / (2 * SIZE)),
    () => -1,
  );
  // Neighbouring ids should not look alike; 37 has no common factor with 64.
  const lines = (hexagram * 37) % 64;
  for (let line = 0; line < 6; line++) {
    const y = 141 - line * 18;
    const parts =
      (lines >> line) & 1
        ? [[96, 42]]
        : [
            [73, 19],
            [119, 19],
          ];
    for (const [middle, half] of parts) picture.fill(WHITE, (px, py) => toBox(px, py, [middle, y], [half, 5], 2.5));
  }
  return picture.png();
}
