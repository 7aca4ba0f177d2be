import {now} from '../../ground/shell/clock.ts';

const DAY = 86_400_000;
const dayOf = (time: number) => new Date(time).toDateString();

/** 0 today, 1 yesterday, 2 long ago, as the phone's calendar has it. */
function getDurationNowDays(time: number) {
  if (dayOf(time) === dayOf(now())) return 0;
  return dayOf(time) === dayOf(now() - DAY) ? 1 : 2;
}

export const getDays = (time: number) => ['今天', '昨天', '更早'][getDurationNowDays(time)];

/** Whether a row of the history begins another of them than the one above it. */
export const isShowDays = (time: number, above: number | undefined) =>
  above === undefined || getDurationNowDays(time) !== getDurationNowDays(above);
