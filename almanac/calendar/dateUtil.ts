import {calendar} from './calendar.ts';
import {type Day, dayNumber, type Moment, secondNumber, weekdayOf} from './day.ts';
import {civilOf} from './lunar.ts';
import {WEEKDAYS} from './names.ts';
import {GanZhi} from './sizhu.ts';
import {formatTime, isCivilDay, readTime, type Time, toMoment} from './time.ts';

const MINUTE_TEXT = 'YYYY-MM-DD HH:mm';

/** The date texts of charts, cards and pickers. `now` is there for callers that know better than the device's clock. */
export const DateUtil = {
  format: formatTime,
  timeStrToDate: readTime,

  getWeekDay(time: Time | string): string {
    const moment = read(time);
    return moment ? `周${WEEKDAYS[weekdayOf(moment)]}` : '';
  },

  isToday: (time: Time, now: Time = Date.now()) => dayNumber(toMoment(time)) === dayNumber(toMoment(now)),

  /** Weeks run from Monday to Sunday. */
  isCurrentWeek: (time: Time, now: Time = Date.now()) => weekOf(toMoment(time)) === weekOf(toMoment(now)),

  /** Whether a weekday such as 周三 has already passed in this week. */
  isFormerly(name: string, now: Time = Date.now()): boolean {
    const weekday = WEEKDAYS.findIndex(day => name === `周${day}`);
    return weekday >= 0 && (weekday || 7) < (weekdayOf(toMoment(now)) || 7);
  },

  /** Null for a text that is no date, or one outside the calendar. The two words come from the language tables. */
  gregorianStrToLunarStr(text: string, words = {year: '年', hour: '时'}): string | null {
    const moment = readTime(text);
    const lunar = moment && isCivilDay(moment) ? calendar.solar2lunar(moment.year, moment.month, moment.day) : -1;
    if (!moment || lunar === -1) return null;
    return `${lunar.lYear}${words.year}${lunar.IMonthCn}${lunar.IDayCn}${GanZhi.hour_zhi[moment.hour]}${words.hour}`;
  },

  /** Empty when the lunar year has no such day or leap month, which the caller should say. Years before 1900 stay lunar. */
  lunarDateToGregorianStr(lunar: string | Moment, isLeap = false, pattern = MINUTE_TEXT): string {
    const moment = typeof lunar === 'string' ? readTime(lunar) : lunar;
    if (!moment) return '';
    if (moment.year < 1900) return typeof lunar === 'string' ? lunar : formatTime(lunar, pattern);
    const civil = civilOf({...moment, isLeap});
    return civil ? formatTime({...moment, ...civil}, pattern) : '';
  },

  /** Whether a lunar day exists in the leap month of that number. */
  isLeapMonth: (lunar: Day) => civilOf({...lunar, isLeap: true}) !== undefined,

  /** How long ago: years, below one year months and at least one; empty for a time to come. */
  dateStrToYear(time: Time | string, now: Time = Date.now()): string {
    const from = read(time);
    const to = toMoment(now);
    if (!from) return '';
    const isMonthFull = secondNumber({...to, year: 0, month: 1}) >= secondNumber({...from, year: 0, month: 1});
    const months = (to.year - from.year) * 12 + to.month - from.month - (isMonthFull ? 0 : 1);
    if (months < 0) return '';
    return months < 12 ? `${months || 1}个月` : `${Math.floor(months / 12)}年`;
  },

  /** The time from `earlier` to `later`, empty when they are the other way round. */
  timeDiffStr(later: Time, earlier: Time): string {
    const seconds = Math.floor(secondNumber(toMoment(later)) - secondNumber(toMoment(earlier)));
    if (seconds < 0) return '';
    const [days, hours, minutes] = [86400, 3600, 60].map(unit => Math.floor(seconds / unit));
    return `${days}天${hours % 24}小时${minutes % 60}分${seconds % 60}秒`;
  },
};

function read(time: Time | string): Moment | undefined {
  return typeof time === 'string' ? readTime(time) : toMoment(time);
}

function weekOf(day: Day): number {
  return Math.floor((dayNumber(day) + 3) / 7);
}
