import {timeWord} from './timeTexts.ts';

/** True for a date and time that exists, typed as 2024-2-29 9:05 or 2024/2/29 9:05. */
export function verifyDateStr(text: string) {
  const typed = /^(\d{1,4})([-/])(\d{1,2})\2(\d{1,2}) (\d{1,2}):(\d{1,2})$/.exec(text);
  if (!typed) return false;
  const [year, month, day, hour, minute] = [1, 3, 4, 5, 6].map(part => Number(typed[part]));
  const date = new Date(year, month - 1, day, hour, minute);
  return (
    date.getFullYear() === year &&
    date.getMonth() === month - 1 &&
    date.getDate() === day &&
    date.getHours() === hour &&
    date.getMinutes() === minute
  );
}

/** The numbers of a date text, whatever stands between them. */
const numbersOf = (text: string) => (text.match(/\d+/g) ?? []).map(Number);

/** A date text of the service in milliseconds; NaN when it is none. */
export function dateStrToLong(text: string) {
  const [year, month, day = 1, hour = 0, minute = 0, second = 0] = numbersOf(text);
  return new Date(year, month - 1, day, hour, minute, second).getTime();
}

/** A birthday as its calendar says it: 1990年3月5日. */
export function getGregorianCalendar(birthday: string) {
  const [year, month, day] = numbersOf(birthday);
  return year + timeWord('year') + month + timeWord('month') + day + timeWord('day');
}

/** Whole years since a birthday, with or without its time; -1 for one to come. */
export function getAge(birthday: string) {
  const [year, month, day] = numbersOf(birthday);
  const now = new Date();
  const years = now.getFullYear() - year;
  if (years === 0) return 0;
  if (years < 0) return -1;
  const isBefore = now.getMonth() + 1 === month ? now.getDate() < day : now.getMonth() + 1 < month;
  return isBefore ? years - 1 : years;
}
