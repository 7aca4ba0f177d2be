import {
  civilOf,
  dayNumber,
  dayOfNumber,
  hourBranch,
  isCivilDay,
  type Lunar,
  lunarOf,
  type Moment,
} from '../calendar/index.ts';
import {CastingRefusal} from './CastingRefusal.ts';

/** "YYYY-MM-DD HH:mm", lunar when `dateType` is 1. */
export type CastingTime = {inputTime: string; dateType?: number; isLeapMonth?: boolean};

/** Well inside the calendar's own years: the day after the last one must have a lunar date too. */
const FIRST_YEAR = 1900;
const LAST_YEAR = 2100;

export function momentOf({inputTime, dateType, isLeapMonth = false}: CastingTime): Moment {
  const fields = /^(\d{4})-(\d\d)-(\d\d) (\d\d):(\d\d)$/.exec(inputTime);
  if (!fields) throw new CastingRefusal('time');
  const [year, month, day, hour, minute] = fields.slice(1).map(Number);
  const civil = dateType === 1 ? civilOf({year, month, day, isLeap: isLeapMonth}) : {year, month, day};
  const isCovered = civil && isCivilDay(civil) && civil.year >= FIRST_YEAR && civil.year <= LAST_YEAR;
  if (!isCovered || hour > 23 || minute > 59) throw new CastingRefusal('time');
  return {...civil, hour, minute};
}

/** 子 is 1. */
export const hourNumber = ({hour}: Moment) => hourBranch(hour) + 1;

/** The lunar day that the hour belongs to: like the day pillar, it begins at 23:00. */
export const lunarDayOf = (moment: Moment): Lunar =>
  lunarOf(moment.hour === 23 ? dayOfNumber(dayNumber(moment) + 1) : moment);
