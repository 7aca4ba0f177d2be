import {Dimensions, type ImageStyle, PixelRatio, StyleSheet, type TextStyle, type ViewStyle} from 'react-native';
import {FontSizeStore} from './FontSizeStore.ts';

type Metrics = {width: number; height: number; fontScale: number; ratio: number};

/** In a browser on a desk the app stands in a column as wide as a phone. */
export const COLUMN = 480;

/** Read once: style sheets keep their numbers, so a later change of the window must not reach half of them. */
const metrics = read();

function read(): Metrics {
  const {width, height, fontScale} = Dimensions.get('window');
  return {width: Math.min(width, COLUMN), height, fontScale: fontScale || 1, ratio: PixelRatio.get()};
}

const DESIGN = {width: 750, height: 1334};
let design = DESIGN;

/** The canvas that styles made from now on are drawn for. */
export const setDesign = (width: number, height: number) => void (design = {width, height});
export const reSetDesign = () => void (design = DESIGN);

/** Always above the value, by up to one point: sheets are drawn with that. */
const round = (value: number) => Math.floor(value + 1);
const pixels = (points: number) => Math.round(points * metrics.ratio);

export const scaleSizeW = (x: number) => round((x * pixels(metrics.width)) / design.width / metrics.ratio);
export const scaleSizeH = (x: number) => round((x * pixels(metrics.height)) / design.height / metrics.ratio);
export const setSpText = (x: number) =>
  round((x * Math.min(metrics.width / design.width, metrics.height / design.height)) / metrics.fontScale);

const scaled: Record<string, (x: number) => number> = {fontSize: setSpText};
for (const field of [
  'width',
  'margin',
  'marginLeft',
  'marginRight',
  'marginHorizontal',
  'padding',
  'paddingLeft',
  'paddingRight',
  'paddingHorizontal',
  'left',
  'right',
  'minWidth',
])
  scaled[field] = scaleSizeW;
for (const field of [
  'height',
  'marginTop',
  'marginBottom',
  'marginVertical',
  'paddingTop',
  'paddingBottom',
  'paddingVertical',
  'top',
  'bottom',
  'minHeight',
  'lineHeight',
])
  scaled[field] = scaleSizeH;

type Group = ViewStyle | TextStyle | ImageStyle;

/** A style sheet from sizes in pixels of the design. Scales the given definitions themselves, so each is given once. */
export function createStyle<const T extends Record<string, Group>>(definitions: T): T {
  for (const group of Object.values(definitions) as Record<string, unknown>[]) {
    for (const [field, value] of Object.entries(group)) {
      const scale = scaled[field];
      if (scale && typeof value === 'number' && !Number.isNaN(value)) group[field] = scale(value);
    }
  }
  return StyleSheet.create(definitions);
}

/** The second scheme: points of a 375 × 667 screen. */
const factor = Math.min(metrics.height / 667, metrics.width / 375);

export const spText = (points: number) => points * factor;
export const scaleSize = (value: number) => Math.floor(value * factor + 1) / 2;
export const adapterSize = (points: number) => spText(points) + 1 + FontSizeStore.fontS;
