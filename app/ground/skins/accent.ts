type Rgb = [red: number, green: number, blue: number];

const WHITE: Rgb = [255, 255, 255];
const INK: Rgb = [31, 35, 41];
/** Below this, words are hard to read. */
const READABLE = 4.5;

const parse = (hex: string) => [1, 3, 5].map(start => Number.parseInt(hex.slice(start, start + 2), 16)) as Rgb;
const write = (colour: Rgb) => `#${colour.map(part => Math.round(part).toString(16).padStart(2, '0')).join('')}`;
const mix = (from: Rgb, to: Rgb, part: number) => from.map((value, index) => value + (to[index] - value) * part) as Rgb;

function luminance(colour: Rgb) {
  const [red, green, blue] = colour.map(part => {
    const share = part / 255;
    return share <= 0.04045 ? share / 12.92 : ((share + 0.055) / 1.055) ** 2.4;
  });
  return 0.2126 * red + 0.7152 * green + 0.0722 * blue;
}

/** How far two colours stand apart for the eye, from 1 to 21. */
export function contrast(one: string, other: string) {
  const [dark, light] = [luminance(parse(one)), luminance(parse(other))].sort((a, b) => a - b);
  return (light + 0.05) / (dark + 0.05);
}

/** A theme's colour with its kin: darkened for words and main buttons, lightened for grounds behind them. */
export function accentsOf(accent: string) {
  const own = parse(accent);
  let strong = own;
  for (let part = 0; contrast(write(strong), '#ffffff') < READABLE; part += 0.02) strong = mix(own, INK, part);
  return {
    accent,
    accentStrong: write(strong),
    accentSoft: write(mix(own, WHITE, 0.9)),
    accentOff: write(mix(own, WHITE, 0.7)),
    onAccent: contrast(accent, '#ffffff') < 3 ? write(INK) : '#FFFFFF',
  };
}
