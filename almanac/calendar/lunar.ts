import {type Day, dayNumber, dayOfNumber} from './day.ts';
import {firstYear, lastYear, newMoonInstants, outsideTables, termInstant} from './instants.ts';
import {lunarDayName, lunarMonthName} from './names.ts';

export type Lunar = Day & {isLeap: boolean};

type LunarMonth = {year: number; month: number; isLeap: boolean; firstDay: number; days: number};

const MEAN_MONTH = 29.530588;
const BEIJING_TIME = {
  from: dayNumber({year: 1914, month: 1, day: 1}) * 86400,
  until: dayNumber({year: 1929, month: 1, day: 1}) * 86400,
  lag: 14 * 60 + 20,
};

const months = numberMonths();
const monthByNumber = new Map(months.map(month => [keyOf(month.year, month.month, month.isLeap), month]));

/**
 * The month that holds the winter solstice is always the eleventh. When thirteen months lie between two of these, the
 * first one without a major term repeats the number before it; that can be the very next month, as in 2033.
 */
function numberMonths(): LunarMonth[] {
  const firstDays = newMoonInstants.map(dayOf);
  /** Counted from the winter solstice before the year. */
  const majorTerm = (year: number, count: number) => dayOf(termInstant(year, 2 * count - 1));

  const numbered: LunarMonth[] = [];
  let start = firstDays.findLastIndex(day => day <= majorTerm(firstYear, 0));
  for (let year = firstYear; year <= lastYear + 1; year++) {
    const end = firstDays.findLastIndex(day => day <= majorTerm(year, 12));
    let leap = end - start === 13 ? 1 : 13;
    while (leap < 13 && majorTerm(year, leap) < firstDays[start + leap + 1]) leap++;
    for (let count = 0; count < end - start; count++) {
      const number = count < leap ? count + 11 : count + 10;
      const firstDay = firstDays[start + count];
      numbered.push({
        year: number > 12 ? year : year - 1,
        month: number > 12 ? number - 12 : number,
        isLeap: count === leap,
        firstDay,
        days: firstDays[start + count + 1] - firstDay,
      });
    }
    start = end;
  }
  return numbered;
}

/**
 * The republic's almanac of 1914 to 1928 reckoned its days at Beijing's own meridian. That is why the months of November
 * 1914, February 1916 and November 1920 begin on the day before their new moon in standard time.
 */
function dayOf(instant: number): number {
  const isBeijingTime = instant >= BEIJING_TIME.from && instant < BEIJING_TIME.until;
  return Math.floor((isBeijingTime ? instant - BEIJING_TIME.lag : instant) / 86400);
}

function keyOf(year: number, month: number, isLeap: boolean): number {
  return (year * 12 + month) * 2 + (isLeap ? 1 : 0);
}

export function lunarOf(civil: Day): Lunar {
  if (!(civil.year >= firstYear && civil.year <= lastYear)) throw outsideTables(civil.year);
  const day = dayNumber(civil);
  let index = Math.floor((day - months[0].firstDay) / MEAN_MONTH);
  if (months[index].firstDay > day) index--;
  else if (months[index + 1].firstDay <= day) index++;
  const {year, month, isLeap, firstDay} = months[index];
  return {year, month, day: day - firstDay + 1, isLeap};
}

/** Nothing when the year has no such month, or the month no such day. */
export function civilOf({year, month, day, isLeap}: Lunar): Day | undefined {
  const found = monthByNumber.get(keyOf(year, month, isLeap));
  if (!found || !(day >= 1 && day <= found.days)) return undefined;
  return dayOfNumber(found.firstDay + day - 1);
}

/** 29 or 30, and 0 when the year has no such month. */
export function lunarMonthDays(year: number, month: number, isLeap = false): number {
  return monthByNumber.get(keyOf(year, month, isLeap))?.days ?? 0;
}

export function lunarText({year, month, day, isLeap}: Lunar): string {
  return `${year}年${lunarMonthName(month, isLeap)}${lunarDayName(day)}`;
}
