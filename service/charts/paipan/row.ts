import {figureOf, type LyFigure} from '../../../almanac/liuyao/castLiuyao.ts';
import {typeNames} from '../../../almanac/liuyao/typeData.ts';
import {isOpenToAll, toldStateOf} from './chart.ts';
import type {Chart} from './CastChart.ts';
import {LIUYAO} from './chartTypes.ts';

/** A chart in a list, for every viewer: the person and the notes are not in it. */
export type ChartRow = {
  id: number;
  /** The same: lists of answers and favourites have ids of their own. */
  paipanId: number;
  paiPanTypeId: number;
  type: number;
  qigua: number;
  desc: string;
  type1: number;
  type2: number;
  type1Name: string;
  type2Name: string;
  /** Missing for charts that have no hexagram. */
  figure?: LyFigure;
  /** Only for a reading of pictures, in lists whose reader may see it. */
  picture?: string;
  /** Whose birth it is drawn up for, in lists of its owner's. */
  born?: {names: readonly string[]; date: string};
  saveTime: number;
  /** One of `PaipanType` */
  paipanType: number;
  /** Everybody may read it. */
  isOpen: boolean;
  releaseMode: number;
  priceLevel: number;
  /** 1 reward open, 2 reward ended */
  offerState: number;
  /** Whole coins */
  offerAmount: number;
  offerStopTime: number;
};

export function chartRow(chart: Chart): ChartRow {
  const {id, paiPanTypeId, qigua, input, theTime, desc, type1, type2} = chart;
  const {paipantype: paipanType, offerState} = toldStateOf(chart);
  const {saveTime, releaseMode, priceLevel, offerAmount, offerStopTime} = chart;
  return {
    id,
    paipanId: id,
    paiPanTypeId,
    type: paiPanTypeId,
    qigua,
    desc,
    type1,
    type2,
    ...typeNames(type1, type2),
    figure: paiPanTypeId === LIUYAO ? figureOf({qigua, qiguaData: input, inputTime: theTime}) : undefined,
    saveTime,
    paipanType,
    isOpen: isOpenToAll(chart),
    releaseMode,
    priceLevel,
    offerState,
    offerAmount,
    offerStopTime: offerStopTime ?? 0,
  };
}
