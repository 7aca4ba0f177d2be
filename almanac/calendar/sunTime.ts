import {type Day, dayNumber, momentOfSecond, secondNumber} from './day.ts';
import {civilOf, lunarOf} from './lunar.ts';
import {EQUATION_OF_TIME} from './tables/equationOfTime.ts';
import {PLACES} from './tables/places.ts';
import {isCivilDay, minuteText, readTime} from './time.ts';

/** China standard time is the mean sun's time at this longitude; the sun takes four minutes for a degree. */
const ZONE_LONGITUDE = 120;
const SECONDS_A_DEGREE = 240;

const longitudes = new Map(Object.entries(PLACES).map(([name, [longitude]]) => [name, longitude]));

export const localSunTime = {
  /** The names that `caltime` knows, for the forms that ask for a birth place. */
  places: [...longitudes.keys()],

  /**
   * Clock time to true solar time at a place, with `isReverse` back to clock time; both as "2024-02-04 16:27". A lunar time
   * stays lunar. Nothing for an unknown place or a day that does not exist.
   */
  caltime(text: string, city: string, isLunar = false, isLeap = false, isReverse = false): string | undefined {
    const longitude = longitudes.get(city.replace(/\s/g, ''));
    const time = readTime(text);
    const day = time && (isLunar ? civilOf({...time, isLeap}) : isCivilDay(time) ? time : undefined);
    if (longitude === undefined || !time || !day) return undefined;

    const direction = isReverse ? -1 : 1;
    const meanSun =
      secondNumber({...time, ...day}) + direction * Math.round((longitude - ZONE_LONGITUDE) * SECONDS_A_DEGREE);
    const seconds = meanSun + direction * equationOfTime(momentOfSecond(meanSun));
    // The way there has dropped the seconds, so that the way back has to round them up to meet the minute it came from.
    const moved = momentOfSecond(isReverse ? Math.ceil(seconds / 60) * 60 : seconds);
    return minuteText(isLunar ? {...moved, ...lunarOf(moved)} : moved);
  },
};

/** Seconds that the true sun is ahead of the mean sun. */
function equationOfTime({month, day}: Day): number {
  const leapYear = 2000;
  return EQUATION_OF_TIME[dayNumber({year: leapYear, month, day}) - dayNumber({year: leapYear, month: 1, day: 1})];
}
