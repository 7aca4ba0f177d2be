import {type Day, dayNumber, dayOfNumber, type Moment, momentOfSecond, secondNumber} from './day.ts';
import {TERMS} from './names.ts';
import {FIRST_YEAR, TERM_STEP, YEARSDATA} from './tables/years.ts';

/** The civil years that the calendar covers; the tables know the terms and months around them as well. */
export const firstYear = FIRST_YEAR + 1;
export const lastYear = FIRST_YEAR + YEARSDATA.length - 2;

const instants = new Float64Array(YEARSDATA.length * TERMS.length);

YEARSDATA.forEach((row, index) => {
  const start = dayNumber({year: FIRST_YEAR + index, month: 1, day: 1}) * 86400;
  TERMS.forEach((_, term) => {
    const delay = Number.parseInt(row.slice(4 + term * 4, 8 + term * 4), 36);
    instants[index * TERMS.length + term] = start + term * TERM_STEP + delay;
  });
});

export function checkYear(year: number): void {
  if (!(year >= firstYear && year <= lastYear)) {
    throw new RangeError(`The calendar covers the years ${firstYear} to ${lastYear}, not ${year}`);
  }
}

/**
 * When the sun reaches a solar term, in seconds as `secondNumber` counts. Term 0 is 小寒 in January; numbers below 0 and
 * from 24 on are the neighbours in the years before and after.
 */
export function termInstant(year: number, term: number): number {
  checkYear(year);
  return instants[(year - FIRST_YEAR) * TERMS.length + term];
}

type Term = {name: string; date: Moment};

/** With its time as almanacs print it, to the nearest minute, but never on the next day for that. */
function termOf(year: number, term: number): Term {
  const instant = termInstant(year, term);
  const minute = Math.round(instant / 60) * 60;
  const isNextDay = Math.floor(minute / 86400) > Math.floor(instant / 86400);
  return {
    name: TERMS[(term + TERMS.length) % TERMS.length],
    date: momentOfSecond(isNextDay ? minute - 60 : minute),
  };
}

export function termDay(year: number, term: number): Day {
  return dayOfNumber(Math.floor(termInstant(year, term) / 86400));
}

/** The name of the solar term that falls on a day, if any. */
export function termOn({year, month, day}: Day): string | undefined {
  const first = 2 * (month - 1);
  return TERMS[[first, first + 1].find(term => termDay(year, term).day === day) ?? -1];
}

/** The minor term (节) that began the solar month of a moment, counted as `termInstant` counts in the moment's year. */
export function minorTermBefore(moment: Moment): number {
  const term = 2 * (moment.month - 1);
  return secondNumber(moment) > termInstant(moment.year, term) ? term : term - 2;
}

/** The minor term that began the solar month of a moment, and the major one within that month, which may be still to come. */
export function termsOfMonth(moment: Moment): [minor: Term, major: Term] {
  const minor = minorTermBefore(moment);
  return [termOf(moment.year, minor), termOf(moment.year, minor + 1)];
}

/** The solar term that has begun last, and the instant at which it did. */
export function termBefore(moment: Moment): {name: string; instant: number} {
  const minor = minorTermBefore(moment);
  const major = termInstant(moment.year, minor + 1);
  const hasMajor = secondNumber(moment) > major;
  return {
    name: TERMS[(minor + (hasMajor ? 1 : 0) + TERMS.length) % TERMS.length],
    instant: hasMajor ? major : termInstant(moment.year, minor),
  };
}
