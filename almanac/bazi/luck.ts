import {dayNumber, dayOfNumber, type Moment} from '../calendar/index.ts';
import {secondNumber} from '../calendar/day.ts';
import {minorTermBefore, termInstant} from '../calendar/terms.ts';
import {pairName} from './pairs.ts';

export type Luck = {
  isForward: boolean;
  /** How long after the birth the first ten years begin. */
  years: number;
  months: number;
  days: number;
  /** "YYYY-MM-DD" */
  startsOn: string;
  /** Ten years each: the civil year and the age, counted from one, in which they begin. */
  steps: {pair: string; year: number; age: number}[];
};

const STEPS = 9;
const MINUTE = 60;
/** Three days from birth to the next solar month stand for a year of life, and so on down. */
const [A_YEAR, A_MONTH, A_DAY] = [4320 * MINUTE, 360 * MINUTE, 12 * MINUTE];

/**
 * The pillars of the great fortune follow the month's, forwards for men born in years of yang and women in those of yin,
 * backwards for all others.
 */
export function luckOf(birth: Moment, pillars: {year: number; month: number}, isMan: boolean): Luck {
  const isForward = (pillars.year % 2 === 0) === isMan;
  const term = minorTermBefore(birth);
  const gap = isForward
    ? termInstant(birth.year, term + 2) - secondNumber(birth)
    : secondNumber(birth) - termInstant(birth.year, term);
  const years = Math.floor(gap / A_YEAR);
  const months = Math.floor((gap % A_YEAR) / A_MONTH);
  const days = Math.floor((gap % A_MONTH) / A_DAY);
  const start = later(birth, years, months, days);
  const step = (index: number) => ({
    pair: pairName(pillars.month + (isForward ? index : -index)),
    year: start.year + (index - 1) * 10,
    age: start.year + (index - 1) * 10 - birth.year + 1,
  });
  const two = (part: number) => String(part).padStart(2, '0');
  return {
    isForward,
    years,
    months,
    days,
    startsOn: `${start.year}-${two(start.month)}-${two(start.day)}`,
    steps: Array.from({length: STEPS}, (_, index) => step(index + 1)),
  };
}

/** A month that lacks the day hands it on to the next. */
function later({year, month, day}: Moment, years: number, months: number, days: number) {
  const months0 = month - 1 + months;
  const first = {year: year + years + Math.floor(months0 / 12), month: (months0 % 12) + 1, day: 1};
  return dayOfNumber(dayNumber(first) + day - 1 + days);
}
