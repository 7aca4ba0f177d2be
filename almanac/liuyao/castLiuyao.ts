import {lunarDayText, lunarOf, minuteText, pillarsOf} from '../calendar/index.ts';
import {type CastingTime, momentOf} from './castingTime.ts';
import {guaxiangOf, type LyGuaxiang} from './guaxiang.ts';
import {readMethod} from './methods.ts';

export type LyCasting = CastingTime & {
  /** Method code */
  qigua: number;
  /** Method data as a casting form sends it, or the `input` of an earlier chart. Casting by time needs none. */
  qiguaData?: string;
  /** Question category */
  type1?: number;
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
export function castLiuyao({qigua, qiguaData = '', type1 = 0, ...time}: LyCasting): LyPaipan {
  const moment = momentOf(time);
  const {input, ...cast} = readMethod(qigua, qiguaData, moment);
  return {
    qigua,
    input,
    theTime: minuteText(moment),
    guaxiang: guaxiangOf(cast, pillarsOf(moment), lunarDayText(lunarOf(moment)), type1),
  };
}
