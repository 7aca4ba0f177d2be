type Rgb = [red: number, green: number, blue: number];

/** Behind cards. */
export const GROUND = '#F2F4F7';
const WHITE: Rgb = [255, 255, 255];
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

/** From 0, black, to 1, white. */
const lightnessOf = (colour: Rgb) => (Math.min(...colour) + Math.max(...colour)) / 510;
/** How far a hue can stand out at a lightness. */
const room = (lightness: number) => 1 - Math.abs(2 * lightness - 1);

/** The same hue at another lightness, and a little calmer. Mixed with ink it would turn grey. */
function shade(colour: Rgb, lightness: number) {
  const own = lightnessOf(colour);
  const spread = (0.8 * room(lightness)) / room(own);
  return colour.map(part => 255 * (lightness + (part / 255 - own) * spread)) as Rgb;
}

/** A theme's colour with its kin: darkened for words and main buttons, lightened for grounds behind them. */
export function accentsOf(accent: string) {
  const own = parse(accent);
  const soft = write(mix(own, WHITE, 0.9));
  let strong = own;
  // Colours that can be read on both grounds can be read on white, too.
  const isReadable = () => [soft, GROUND].every(ground => contrast(write(strong), ground) >= READABLE);
  for (let lightness = lightnessOf(own); !isReadable(); lightness -= 0.01) strong = shade(own, lightness);
  return {
    accent,
    accentStrong: write(strong),
    accentSoft: soft,
    accentOff: write(mix(own, WHITE, 0.7)),
  };
}
