import {lunarOf} from '../../../almanac/calendar/index.ts';

/**
 * Whether "YYYY-MM-DD HH:mm" lies ahead. Field by field: a lunar date need not exist among the civil ones, and would turn
 * into another if it were read as one of them.
 */
export function timeCheckNow(time: string, isLunar = false, now = new Date()): boolean {
  const civil = {year: now.getFullYear(), month: now.getMonth() + 1, day: now.getDate()};
  const {year, month, day} = isLunar ? lunarOf(civil) : civil;
  const given = time.match(/\d+/g)?.map(Number) ?? [];
  const present = [year, month, day, now.getHours(), now.getMinutes()];
  const differing = present.findIndex((value, index) => value !== given[index]);
  return differing >= 0 && given[differing] > present[differing];
}
