import {t} from './I18n.ts';

const MINUTE = 60;
const HOUR = 60 * MINUTE;
const DAY = 24 * HOUR;
const MONTH = 30 * DAY;

export const zeroFill = (part: number) => String(part).padStart(2, '0');

/** The parts of a moment as the phone's clock shows them. */
function read(time: number) {
  const date = new Date(time);
  return {
    year: date.getFullYear(),
    month: zeroFill(date.getMonth() + 1),
    day: zeroFill(date.getDate()),
    clock: `${zeroFill(date.getHours())}:${zeroFill(date.getMinutes())}`,
    date: date.toDateString(),
  };
}

/** What stands behind or before the numbers of a time: "day", "yesterday". */
export const timeWord = (name: string) => t(`public.timePlugln.${name}`);

function recent(seconds: number, hoursUntil: number) {
  if (seconds < MINUTE) return timeWord('just');
  if (seconds < HOUR) return Math.floor(seconds / MINUTE) + timeWord('minuteBefore');
  if (seconds < hoursUntil) return Math.floor(seconds / HOUR) + timeWord('hourBefore');
}

/** How long ago, for rows of a list: the farther away, the coarser. */
export function timestampFormat(time: number) {
  const now = Date.now();
  const near = recent((now - time) / 1000, 12 * HOUR);
  if (near) return near;
  const {year, month, day, clock, date} = read(time);
  if (date === read(now).date) return clock;
  if (date === read(now - DAY * 1000).date) return timeWord('yesterday');
  return year === read(now).year ? month + timeWord('month') + day + timeWord('day') : year + timeWord('year');
}

/** As `timestampFormat`, with the clock time of everything older than five hours. */
export function timestampFormatForSystem(time: number) {
  const now = Math.floor(Date.now() / 1000) * 1000;
  const near = recent((now - time) / 1000, 5 * HOUR);
  if (near) return near;
  const {year, month, day, clock, date} = read(time);
  if (date === read(now).date) return timeWord('today') + clock;
  if (date === read(now - DAY * 1000).date) return timeWord('yesterday') + clock;
  const inYear = month + timeWord('month') + day + timeWord('day') + clock;
  return year === read(now).year ? inYear : year + timeWord('year') + inYear;
}

/** The day has no leading zero; stored texts are written like this. */
export function timestampFormatStr(time: number) {
  const {year, month, day, clock} = read(time);
  return `${year}-${month}-${Number(day)} ${clock}`;
}

export function timestampFormatDateStr(time: number) {
  const {year, month, day} = read(time);
  return `${year}-${month}-${day}`;
}

const UNITS = Object.entries({months: MONTH, days: DAY, hours: HOUR, minutes: MINUTE});

export function durationFormat(seconds: number) {
  const [unit, size] = UNITS.find(([, size]) => seconds >= size) ?? [];
  return size ? Math.floor(seconds / size) + t(`public.timeLong.${unit}`) : seconds + t('public.timeLong.second');
}
