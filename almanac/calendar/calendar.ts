import {type Day, dayNumber, dayOfNumber, weekdayOf} from './day.ts';
import {type Festival, festivalOf} from './festivals.ts';
import {civilOf, leapMonthOf, lunarMonthDays, lunarOf} from './lunar.ts';
import {animalOfYear, lunarDayName, lunarMonthName, pairName, SIGNS, WEEKDAYS} from './names.ts';
import {termDay, termOn} from './terms.ts';
import {toMoment, type Time} from './time.ts';

const FIRST_DAY = dayNumber({year: 1900, month: 1, day: 31});
const LAST_DAY = dayNumber({year: 2100, month: 12, day: 31});

export type LunarDate = NonNullable<ReturnType<typeof describe>>;

/**
 * Civil and lunar dates for the day cells and the pickers. Unlike the four pillars, `gzYear` changes with the lunar year
 * and `gzMonth` on the whole day of its solar term.
 */
export const calendar = {
  /** Days of lunar year `year` with its leap month. */
  lYearDays(year: number): number {
    let days = calendar.leapDays(year);
    for (let month = 1; month <= 12; month++) days += lunarMonthDays(year, month);
    return days;
  },

  /** The number of the leap month, 0 in a year without one. */
  leapMonth: leapMonthOf,

  leapDays: (year: number) => lunarMonthDays(year, leapMonthOf(year), true),

  monthDays: (year: number, month: number) => lunarMonthDays(year, month),

  /** Day of the month of a solar term, 1 for 小寒 to 24 for 冬至. */
  getTerm: (year: number, term: number) => termDay(year, term - 1).day,

  lunar: (time: Time) => lunarOf(toMoment(time)),

  getFestival: (time: Time, today: Time = Date.now()): Festival => festivalOf(toMoment(time), toMoment(today).year),

  /** Today without arguments; -1 outside 1900-01-31 to 2100-12-31. */
  solar2lunar(year?: number, month: number | string = 1, day: number | string = 1): LunarDate | -1 {
    const civil = year ? {year, month: Number(month), day: Number(day)} : toMoment(Date.now());
    const number = dayNumber(civil);
    return number >= FIRST_DAY && number <= LAST_DAY ? describe(dayOfNumber(number)) : -1;
  },

  /** -1 for a day that the lunar year does not have as well. */
  lunar2solar(year: number, month: number, day: number, isLeap = false): LunarDate | -1 {
    const civil = civilOf({year, month, day, isLeap});
    return civil ? calendar.solar2lunar(civil.year, civil.month, civil.day) : -1;
  },
};

function describe(civil: Day) {
  const {year, month, day} = civil;
  const lunar = lunarOf(civil);
  const first = 2 * month - 2;
  const firstNode = termDay(year, first).day;
  const secondNode = termDay(year, first + 1).day;
  const term = termOn(civil);
  const weekday = weekdayOf(civil);
  return {
    lYear: lunar.year,
    lMonth: lunar.month,
    lDay: lunar.day,
    isLeap: lunar.isLeap,
    IMonthCn: lunarMonthName(lunar.month, lunar.isLeap),
    IDayCn: lunarDayName(lunar.day),
    Animal: animalOfYear(lunar.year),
    gzYear: pairName(lunar.year - 4),
    gzMonth: pairName((year - 1900) * 12 + month + (day < firstNode ? 11 : 12)),
    gzDay: pairName(dayNumber(civil) + 17),
    cYear: year,
    cMonth: month,
    cDay: day,
    isToday: dayNumber(civil) === dayNumber(toMoment(Date.now())),
    nWeek: weekday || 7,
    ncWeek: `星期${WEEKDAYS[weekday]}`,
    firstNode,
    secondNode,
    lastNode: termDay(year, first - 1).day,
    nextNode: termDay(year, first + 2).day,
    isTerm: term !== undefined,
    Term: term ?? null,
    astro: signOf(month, day),
  };
}

/** The day of each month on which the next sign begins. */
const SIGN_STARTS = [20, 19, 21, 20, 21, 22, 23, 23, 23, 24, 23, 22];

function signOf(month: number, day: number): string {
  return SIGNS[(month - (day < SIGN_STARTS[month - 1] ? 1 : 0)) % 12];
}
