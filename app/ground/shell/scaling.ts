import {type ImageStyle, StyleSheet, type TextStyle, type ViewStyle} from 'react-native';
import {metrics} from './screen.ts';

export {adapterSize, scaleSize, setSpText as spText} from './pointScale.ts';

const DESIGN = {width: 750, height: 1334};
let design = DESIGN;

/** The canvas that styles made from now on are drawn for. */
export const setDesign = (width: number, height: number) => void (design = {width, height});
export const reSetDesign = () => void (design = DESIGN);

/** Always above the value, by up to one point: the sheets are drawn with that. */
const round = (value: number) => Math.floor(value + 1);
const pixels = (points: number) => Math.round(points * metrics.ratio);

export const scaleSizeW = (x: number) => round((x * pixels(metrics.width)) / design.width / metrics.ratio);
export const scaleSizeH = (x: number) => round((x * pixels(metrics.height)) / design.height / metrics.ratio);

/** The system's font scale is taken out: texts have the size that the design gives them. */
export const setSpText = (x: number) =>
  round((x * Math.min(metrics.width / design.width, metrics.phoneHeight / design.height)) / metrics.fontScale);

const across = `width margin marginLeft marginRight marginHorizontal padding paddingLeft paddingRight paddingHorizontal
  left right minWidth`;
const down = `height marginTop marginBottom marginVertical paddingTop paddingBottom paddingVertical
  top bottom minHeight lineHeight`;
const scales = new Map([
  ['fontSize', setSpText],
  ...across.split(/\s+/).map(field => [field, scaleSizeW] as const),
  ...down.split(/\s+/).map(field => [field, scaleSizeH] as const),
]);

type Group = ViewStyle | TextStyle | ImageStyle;

/** A style sheet from sizes in pixels of the design. Scales the given definitions themselves, so each is given once. */
export function createStyle<T extends Record<string, Group>>(definitions: T): T {
  for (const name of Object.keys(definitions) as (keyof T)[]) {
    // A group that is part of a sheet already can't be changed any more.
    if (Object.isFrozen(definitions[name])) definitions[name] = {...definitions[name]};
    const group = definitions[name] as Record<string, unknown>;
    for (const [field, value] of Object.entries(group)) {
      const scale = scales.get(field);
      if (scale && typeof value === 'number' && !Number.isNaN(value)) group[field] = scale(value);
    }
  }
  return StyleSheet.create(definitions);
}
