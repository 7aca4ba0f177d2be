/*
 * Converts between civil and lunar dates through one list of lunar months, built when the module
 * loads. Each month carries the day number of its first day, so both directions come down to
 * finding the month and adding or subtracting days. `newYears` holds the place of each first month
 * in that list and cuts it into years.
 */
import {type Day, dayNumber, dayOfNumber, type Moment} from './day.ts';
import {BRANCHES, lunarDayName, lunarMonthName} from './names.ts';
import {hourBranch} from './pillars.ts';
import {FIRST_NEW_YEAR, FIRST_YEAR, YEARSDATA} from './tables/years.ts';
import {checkYear} from './terms.ts';

export type Lunar = Day & {isLeap: boolean};

/** `firstDay` counts as `dayNumber` does. */
export type LunarMonth = {year: number; month: number; isLeap: boolean; firstDay: number; days: number};

const MEAN_MONTH = 29.530588;
const months = readMonths();
const newYears = months.flatMap(({month, isLeap}, index) => (month === 1 && !isLeap ? [index] : []));

function readMonths(): LunarMonth[] {
  const read: LunarMonth[] = [];
  let firstDay = FIRST_NEW_YEAR;
  YEARSDATA.forEach((row, index) => {
    // The first base-36 digit is the number of the leap month, and the next three hold one bit a
    // month, the lowest first: 1 for 30 days, 0 for 29. A leap month takes the bit right after its
    // ordinary namesake.
    const leap = Number.parseInt(row.slice(0, 1), 36);
    let lengths = Number.parseInt(row.slice(1, 4), 36);
    for (let month = 1; month <= 12; month++) {
      for (const isLeap of month === leap ? [false, true] : [false]) {
        const days = 29 + (lengths & 1);
        read.push({year: FIRST_YEAR + index, month, isLeap, firstDay, days});
        firstDay += days;
        lengths >>= 1;
      }
    }
  });
  return read;
}

export function lunarMonths(year: number): LunarMonth[] {
  // An unknown year starts at the end of the list and so gives no months; the last year has no
  // successor and runs to the end.
  return months.slice(newYears[year - FIRST_YEAR] ?? months.length, newYears[year - FIRST_YEAR + 1]);
}

function findMonth(year: number, month: number, isLeap: boolean): LunarMonth | undefined {
  return lunarMonths(year).find(found => found.month === month && found.isLeap === isLeap);
}

export function lunarOf(civil: Day): Lunar {
  checkYear(civil.year);
  const day = dayNumber(civil);
  let index = Math.floor((day - FIRST_NEW_YEAR) / MEAN_MONTH);
  // The guess from the mean length is corrected by one month at most, so it must never stray
  // further.
  if (months[index].firstDay > day) index--;
  else if (months[index + 1].firstDay <= day) index++;
  const {year, month, isLeap, firstDay} = months[index];
  return {year, month, day: day - firstDay + 1, isLeap};
}

/** Nothing when the year has no such month, or the month no such day. */
export function civilOf({year, month, day, isLeap}: Lunar): Day | undefined {
  const found = findMonth(year, month, isLeap);
  return found && day >= 1 && day <= found.days ? dayOfNumber(found.firstDay + day - 1) : undefined;
}

/** 29 or 30, and 0 when the year has no such month. */
export function lunarMonthDays(year: number, month: number, isLeap = false): number {
  return findMonth(year, month, isLeap)?.days ?? 0;
}

export const lunarDayText = ({month, day, isLeap}: Omit<Lunar, 'year'>) =>
  lunarMonthName(month, isLeap) + lunarDayName(day);

export const lunarText = (date: Lunar) => `${date.year}年${lunarDayText(date)}`;

/** With its double hour, as births are told. */
export const lunarTimeText = (moment: Moment) => `${lunarText(lunarOf(moment))}${BRANCHES[hourBranch(moment.hour)]}时`;
