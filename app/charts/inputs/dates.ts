import {dayNumber, dayOfNumber} from '../../../almanac/calendar/day.ts';
import {lunarDayText, lunarMonths, lunarOf} from '../../../almanac/calendar/lunar.ts';
import {BRANCHES, lunarDayName, lunarMonthName} from '../../../almanac/calendar/names.ts';
import {minuteText, readTime, toMoment} from '../../../almanac/calendar/time.ts';
import type {Columns, WheelColumn} from '../../ground/kit/WheelSheet.tsx';
import {now} from '../../ground/shell/clock.ts';
import {spellsSigns} from '../../ground/shell/I18n.ts';
import {Config} from './Config.ts';

/**
 * Forms hold every date as a civil one, "YYYY-MM-DD HH:mm" or without its time, in whatever calendar people read it: so
 * nothing can go wrong on the way from one calendar to the other.
 */
export type DateShape = {
  /** Read and chosen as a lunar date. */
  isLunar?: boolean;
  /** A date without a time. */
  isHiddenHour?: boolean;
  /** "YYYY-MM-DD" */
  minDate?: string;
  maxDate?: string;
};

/** The first and the last year that can be chosen. */
export const shownYears = () =>
  [Config.DatePick.minDate, Config.DatePick.maxDate].map(date => Number(date.slice(0, 4)));

/** The present minute, or the one so many milliseconds ago. */
export const nowText = (ago = 0) => minuteText(toMoment(now() - ago));

/** A field without a time begins at the present moment. */
const momentOf = (text: string) => readTime(text) ?? toMoment(Date.now());

/** Midnight parts the hour of 子: the same day begins in one half of it and ends in the other. */
const HOURS = [...BRANCHES, '晚子'].map(branch => `${branch}时`);
const placeOfHour = (hour: number) => Math.ceil(hour / 2);
const hourAt = (place: number) => Math.min(2 * place, 23);

/** Most people know when they were born by the clock alone. In a language that spells the signs, there is room for nothing else. */
function hourRow(name: string, place: number) {
  const [first, last] = [Math.max(0, 2 * place - 1), hourAt(place)].map(hour => String(hour).padStart(2, '0'));
  const span = `${first}:00-${last}:59`;
  return spellsSigns() ? span : `${name} ${span}`;
}

/** The date as it is read, in the parts that may stand below each other. */
export function dateParts(text: string, isLunar = false) {
  if (!isLunar) return text.split(' ');
  const moment = momentOf(text);
  const day = lunarOf(moment);
  const date = [`${day.year}年`, lunarDayText(day)];
  return text.includes(' ') ? [...date, HOURS[placeOfHour(moment.hour)]] : date;
}

/** The same in one piece, without the year that everybody knows. */
export function shortDate(text: string, isLunar = false) {
  const date = dateParts(text, isLunar).join(' ');
  return date.startsWith(nowText().slice(0, 4)) ? date.slice(isLunar ? 6 : 5) : date;
}

type Month = {name: string; firstDay: number; days: number};

const lunarYear = (year: number): Month[] =>
  lunarMonths(year).map(({month, isLeap, ...days}) => ({name: lunarMonthName(month, isLeap), ...days}));

const civilYear = (year: number): Month[] =>
  Array.from({length: 12}, (_, index) => {
    const firstDay = dayNumber({year, month: index + 1, day: 1});
    // Month 13 counts as the next January.
    return {name: String(index + 1), firstDay, days: dayNumber({year, month: index + 2, day: 1}) - firstDay};
  });

const rows = (length: number, name: (row: number) => string = String) => Array.from({length}, (_, row) => name(row));

/** The wheels of a date, and the way between what they show and the date itself. */
export function dateWheels({isLunar = false, isHiddenHour = false, minDate, maxDate}: DateShape) {
  const first = dayNumber(momentOf(minDate ?? Config.DatePick.minDate));
  const last = dayNumber(momentOf(maxDate ?? Config.DatePick.maxDate));
  const yearOf = (day: number) => (isLunar ? lunarOf(dayOfNumber(day)) : dayOfNumber(day)).year;
  const firstYear = yearOf(first);
  /** As much of each month as lies within the range. */
  const monthsOf = (yearRow: number) =>
    (isLunar ? lunarYear : civilYear)(firstYear + yearRow)
      .map(({name, firstDay, days}) => {
        const from = Math.max(first, firstDay);
        return {name, from, skipped: from - firstDay, days: Math.min(last + 1, firstDay + days) - from};
      })
      .filter(({days}) => days > 0);

  const dayName = (day: number) => (isLunar ? lunarDayName(day) : String(day));
  const clock: WheelColumn[] = isLunar
    ? [{label: '时辰', rows: HOURS.map(hourRow), share: 2.8}]
    : [
        {label: '时', rows: rows(24)},
        {label: '分钟', rows: rows(60)},
      ];
  const columns: Columns = ([yearRow, monthRow]) => {
    const months = monthsOf(yearRow);
    const {days, skipped} = months[monthRow];
    return [
      {label: '年', rows: rows(yearOf(last) - firstYear + 1, row => String(firstYear + row)), share: 1.3},
      {label: '月', rows: months.map(({name}) => name)},
      {label: '日', rows: rows(days, row => dayName(skipped + row + 1))},
      ...(isHiddenHour ? [] : clock),
    ];
  };

  return {
    columns,

    picked(text: string) {
      const moment = momentOf(text);
      const day = Math.max(first, Math.min(dayNumber(moment), last));
      const yearRow = yearOf(day) - firstYear;
      const months = monthsOf(yearRow);
      const monthRow = months.findLastIndex(({from}) => from <= day);
      const time = isLunar ? [placeOfHour(moment.hour)] : [moment.hour, moment.minute];
      return [yearRow, monthRow, day - months[monthRow].from, ...(isHiddenHour ? [] : time)];
    },

    /** `before` is where the wheels stood: a double hour that nobody turns keeps its minute. */
    text([yearRow, monthRow, dayRow, hour, minute]: readonly number[], before: string) {
      const day = dayOfNumber(monthsOf(yearRow)[monthRow].from + dayRow);
      if (isHiddenHour) return minuteText({...day, hour: 0, minute: 0}).slice(0, 10);
      if (!isLunar) return minuteText({...day, hour, minute});
      const given = momentOf(before);
      const isTurned = placeOfHour(given.hour) !== hour;
      return minuteText(isTurned ? {...day, hour: hourAt(hour), minute: 0} : {...given, ...day});
    },
  };
}
