import {dayNumber} from './day.ts';
import {FIRST_YEAR, YEARS} from './tables/years.ts';

const DIGITS = 5;
const TERMS_A_YEAR = 24;

/** The tables hold one more year on each side, which the months at the edges are reckoned from. */
export const firstYear = FIRST_YEAR + 1;
export const lastYear = FIRST_YEAR + YEARS.length - 2;

const terms = new Float64Array(YEARS.length * TERMS_A_YEAR);
export const newMoonInstants: number[] = [];

YEARS.forEach((row, index) => {
  const start = dayNumber({year: FIRST_YEAR + index, month: 1, day: 1}) * 86400;
  for (let i = 0; i * DIGITS < row.length; i++) {
    const instant = start + Number.parseInt(row.slice(i * DIGITS, (i + 1) * DIGITS), 36);
    if (i < TERMS_A_YEAR) terms[index * TERMS_A_YEAR + i] = instant;
    else newMoonInstants.push(instant);
  }
});

/** When the sun reaches a term, in seconds as `secondNumber` counts; term 0 is 小寒 of that year, 24 that of the next. */
export function termInstant(year: number, term: number): number {
  const instant = terms[(year - FIRST_YEAR) * TERMS_A_YEAR + term];
  if (instant === undefined) throw outsideTables(year);
  return instant;
}

export function outsideTables(year: number): RangeError {
  return new RangeError(`The calendar covers the years ${firstYear} to ${lastYear}, not ${year}`);
}
