import {BRANCHES, calendar, civilOf, lunarDayName, lunarMonthName} from '../../../../almanac/calendar/index.ts';
import type {Columns, WheelColumn} from '../../../ground/kit/pickers/linked.ts';
import {verifyDateStr} from '../../../ground/shell/dates.ts';

export const lunarMonthData = Array.from({length: 12}, (_, month) => lunarMonthName(month + 1));

const two = (number: number) => String(number).padStart(2, '0');

/** The two-hour periods of a day with their clock times. */
export const lunarHourData = BRANCHES.map(
  (branch, k) => `${branch}时${two((2 * k + 23) % 24)}:00-${two((2 * k) % 24)}:59`,
);

/** Where a clock hour stands among them. */
const shichenOf = (hour: number) => Math.floor((hour + 1) / 2) % 12;

/** Year, month, day, hour and minute as they are written. The first three may be a lunar date. */
export type Fields = number[];

export const fieldsOf = (time: string): Fields => {
  const [year, month, day, hour = 0, minute = 0] = (time.match(/\d+/g) ?? []).map(Number);
  return [year, month, day, hour, minute];
};

export const dateText = ([year, month, day]: Fields) => `${String(year).padStart(4, '0')}-${two(month)}-${two(day)}`;
export const timeText = (fields: Fields) => `${dateText(fields)} ${two(fields[3])}:${two(fields[4])}`;

export function nowText(now = new Date()) {
  return timeText([now.getFullYear(), now.getMonth() + 1, now.getDate(), now.getHours(), now.getMinutes()]);
}

/** Whether the lunar year has such a month, and the month such a day. */
export function isLunarDate(time: string, isLeap: boolean) {
  const [year, month, day] = fieldsOf(time);
  return civilOf({year, month, day, isLeap}) !== undefined;
}

/** A lunar date need not exist among the civil ones: it has a calendar of its own. */
export function isDate(time: string, isLunar: boolean, isLeap = false) {
  if (!isLunar) return verifyDateStr(time);
  const [hour, minute] = fieldsOf(time).slice(3);
  const isWritten = /^\d{1,4}([-/])\d{1,2}\1\d{1,2} \d{1,2}:\d{1,2}$/.test(time);
  return isWritten && hour < 24 && minute < 60 && isLunarDate(time, isLeap);
}

/** 2024年闰二月初二巳时 */
export function lunarName(time: string, {isLeap = false, withHour = true} = {}) {
  const [year, month, day, hour] = fieldsOf(time);
  const date = `${year}年${lunarMonthName(month, isLeap)}${lunarDayName(day)}`;
  return withHour ? `${date}${BRANCHES[shichenOf(hour)]}时` : date;
}

export type Calendar = {isLunar: boolean; isLeap: boolean};

/** Each month has its own number of days, the leap month too. */
export function monthDays(year: number, month: number, {isLunar, isLeap}: Calendar) {
  if (!isLunar) return new Date(Date.UTC(year, month, 0)).getUTCDate();
  return isLeap && calendar.leapMonth(year) === month ? calendar.leapDays(year) : calendar.monthDays(year, month);
}

type Settings = Calendar & {min: Fields; max: Fields; isNamed: boolean; isHiddenHour: boolean};

/** The wheels of a date, and the way between what they show and the fields of the date. */
export function dateWheels({min, max, isNamed, isHiddenHour, ...given}: Settings) {
  const range = (place: number, first: number, last: number, [year, month]: Fields) => {
    const isAtEdge = (edge: Fields) => year === edge[0] && (place === 1 || month === edge[1]);
    return [isAtEdge(min) ? Math.max(first, min[place]) : first, isAtEdge(max) ? Math.min(last, max[place]) : last];
  };
  const yearOf = (row: number) => min[0] + row;
  const monthsOf = (year: number) => range(1, 1, 12, [year]);
  const daysOf = (year: number, month: number) => range(2, 1, monthDays(year, month, given), [year, month]);
  const rows = ([first, last]: number[], name: (value: number) => string) =>
    Array.from({length: last - first + 1}, (_, index) => name(first + index));
  const hasShichen = isNamed && given.isLunar;

  const hours: WheelColumn[] = isHiddenHour
    ? []
    : hasShichen
      ? [{label: '时辰', rows: lunarHourData.map(hour => hour.slice(0, 2)), share: 1.3}]
      : [
          {label: '时', rows: rows([0, 23], String)},
          {label: '分', rows: rows([0, 59], String)},
        ];
  const name = (names: (value: number) => string) => (hasShichen ? names : String);

  const columns: Columns = ([yearRow, monthRow]) => {
    const year = yearOf(yearRow);
    const months = monthsOf(year);
    return [
      {label: '年', rows: rows([min[0], max[0]], String), share: 1.3},
      {label: '月', rows: rows(months, name(lunarMonthName))},
      {label: '日', rows: rows(daysOf(year, months[0] + monthRow), name(lunarDayName))},
      ...hours,
    ];
  };

  return {
    columns,

    /** A day that the month doesn't have stands on its last one: what is seen is what is chosen. */
    picked([year, month, day, hour, minute]: Fields) {
      const near = (value: number, [first, last]: number[]) => Math.max(first, Math.min(value, last)) - first;
      const yearRow = near(year, [min[0], max[0]]);
      const months = monthsOf(yearOf(yearRow));
      const monthRow = near(month, months);
      const dayRow = near(day, daysOf(yearOf(yearRow), months[0] + monthRow));
      const time = isHiddenHour ? [] : hasShichen ? [shichenOf(hour)] : [hour, minute];
      return [yearRow, monthRow, dayRow, ...time];
    },

    /** An hour that was not turned keeps its minutes. */
    fields([yearRow, monthRow, dayRow, hourRow, minuteRow]: readonly number[], before: Fields): Fields {
      const year = yearOf(yearRow);
      const month = monthsOf(year)[0] + monthRow;
      const date = [year, month, daysOf(year, month)[0] + dayRow];
      if (isHiddenHour) return [...date, before[3], before[4]];
      if (!hasShichen) return [...date, hourRow, minuteRow];
      return shichenOf(before[3]) === hourRow ? [...date, before[3], before[4]] : [...date, 2 * hourRow, 0];
    },
  };
}
