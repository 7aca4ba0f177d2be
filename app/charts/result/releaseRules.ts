import {Config} from './Config.ts';

type Bar = {
  isLogged: boolean;
  isSave: boolean;
  /** The chart has been published. */
  isPaipanType: boolean;
};

/** What the bar at the foot of a chart's page offers. */
export const releaseParts = ({isLogged, isSave, isPaipanType}: Bar) => ({
  save: !isSave || !isLogged,
  release: !isPaipanType || !isLogged,
});

/** Questions are reviewed more slowly at night. The night lasts to the end of its last hour. */
export function getAuditText(hour = new Date().getHours()) {
  const {nightStart, nightEnd} = Config.release.releaseButton;
  if (hour < Number(nightStart) && hour > Number(nightEnd)) return '审核中';
  const end = typeof nightEnd === 'string' ? nightEnd.padStart(2, '0') : nightEnd;
  return `审核中，深夜时间（${nightStart}:00-${end}:00）`;
}
