import {localSunTime, minuteText, type Moment, type Pillars, pillarsOf, readTime} from '../calendar/index.ts';
import {momentOfSecond, secondNumber} from '../calendar/day.ts';

const HOUR = 3600;

/** The clocks of the whole country ran an hour ahead from two o'clock of the first day until two o'clock of the other. */
const SUMMERS = [
  ['1986-05-04', '1986-09-14'],
  ['1987-04-12', '1987-09-13'],
  ['1988-04-17', '1988-09-11'],
  ['1989-04-16', '1989-09-17'],
  ['1990-04-15', '1990-09-16'],
  ['1991-04-14', '1991-09-15'],
];

/** For a time as clocks showed it, "YYYY-MM-DD HH:mm". */
export const isSummerTime = (time: string) =>
  SUMMERS.some(([from, to]) => time >= `${from} 02:00` && time < `${to} 02:00`);

type BirthTime = {
  /** The instant to compare the terms with: they come at the same one wherever somebody is born. */
  instant: Moment;
  /** The local time, which tells the day and the hour. */
  local: Moment;
  pillars: Pillars;
};

/** The pillars of a birth at this time of the clock; with a place, by the sun that stands above it. Nothing for an unknown place. */
export function birthTime(theTime: string, place: string | undefined, isLateZi: boolean): BirthTime | undefined {
  const clock = readTime(theTime)!;
  if (place === undefined) return {instant: clock, local: clock, pillars: pillarsOf(clock, isLateZi)};
  const instant = isSummerTime(theTime) ? momentOfSecond(secondNumber(clock) - HOUR) : clock;
  const sunTime = localSunTime.caltime(minuteText(instant), place);
  if (!sunTime) return undefined;
  const local = readTime(sunTime)!;
  const {year, month} = pillarsOf(instant);
  return {instant, local, pillars: {...pillarsOf(local, isLateZi), year, month}};
}
