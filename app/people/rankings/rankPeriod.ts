import {getWeekDayText} from '../../charts/paipan/index.ts';
import {dateStrToLong} from '../../ground/shell/dates.ts';
import {shortDate, timestampFormatDateStr} from '../../ground/shell/timeTexts.ts';

/** The time at which a list was drawn up tells the seven days before it, and when the next one comes. */
export function rankPeriod(rankTime: string) {
  const drawn = new Date(dateStrToLong(rankTime));
  const day = (before: number) => {
    const date = new Date(drawn.getFullYear(), drawn.getMonth(), drawn.getDate() - before);
    return shortDate(timestampFormatDateStr(date.getTime()));
  };
  return {
    updateTime: `${day(7)} – ${day(1)}`,
    updateDay: `每周${getWeekDayText(drawn.getDay())} ${drawn.getHours()} 点`,
  };
}
