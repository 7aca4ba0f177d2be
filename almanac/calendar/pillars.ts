import {dayNumber, type Moment} from './day.ts';
import {modulo} from './modulo.ts';
import {minorTermBefore} from './terms.ts';

/** Places in the sixty-pair cycle, 0 for 甲子. */
export type Pillars = {year: number; month: number; day: number; hour: number};

/**
 * Year and month change at the instant of their solar term, the day at 23:00. With `lateZi` the hour from 23:00 on still
 * belongs to the ending day, while its own stem is already reckoned from the next one.
 */
export function pillarsOf(moment: Moment, lateZi = false): Pillars {
  // Solar months since 立春 of the year 0.
  const months = moment.year * 12 + minorTermBefore(moment) / 2 - 1;
  const day = dayNumber(moment) + 17;
  const dayOfHour = moment.hour === 23 ? day + 1 : day;
  return {
    year: modulo(Math.floor(months / 12) - 4, 60),
    month: modulo(months + 14, 60),
    day: modulo(lateZi ? day : dayOfHour, 60),
    hour: modulo(dayOfHour * 12 + hourBranch(moment.hour), 60),
  };
}

/** Place of the two-hour period among the branches; 23 o'clock opens the first. */
export function hourBranch(hour: number): number {
  return Math.floor((hour + 1) / 2) % 12;
}
