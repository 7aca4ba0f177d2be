/**
 * Writes years.ts and equationOfTime.ts: `node almanac/calendar/tables/make.ts && npm run format`.
 * Source: the planetary theory VSOP87 and the lunar theory ELP/MPP02, from the package astronomia.
 */
import {writeFileSync} from 'node:fs';
import {dayNumber} from '../day.ts';
import {deltatT2, equationOfTime, jiaoCal} from './ephemeris.ts';
import {lunarMonths} from './lunarMonths.ts';

/** One more on each side than the calendar promises: the terms and months at its edges reach into them. */
const FIRST_YEAR = 1897;
const LAST_YEAR = 2103;
const TERM_STEP = 15.2 * 86400;

/** J2000.0 as `secondNumber` counts, in China standard time. */
const EPOCH = dayNumber({year: 2000, month: 1, day: 1}) * 86400 + 20 * 3600;

const toSeconds = (t: number) => Math.round((t - deltatT2(t)) * 86400 + EPOCH);
const startOf = (year: number) => 365.2422 * (year - 2000);

function termsOf(year: number): number[] {
  return Array.from({length: 24}, (_, term) =>
    toSeconds(jiaoCal(startOf(year) + 15.2184 * term, 285 + 15 * term, 'sun')),
  );
}

function newMoons(): number[] {
  const found = [jiaoCal(startOf(FIRST_YEAR) - 60, 0, 'moon')];
  while (found[found.length - 1] < startOf(LAST_YEAR + 2)) found.push(jiaoCal(found[found.length - 1] + 25, 0, 'moon'));
  return found.map(toSeconds);
}

const years = Array.from({length: LAST_YEAR - FIRST_YEAR + 1}, (_, index) => FIRST_YEAR + index);
const terms = [FIRST_YEAR - 1, ...years, LAST_YEAR + 1].map(termsOf);
const majorTerms = terms.flat().filter((_, index) => index % 2 === 1);
const months = lunarMonths(FIRST_YEAR - 1, majorTerms.slice(11), newMoons());

/**
 * A row tells the year's leap month, the lengths of its lunar months (a bit each, 1 for 30 days, the first month lowest)
 * and for every solar term the seconds since its place in an even row of terms from the year's start on. The first lunar year
 * begins on the day FIRST_NEW_YEAR, counted as `dayNumber` does.
 */
function buildDataByYear(year: number): string {
  const ofYear = months.filter(month => month.year === year);
  const leap = ofYear.find(month => month.isLeap)?.month ?? 0;
  const lengths = ofYear.reduce((bits, month, index) => bits | ((month.days - 29) << index), 0);
  const start = dayNumber({year, month: 1, day: 1}) * 86400;
  const delays = terms[year - FIRST_YEAR + 1].map((instant, term) => instant - start - term * TERM_STEP);
  return digits(leap, 1) + digits(lengths, 3) + delays.map(delay => digits(delay, 4)).join('');
}

function digits(number: number, length: number): string {
  return number.toString(36).padStart(length, '0');
}

const newYear = months.find(month => month.year === FIRST_YEAR)?.firstDay;

writeFileSync(
  new URL('years.ts', import.meta.url),
  `// Made by make.ts, which says how to read it.
export const FIRST_YEAR = ${FIRST_YEAR};
export const FIRST_NEW_YEAR = ${newYear};
export const TERM_STEP = ${TERM_STEP};
export const YEARSDATA = [
${years.map(year => `  '${buildDataByYear(year)}',\n`).join('')}];
`,
);

/** Noon of every day of a leap year in the middle of the calendar's span; a century away it is some 20 seconds off. */
const equation = Array.from({length: 366}, (_, day) => Math.round(equationOfTime(startOf(2000) + day)));

writeFileSync(
  new URL('equationOfTime.ts', import.meta.url),
  `// Made by make.ts: seconds that the true sun is ahead of the mean sun, for each day of a leap year.
export const EQUATION_OF_TIME = [
${Array.from({length: 18}, (_, row) => `  ${equation.slice(row * 21, (row + 1) * 21).join(', ')},\n`).join('')}];
`,
);
