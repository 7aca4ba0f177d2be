import {now} from '../../ground/shell/clock.ts';
import {t} from '../../ground/shell/I18n.ts';
import {counted, timestampFormat as dayText, timestampFormatForSystem} from '../../ground/shell/timeTexts.ts';

/** How long ago, for the rows of lists. The short form of older days leaves out their clock time. */
export const timestampFormat = (time: number, isShort = false) => (isShort ? dayText : timestampFormatForSystem)(time);

const MINUTE = 60_000;
const HOUR = 60 * MINUTE;
const DAY = 24 * HOUR;

/** How long ago somebody was last here. */
export function getOnlineText(lastLogin: number): string {
  const ago = now() - lastLogin;
  const text = (unit: string) => t(`bus.personalCenter.userAttention.${unit}`);
  if (ago >= 30 * DAY) return text('month');
  if (ago >= DAY) return counted(Math.floor(ago / DAY), text('day'));
  if (ago >= HOUR) return counted(Math.floor(ago / HOUR), text('hour'));
  return ago > MINUTE ? counted(Math.floor(ago / MINUTE), text('minute')) : text('second');
}
