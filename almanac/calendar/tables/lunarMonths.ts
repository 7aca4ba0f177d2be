import {dayNumber} from '../day.ts';
import type {LunarMonth} from '../lunar.ts';

const BEIJING_TIME = {
  from: dayNumber({year: 1914, month: 1, day: 1}) * 86400,
  until: dayNumber({year: 1929, month: 1, day: 1}) * 86400,
  lag: 14 * 60 + 20,
};

/**
 * The republic's almanac of 1914 to 1928 reckoned its days at Beijing's own meridian. That is why the months of November
 * 1914, February 1916 and November 1920 begin on the day before their new moon in standard time.
 */
export function almanacDay(instant: number): number {
  const isBeijingTime = instant >= BEIJING_TIME.from && instant < BEIJING_TIME.until;
  return Math.floor((isBeijingTime ? instant - BEIJING_TIME.lag : instant) / 86400);
}

/**
 * The months from the one that holds the first winter solstice to the one before the last; `majorTerms` has the twelve
 * terms of every year in between, from `firstYear`'s winter solstice on.
 *
 * The month of the winter solstice is always the eleventh. When thirteen months lie between two of these, the first one
 * without a major term repeats the number before it; that can be the very next month, as in 2033.
 */
export function lunarMonths(firstYear: number, majorTerms: number[], newMoons: number[]): LunarMonth[] {
  const termDays = majorTerms.map(almanacDay);
  const firstDays = newMoons.map(almanacDay);
  const months: LunarMonth[] = [];
  for (let solstice = 0; solstice + 12 < termDays.length; solstice += 12) {
    const start = firstDays.findLastIndex(day => day <= termDays[solstice]);
    const end = firstDays.findLastIndex(day => day <= termDays[solstice + 12]);
    let leap = end - start === 13 ? 1 : 13;
    while (leap < 13 && termDays[solstice + leap] < firstDays[start + leap + 1]) leap++;
    for (let count = 0; count < end - start; count++) {
      const number = count < leap ? count + 11 : count + 10;
      const firstDay = firstDays[start + count];
      months.push({
        year: firstYear + solstice / 12 + (number > 12 ? 1 : 0),
        month: number > 12 ? number - 12 : number,
        isLeap: count === leap,
        firstDay,
        days: firstDays[start + count + 1] - firstDay,
      });
    }
  }
  return months;
}
