import type {StyleProp} from 'react-native';

/**
 * A caller's style with what it leaves out, or holds as 0, empty or false, taken from the skin's. A list of styles is the
 * caller's last word.
 */
export function completed<Style extends object>(given: StyleProp<Style> | undefined, skin: object): StyleProp<Style> {
  if (!given) return skin as Style;
  if (Array.isArray(given) || typeof given !== 'object') return given;
  const own = Object.entries(given).filter(([, value]) => value);
  return {...given, ...skin, ...Object.fromEntries(own)} as Style;
}
