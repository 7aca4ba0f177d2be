import {type BaziGuaxiang, castBazi} from '../../../almanac/bazi/index.ts';
import {castLiuyao} from '../../../almanac/liuyao/castLiuyao.ts';
import type {LyGuaxiang} from '../../../almanac/liuyao/index.ts';
import {birthOf, engineBirth} from './birth.ts';
import type {CastChart} from './CastChart.ts';
import {FOUR_PILLARS, LIUYAO, QIMEN, ZIWEI} from './chartTypes.ts';
import {qimenOf} from './qimen.ts';
import {castZiwei, type ZiweiGuaxiang} from './ziwei.ts';

export type BaziFigure = BaziGuaxiang & {hePan?: BaziGuaxiang};

export const liuyaoOf = ({qigua, input, theTime, type1, type2, desc, isLateZi}: CastChart): LyGuaxiang =>
  castLiuyao({qigua, qiguaData: input, inputTime: theTime, type1, type2, desc, isLateZi: isLateZi === 1}).guaxiang;

/** What the four pillars of somebody are cast from. */
export type Birth = Pick<CastChart, 'sex' | 'theTime' | 'input'>;

export function baziOf(chart: Birth): BaziFigure {
  const {hePan, ...birth} = birthOf(chart);
  return {
    ...castBazi(engineBirth(chart.sex, chart.theTime, birth)),
    ...(hePan && {hePan: castBazi(engineBirth(hePan.sex, hePan.theTime, hePan))}),
  };
}

const ziweiOf = (chart: CastChart): ZiweiGuaxiang => castZiwei(engineBirth(chart.sex, chart.theTime, birthOf(chart)));

const engines: Record<number, (chart: CastChart) => object> = {
  [LIUYAO]: liuyaoOf,
  [FOUR_PILLARS]: baziOf,
  [ZIWEI]: ziweiOf,
  [QIMEN]: qimenOf,
};

/**
 * What a chart of any type draws from its cast; look at the chart's type before you read it. All types share one table and one
 * page: another type takes an engine here, an action that reads its form, and a view of its figure.
 */
export const figureOf = (chart: CastChart) => engines[chart.paiPanTypeId]?.(chart) ?? {};
