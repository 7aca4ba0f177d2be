import {civilOf, type Day, type Lunar, lunarOf, type Moment} from '../calendar/index.ts';
import {CastingRefusal} from './CastingRefusal.ts';

/** "YYYY-MM-DD HH:mm", lunar when `dateType` is 1. */
export type CastingTime = {inputTime: string; dateType?: number; isLeapMonth?: boolean};

/** Well inside the calendar's own years: the day after the last one must have a lunar date too. */
const FIRST_YEAR = 1900;
const LAST_YEAR = 2100;

const two = (number: number) => String(number).padStart(2, '0');

export function timeText({year, month, day, hour, minute}: Moment): string {
  return `${year}-${two(month)}-${two(day)} ${two(hour)}:${two(minute)}`;
}

export function momentOf({inputTime, dateType, isLeapMonth = false}: CastingTime): Moment {
  const fields = /^(\d{4})-(\d\d)-(\d\d) (\d\d):(\d\d)$/.exec(inputTime);
  if (!fields) throw new CastingRefusal('time');
  const [year, month, day, hour, minute] = fields.slice(1).map(Number);
  const civil = dateType === 1 ? civilOf({year, month, day, isLeap: isLeapMonth}) : {year, month, day};
  if (!civil || !isCovered(civil) || hour > 23 || minute > 59) throw new CastingRefusal('time');
  return {...civil, hour, minute};
}

/** Whether there is such a day, and charts are cast for its year. */
function isCovered({year, month, day}: Day): boolean {
  const date = new Date(Date.UTC(year, month - 1, day));
  return year >= FIRST_YEAR && year <= LAST_YEAR && date.getUTCMonth() === month - 1 && date.getUTCDate() === day;
}

/** 子 is 1. */
export const hourNumber = ({hour}: Moment) => (Math.floor((hour + 1) / 2) % 12) + 1;

/** The lunar day that the hour belongs to: like the day pillar, it begins at 23:00. */
export function lunarDayOf({year, month, day, hour}: Moment): Lunar {
  if (hour < 23) return lunarOf({year, month, day});
  const next = new Date(Date.UTC(year, month - 1, day + 1));
  return lunarOf({year: next.getUTCFullYear(), month: next.getUTCMonth() + 1, day: next.getUTCDate()});
}
