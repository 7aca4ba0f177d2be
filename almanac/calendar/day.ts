import {modulo} from './modulo.ts';

/**
 * Civil dates are plain numbers in China standard time, and days are counted from 1970-01-01. The platform's Date stays
 * out of it: its local fields jump with the phone's summer time.
 */
export type Day = {year: number; month: number; day: number};

export type Moment = Day & {hour: number; minute: number; second?: number; millisecond?: number};

/** The year is taken to start in March, so that the leap day is its last one. */
export function dayNumber({year, month, day}: Day): number {
  const y = month > 2 ? year : year - 1;
  const daysBeforeMonth = Math.floor((153 * (month > 2 ? month - 3 : month + 9) + 2) / 5);
  return 365 * y + Math.floor(y / 4) - Math.floor(y / 100) + Math.floor(y / 400) + daysBeforeMonth + day - 719469;
}

export function dayOfNumber(number: number): Day {
  const days = number + 719468;
  const era = Math.floor(days / 146097);
  const dayOfEra = days - era * 146097;
  const yearOfEra = Math.floor(
    (dayOfEra - Math.floor(dayOfEra / 1460) + Math.floor(dayOfEra / 36524) - Math.floor(dayOfEra / 146096)) / 365,
  );
  const dayOfYear = dayOfEra - (365 * yearOfEra + Math.floor(yearOfEra / 4) - Math.floor(yearOfEra / 100));
  const month = Math.floor((5 * dayOfYear + 2) / 153);
  return {
    year: era * 400 + yearOfEra + (month > 9 ? 1 : 0),
    month: month > 9 ? month - 9 : month + 3,
    day: dayOfYear - Math.floor((153 * month + 2) / 5) + 1,
  };
}

/** Seconds since 1970-01-01 00:00, China standard time. */
export function secondNumber(moment: Moment): number {
  return dayNumber(moment) * 86400 + moment.hour * 3600 + moment.minute * 60 + (moment.second ?? 0);
}

export function momentOfSecond(seconds: number) {
  const day = Math.floor(seconds / 86400);
  const rest = seconds - day * 86400;
  return {
    ...dayOfNumber(day),
    hour: Math.floor(rest / 3600),
    minute: Math.floor(rest / 60) % 60,
    second: Math.floor(rest % 60),
  };
}

/** 0 for Sunday. */
export function weekdayOf(day: Day): number {
  return modulo(dayNumber(day) + 4, 7);
}
