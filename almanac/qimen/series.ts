import {type Moment, type Pillars, dayNumber, termBefore, termInstant} from '../calendar/index.ts';
import {NUMBERS, NUMBERS_OF_DAYS} from './tables.ts';

/** The span of time of a chart: the hour, the day or the month. */
export const QmType = {SHI_JIA: 0, RI_JIA: 1, YUE_JIA: 2} as const;
export type QmKind = (typeof QmType)[keyof typeof QmType];

/** Which of the eighteen layouts a moment has: waxing or waning, and the palace where the stems begin. */
export type Series = {yang: boolean; ju: number; term: string};

/** As it is called: 阳遁七局. */
export const seriesName = ({yang, ju}: Pick<Series, 'yang' | 'ju'>) =>
  `${yang ? '阳' : '阴'}遁${'一二三四五六七八九'[ju - 1]}局`;

const THIRDS = ['上元', '中元', '下元'];

export function seriesOf(kind: QmKind, moment: Moment, pillars: Pillars): Series {
  if (kind === QmType.RI_JIA) return seriesOfDay(moment, pillars.day);
  return kind === QmType.YUE_JIA ? seriesOfMonth(pillars.year) : seriesOfHour(moment, pillars.day);
}

/** 拆补: a term's numbers begin at its very minute, and the day tells which third it is in. */
function seriesOfHour(moment: Moment, day: number): Series {
  const {name} = termBefore(moment);
  const third = thirdOf(day);
  const isWaxing = Object.keys(NUMBERS).indexOf(name) < 12;
  return {yang: isWaxing, ju: Number(NUMBERS[name][third]), term: name + THIRDS[third]};
}

/** Months always wane. Their number holds for five years. */
function seriesOfMonth(year: number): Series {
  return {yang: false, ju: [7, 1, 4][thirdOf(year)], term: ''};
}

function seriesOfDay(moment: Moment, day: number): Series {
  // From 23:00 on the pair is already that of the next day.
  const first = dayNumber(moment) + (moment.hour === 23 ? 1 : 0) - day;
  let nearest = {name: '', distance: Infinity};
  for (const [name, term] of Object.entries(TERM_PLACES)) {
    for (const year of [moment.year - 1, moment.year]) {
      const distance = Math.abs(Math.floor(termInstant(year, term) / 86400) - first);
      if (distance < nearest.distance) nearest = {name, distance};
    }
  }
  return {...NUMBERS_OF_DAYS[nearest.name], term: nearest.name};
}

/** Places in the civil year, as `termInstant` counts. */
const TERM_PLACES = {雨水: 3, 谷雨: 7, 夏至: 11, 处暑: 15, 霜降: 19, 冬至: 23};

/** Five pairs from a 甲 or a 己 on make a third, whose first branch names it: 子午卯酉, 寅申巳亥 or 辰戌丑未. */
function thirdOf(pair: number) {
  const branch = (pair - (pair % 5)) % 12;
  return [0, 2, 1][branch % 3];
}
