import {type BaziGuaxiang, castBazi} from '../../../almanac/bazi/index.ts';
import {momentOfSecond, secondNumber} from '../../../almanac/calendar/day.ts';
import {minuteText, readTime} from '../../../almanac/calendar/index.ts';
import {SexEnum} from '../paipan/index.ts';

/** The part of a chart's record that tells of a birth. */
export type BirthGiven = {sex: number; city?: string; isUseSunTime?: boolean; isyeziShi?: number};

/** A branch of the day holds two of our hours. */
const BRANCH = 2 * 3600;
/** People who are unsure of an hour are unsure within half a day. */
export const FARTHEST = 6;

/** The chart of somebody who was born some branches of the day later, or earlier; nothing beyond the calendar. */
export function chartAt(
  {theTime}: BaziGuaxiang,
  {sex, city, isUseSunTime, isyeziShi}: BirthGiven,
  branches: number,
): BaziGuaxiang | undefined {
  const inputTime = minuteText(momentOfSecond(secondNumber(readTime(theTime)!) + branches * BRANCH));
  try {
    return castBazi({inputTime, isMan: sex === SexEnum.man, city, isUseSunTime, isLateZi: isyeziShi === 1});
  } catch {
    return undefined;
  }
}
