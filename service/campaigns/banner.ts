import {type Colour, mix, Picture, toBox} from '../accounts/png.ts';

const [WIDTH, HEIGHT] = [480, 270];
const grounds: [Colour, Colour][] = [
  [
    [255, 226, 178],
    [240, 150, 92],
  ],
  [
    [190, 222, 255],
    [74, 134, 232],
  ],
  [
    [204, 236, 214],
    [70, 152, 128],
  ],
  [
    [232, 214, 248],
    [140, 104, 196],
  ],
];

/** The picture of a campaign or contribution that has none of its own: a hexagram before a rising sun. */
export function drawBanner(id: number) {
  const picture = new Picture(WIDTH, HEIGHT);
  const [light, dark] = grounds[id % grounds.length];
  picture.fill(
    (x, y) => mix(light, dark, (x / WIDTH + y / HEIGHT) / 2),
    () => -1,
  );
  const sun: Colour = [255, 255, 255, 0.35];
  picture.fill(sun, (x, y) => Math.hypot(x - 330, y - 150) - 84);
  // Neighbouring ids should not look alike; 23 has no common factor with 64.
  const lines = (id * 23) % 64;
  for (let line = 0; line < 6; line++) {
    const parts = (lines >> line) & 1 ? [[330, 58]] : [300, 360].map(middle => [middle, 26]);
    for (const [middle, half] of parts)
      picture.fill([255, 255, 255, 0.95], (x, y) => toBox(x, y, [middle, 205 - line * 22], [half, 6], 3));
  }
  return picture.png();
}
