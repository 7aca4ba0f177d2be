import {crc32, deflateSync} from 'node:zlib';

export type Colour = readonly [red: number, green: number, blue: number, alpha?: number];

/** A picture that is drawn dot by dot and leaves as a PNG: enough for puzzles and avatars, and no native package to build. */
export class Picture {
  readonly width: number;
  readonly height: number;
  private readonly dots: Uint8ClampedArray;

  constructor(width: number, height: number) {
    this.width = width;
    this.height = height;
    this.dots = new Uint8ClampedArray(width * height * 4);
  }

  at(x: number, y: number): Colour {
    const i = (y * this.width + x) * 4;
    return [this.dots[i], this.dots[i + 1], this.dots[i + 2], this.dots[i + 3] / 255];
  }

  /** Lays a colour over the dot; `cover` is the part of the dot that it fills. */
  blend(x: number, y: number, [red, green, blue, alpha = 1]: Colour, cover = 1) {
    if (x < 0 || y < 0 || x >= this.width || y >= this.height) return;
    const i = (y * this.width + x) * 4;
    const over = alpha * Math.min(1, Math.max(0, cover));
    const under = (this.dots[i + 3] / 255) * (1 - over);
    const whole = over + under;
    if (!whole) return;
    for (const [channel, value] of [red, green, blue].entries())
      this.dots[i + channel] = (value * over + this.dots[i + channel] * under) / whole;
    this.dots[i + 3] = whole * 255;
  }

  /** Fills the area where `distance` is negative. It tells how far a point is outside, in dots; edges come out smooth. */
  fill(colour: Colour | ((x: number, y: number) => Colour), distance: (x: number, y: number) => number) {
    for (let y = 0; y < this.height; y++)
      for (let x = 0; x < this.width; x++) {
        const cover = 0.5 - distance(x + 0.5, y + 0.5);
        if (cover > 0) this.blend(x, y, typeof colour === 'function' ? colour(x, y) : colour, cover);
      }
  }

  png() {
    const row = this.width * 4;
    const raw = Buffer.alloc((row + 1) * this.height);
    for (let y = 0; y < this.height; y++) {
      const start = y * (row + 1);
      // Each row as its difference to the one above: smooth pictures shrink to a third.
      raw[start] = 2;
      for (let i = 0; i < row; i++)
        raw[start + 1 + i] = this.dots[y * row + i] - (y ? this.dots[(y - 1) * row + i] : 0);
    }
    const header = Buffer.alloc(13);
    header.writeUInt32BE(this.width, 0);
    header.writeUInt32BE(this.height, 4);
    header.set([8, 6, 0, 0, 0], 8);
    const signature = Buffer.from([0x89, 0x50, 0x4e, 0x47, 0x0d, 0x0a, 0x1a, 0x0a]);
    return Buffer.concat([signature, chunk('IHDR', header), chunk('IDAT', deflateSync(raw)), chunk('IEND')]);
  }
}

function chunk(name: string, content = Buffer.alloc(0)) {
  const body = Buffer.concat([Buffer.from(name, 'latin1'), content]);
  const whole = Buffer.alloc(body.length + 8);
  whole.writeUInt32BE(content.length, 0);
  body.copy(whole, 4);
  whole.writeUInt32BE(crc32(body), body.length + 4);
  return whole;
}

/** Distance to a rectangle with rounded corners around a middle point. */
export function toBox(x: number, y: number, [midX, midY]: number[], [halfWidth, halfHeight]: number[], radius: number) {
  const outX = Math.abs(x - midX) - halfWidth + radius;
  const outY = Math.abs(y - midY) - halfHeight + radius;
  return Math.hypot(Math.max(outX, 0), Math.max(outY, 0)) + Math.min(Math.max(outX, outY), 0) - radius;
}

export const mix = (from: Colour, to: Colour, part: number): Colour => [
  from[0] + (to[0] - from[0]) * part,
  from[1] + (to[1] - from[1]) * part,
  from[2] + (to[2] - from[2]) * part,
];
