import {randomInt} from 'node:crypto';
import {aside} from '../aside.ts';
import {type Colour, mix, Picture, toBox} from '../png.ts';

export const WIDTH = 269;
export const HEIGHT = 163;
export const PIECE = 50;

const skies: [Colour, Colour, Colour][] = [
  [
    [250, 214, 176],
    [238, 154, 132],
    [96, 66, 98],
  ],
  [
    [214, 232, 236],
    [138, 186, 196],
    [42, 82, 98],
  ],
  [
    [244, 232, 206],
    [204, 190, 142],
    [76, 96, 74],
  ],
  [
    [224, 216, 238],
    [160, 148, 198],
    [62, 58, 104],
  ],
];

/** The landscape with its gap, and the piece that fills it, as PNG files in base64. */
export const paintPuzzle = aside(import.meta.filename, drawPuzzle);

export function drawPuzzle(gapX: number, gapY: number) {
  const landscape = new Picture(WIDTH, HEIGHT);
  drawMountains(landscape);

  const piece = new Picture(PIECE, PIECE);
  piece.fill((x, y) => landscape.at(gapX + x, gapY + y), outline);
  const rim = (x: number, y: number) => Math.abs(outline(x, y) + 1) - 0.9;
  piece.fill([255, 255, 255, 0.9], rim);

  landscape.fill([20, 24, 36, 0.5], (x, y) => outline(x - gapX, y - gapY));
  landscape.fill([255, 255, 255, 0.55], (x, y) => rim(x - gapX, y - gapY));
  return {srcImage: landscape.png().toString('base64'), markImage: piece.png().toString('base64')};
}

/** Distance to a square with a knob on top and right and a notch on the left. */
function outline(x: number, y: number) {
  const knob = (midX: number, midY: number) => Math.hypot(x - midX, y - midY) - 7;
  const body = toBox(x, y, [20.5, 29.5], [19.5, 19.5], 4);
  return Math.max(Math.min(body, knob(20.5, 8), knob(42, 29.5)), -knob(2, 29.5));
}

/** A sun over ranges of mountains that grow darker towards the viewer, new in every puzzle. */
function drawMountains(picture: Picture) {
  const [high, low, near] = skies[randomInt(skies.length)];
  picture.fill(
    (_, y) => mix(high, low, y / HEIGHT),
    () => -1,
  );
  const [sunX, sunY, radius] = [randomInt(40, WIDTH - 40), randomInt(26, 58), randomInt(13, 21)];
  picture.fill([255, 250, 236, 0.25], (x, y) => Math.hypot(x - sunX, y - sunY) - radius - 7);
  picture.fill([255, 250, 236, 0.9], (x, y) => Math.hypot(x - sunX, y - sunY) - radius);

  const RANGES = 5;
  for (let range = 1; range <= RANGES; range++) {
    const waves = [38, 17, 7, 3].map(length => ({
      length: length + randomInt(8),
      from: randomInt(1000),
      height: length / 3,
    }));
    const foot = 52 + range * 19;
    const ridges = Array.from({length: WIDTH}, (_, x) =>
      waves.reduce((y, {length, from, height}) => y - height * Math.abs(Math.sin((x + from) / length)), foot),
    );
    const ridge = (x: number) => ridges[Math.floor(x)];
    const colour = mix(low, near, range / RANGES);
    // Mist lies in the valleys, so that neighbouring ranges stand apart.
    picture.fill(
      (x, y) => mix(colour, high, Math.min(0.42, Math.max(0, (y - ridge(x)) / 90))),
      (x, y) => ridge(x) - y,
    );
  }
}
