import {metrics} from './screen.ts';

export {adapterSize, scaleSize, setSpText as spText} from './pointScale.ts';

const DESIGN = {width: 750, height: 1334};

/** Always above the value, by up to one point: the sheets are drawn with that. */
const round = (value: number) => Math.floor(value + 1);

/** The system's font scale is taken out: texts have the size that the design gives them. */
export const setSpText = (x: number) =>
  round((x * Math.min(metrics.width / DESIGN.width, metrics.phoneHeight / DESIGN.height)) / metrics.fontScale);
