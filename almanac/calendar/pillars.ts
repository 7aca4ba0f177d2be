import {dayNumber, type Moment, secondNumber} from './day.ts';
import {termInstant} from './instants.ts';
import {modulo} from './names.ts';

/** Places in the sixty-pair cycle, 0 for 甲子. */
export type Pillars = {year: number; month: number; day: number; hour: number};

/**
 * Year and month change at the instant of their solar term, the day at 23:00. With `lateZi` the hour from 23:00 on still
 * belongs to the ending day, while its own stem is already reckoned from the next one.
 */
export function pillarsOf(moment: Moment, lateZi = false): Pillars {
  const months = solarMonthOf(moment);
  const day = dayNumber(moment) + 17;
  const dayOfHour = moment.hour === 23 ? day + 1 : day;
  return {
    year: modulo(Math.floor((months - 1) / 12) - 4, 60),
    month: modulo(months + 13, 60),
    day: modulo(lateZi ? day : dayOfHour, 60),
    hour: modulo(dayOfHour * 12 + (Math.floor((moment.hour + 1) / 2) % 12), 60),
  };
}

/** Solar months since the one that began with 小寒 of the year 0. */
export function solarMonthOf(moment: Moment): number {
  const hasBegun = secondNumber(moment) > termInstant(moment.year, 2 * (moment.month - 1));
  return moment.year * 12 + moment.month - (hasBegun ? 1 : 2);
}
