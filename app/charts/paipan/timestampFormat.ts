import {t} from '../../ground/shell/I18n.ts';
import {timestampFormatForSystem, timeWord, zeroFill} from '../../ground/shell/timeTexts.ts';

/** How long ago, for the rows of lists. The short form of older days leaves out their clock time, and the year. */
export function timestampFormat(time: number, isShort = false): string {
  const date = new Date(time);
  const now = new Date();
  const yesterday = new Date(now.getFullYear(), now.getMonth(), now.getDate() - 1);
  const isThisYear = date.getFullYear() === now.getFullYear();
  if (date >= yesterday || (isThisYear && !isShort)) return timestampFormatForSystem(time);

  const month = zeroFill(date.getMonth() + 1);
  const day = zeroFill(date.getDate());
  if (isThisYear) return `${month}-${day}`;
  const dayText = month + timeWord('month') + day + timeWord('day');
  return isShort ? dayText : date.getFullYear() + timeWord('year') + dayText;
}

const MINUTE = 60_000;
const HOUR = 60 * MINUTE;
const DAY = 24 * HOUR;

/** How long ago somebody was last here. */
export function getOnlineText(lastLogin: number): string {
  const ago = Date.now() - lastLogin;
  const text = (unit: string) => t(`bus.personalCenter.userAttention.${unit}`);
  if (ago >= 30 * DAY) return text('month');
  if (ago >= DAY) return Math.floor(ago / DAY) + text('day');
  if (ago >= HOUR) return Math.floor(ago / HOUR) + text('hour');
  return ago > MINUTE ? Math.floor(ago / MINUTE) + text('minute') : text('second');
}
