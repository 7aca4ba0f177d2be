import {lunarDayText, lunarOf, minuteText, pillarsOf} from '../calendar/index.ts';
import type {Asked} from './asked/subjectOf.ts';
import {type CastingTime, momentOf} from './castingTime.ts';
import {guaxiangOf, type LyGuaxiang} from './guaxiang.ts';
import {HEXAGRAMS} from './hexagrams.ts';
import {readMethod} from './methods.ts';

export type LyCasting = CastingTime &
  Partial<Asked> & {
    /** Method code */
    qigua: number;
    /** Method data as a casting form sends it, or the `input` of an earlier chart. Casting by time needs none. */
    qiguaData?: string;
    /** The hour from 23:00 on still belongs to the ending day. */
    isLateZi?: boolean;
  };

type LyPaipan = {
  qigua: number;
  input: string;
  /** Civil time, "YYYY-MM-DD HH:mm" */
  theTime: string;
  guaxiang: LyGuaxiang;
};

/**
 * The same casting always gives the same chart, and so does a chart's own `qigua`, `input` and `theTime`. Throws a
 * CastingRefusal when the input gives none.
 */
export function castLiuyao({qigua, qiguaData = '', isLateZi, type1 = 0, type2, desc, ...time}: LyCasting): LyPaipan {
  const moment = momentOf(time);
  const {input, ...cast} = readMethod(qigua, qiguaData, moment);
  return {
    qigua,
    input,
    theTime: minuteText(moment),
    guaxiang: guaxiangOf(cast, pillarsOf(moment, isLateZi), lunarDayText(lunarOf(moment)), {type1, type2, desc}),
  };
}

/** What lists show of a chart. */
export type LyFigure = {
  name: string;
  /** The changed hexagram's name; empty when no line moves. */
  changedName: string;
  /** Top line first, as tosses are written: 0 and 1 lie still, 2 (yin) and 3 (yang) move. */
  lines: number[];
};

/** The figure of a chart alone, which takes a fraction of the time. */
export function figureOf({qigua, qiguaData = '', ...time}: LyCasting): LyFigure {
  const {main, moving} = readMethod(qigua, qiguaData, momentOf(time));
  return {
    name: HEXAGRAMS[main].name,
    changedName: moving ? HEXAGRAMS[main ^ moving].name : '',
    lines: [5, 4, 3, 2, 1, 0].map(place => ((main >> place) & 1) + ((moving >> place) & 1) * 2),
  };
}
