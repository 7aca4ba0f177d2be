import {DAY, HOUR} from './limits.ts';
const AHEAD = 8 * HOUR;

/** Days begin at midnight in Beijing, wherever the service runs: "2026-12-23". */
export const dayOf = (time: number) => new Date(time + AHEAD).toISOString().slice(0, 10);
/** "YYYY-MM-DD HH:mm" */
export const minuteOf = (time: number) => new Date(time + AHEAD).toISOString().slice(0, 16).replace('T', ' ');

/** "YYYY-MM-DD HH:mm:ss" */
export const secondOf = (time: number) => new Date(time + AHEAD).toISOString().slice(0, 19).replace('T', ' ');

/** The last Monday's midnight. */
export function weekStart(time: number) {
  const days = Math.floor((time + AHEAD) / DAY);
  // The first day of 1970 was a Thursday.
  return (days - ((days + 3) % 7)) * DAY - AHEAD;
}
