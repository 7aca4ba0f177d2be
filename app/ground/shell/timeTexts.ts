import {t} from './I18n.ts';
import {now} from './clock.ts';

const MINUTE = 60;
const HOUR = 60 * MINUTE;
const DAY = 24 * HOUR;

const zeroFill = (part: number) => String(part).padStart(2, '0');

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
const timeWord = (name: string) => t(`public.timePlugln.${name}`);

/** A number with its word. In some languages the word brings the blank along. */
export const counted = (count: number, word: string) => `${count} ${word.trim()}`;

/** Times are told in one way all over the app: 5 分钟前, 今天 05:00, 12-21, 2025-12-21. */
function pastText(time: number, hasClock: boolean) {
  const present = now();
  const seconds = (present - time) / 1000;
  if (seconds < MINUTE) return timeWord('just');
  if (seconds < HOUR) return counted(Math.floor(seconds / MINUTE), timeWord('minuteBefore'));
  if (seconds < 5 * HOUR) return counted(Math.floor(seconds / HOUR), timeWord('hourBefore'));
  const {year, month, day, clock, date} = read(time);
  const near = [present, present - DAY * 1000].findIndex(each => read(each).date === date);
  if (near >= 0) return `${timeWord(near ? 'yesterday' : 'today').trim()} ${clock}`.trim();
  const dayText = shortDate(`${year}-${month}-${day}`);
  return hasClock ? `${dayText} ${clock}` : dayText;
}

/** How long ago, for rows of a list. */
export const timestampFormat = (time: number) => pastText(time, false);

/** The same with the clock time of older days, where somebody may want to know it. */
export const timestampFormatForSystem = (time: number) => pastText(time, true);

/** A written date, which goes without its year in that year. */
export const shortDate = (date: string) =>
  date.startsWith(`${new Date(now()).getFullYear()}-`) ? date.slice(5) : date;

export function timestampFormatDateStr(time: number) {
  const {year, month, day} = read(time);
  return `${year}-${month}-${day}`;
}
