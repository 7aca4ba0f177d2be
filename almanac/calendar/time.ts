import {type Day, dayNumber, dayOfNumber, type Moment} from './day.ts';

/** Callers have either a moment, or the platform's time, which is read by the device's own clock. */
export type Time = Moment | Date | number;

export function toMoment(time: Time): Moment {
  if (typeof time !== 'number' && !(time instanceof Date)) return time;
  const date = new Date(time);
  return {
    year: date.getFullYear(),
    month: date.getMonth() + 1,
    day: date.getDate(),
    hour: date.getHours(),
    minute: date.getMinutes(),
    second: date.getSeconds(),
    millisecond: date.getMilliseconds(),
  };
}

/**
 * Reads "2024-02-04 16:27", with slashes as well, and with or without a time. The day may be a lunar one, so that whether
 * it exists is for the caller to check.
 */
export function readTime(text: string): Moment | undefined {
  const match = /^\s*(\d{4})[-/](\d{1,2})[-/](\d{1,2})(?:[ T]+(\d{1,2}):(\d{1,2})(?::(\d{1,2})(?:\.\d+)?)?)?\s*$/.exec(
    text,
  );
  if (!match) return undefined;
  const [year, month, day, hour, minute, second] = match.slice(1).map(part => Number(part ?? 0));
  const isTime = month >= 1 && month <= 12 && day >= 1 && day <= 31 && hour < 24 && minute < 60 && second < 60;
  return isTime ? {year, month, day, hour, minute, second} : undefined;
}

export function isCivilDay(civil: Day): boolean {
  const {month, day} = dayOfNumber(dayNumber(civil));
  return month === civil.month && day === civil.day;
}

const two = (number: number) => String(number).padStart(2, '0');

/** "2024-02-04 16:27", as charts and forms hand times on. Every chart needs it, so that it goes without a pattern. */
export function minuteText({year, month, day, hour, minute}: Moment): string {
  return `${year}-${two(month)}-${two(day)} ${two(hour)}:${two(minute)}`;
}

/**
 * Fills the first run of each letter: y year, M month, d day, h hour, m minute, s second, q quarter, S milliseconds. One
 * letter gives the plain number, more give two digits, and the year as many of its last digits as there are letters.
 */
export function formatTime(time: Time, pattern: string): string {
  const moment = toMoment(time);
  const fields: [RegExp, number][] = [
    [/M+/, moment.month],
    [/[dD]+/, moment.day],
    [/[hH]+/, moment.hour],
    [/m+/, moment.minute],
    [/s+/, moment.second ?? 0],
    [/q+/, Math.ceil(moment.month / 3)],
    [/S/, moment.millisecond ?? 0],
  ];
  const year = String(moment.year).padStart(4, '0');
  return fields.reduce(
    (text, [run, value]) => text.replace(run, found => String(value).padStart(Math.min(found.length, 2), '0')),
    pattern.replace(/[yY]{1,4}/, found => year.slice(-found.length)),
  );
}
