import {hexagramPictures} from '../../ground/hexagramPictures.ts';
import {type Colour, mix, Picture, toBox} from '../../ground/png.ts';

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
export const bannerOf = hexagramPictures(import.meta.filename, drawBanner);

export function drawBanner(hexagram: number) {
  const picture = new Picture(WIDTH, HEIGHT);
  const [light, dark] = grounds[hexagram % grounds.length];
  picture.fill(
    (x, y) => mix(light, dark, (x / WIDTH + y / HEIGHT) / 2),
    () => -1,
  );
  picture.fill([255, 255, 255, 0.35], (x, y) => Math.hypot(x - 330, y - 150) - 84);
  // Neighbouring ids should not look alike; 23 has no common factor with 64.
  const lines = (hexagram * 23) % 64;
  const parts = Array.from({length: 6}, (_, line) => {
    const y = 205 - line * 22;
    return (lines >> line) & 1 ? [{x: 330, y, half: 58}] : [300, 360].map(x => ({x, y, half: 26}));
  }).flat();
  picture.fill([255, 255, 255, 0.95], (x, y) =>
    Math.min(...parts.map(part => toBox(x, y, [part.x, part.y], [part.half, 6], 3))),
  );
  return picture.png();
}
