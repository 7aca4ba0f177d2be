import {FontSizeStore} from './FontSizeStore.ts';
import {metrics} from './screen.ts';

/** Sizes are written in points of a 375 × 667 screen. */
const factor = Math.min(metrics.phoneHeight / 667, metrics.width / 375);

export const setSpText = (points: number) => points * factor;

/** From a 750 wide design to points, in steps of a half. */
export const scaleSize = (value: number) => Math.floor(value * factor + 1) / 2;

/** For sizes that grow with the user's font step. */
export const adapterSize = (points: number) => setSpText(points) + 1 + FontSizeStore.fontS;
