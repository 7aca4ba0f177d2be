const HOUR = 3_600_000;
const DAY = 24 * HOUR;
const BEIJING = 8 * HOUR;

/** When a film may appear at the soonest and at the latest, from now on. */
export const SOONEST = 12 * HOUR;
const DAYS = 30;

const weekdays = '日一二三四五六';
const two = (part: number) => String(part).padStart(2, '0');

/** As the service reads it, wherever the phone is: "2026-12-26 20:00". */
export const minuteOf = (time: number) => new Date(time + BEIJING).toISOString().slice(0, 16).replace('T', ' ');
export const timeOf = (minute: string) => Date.parse(`${minute.replace(' ', 'T')}:00+08:00`);

/** "12-26 20:00" */
export const shortTime = (minute: string) => minute.slice(5);

const MINUTES = [0, 15, 30, 45];

/** The wheels on which a time is chosen, by the days that are open now. */
export function timeWheels(now = Date.now()) {
  const first = Math.floor((now + SOONEST + BEIJING) / DAY);
  const dates = Array.from({length: DAYS}, (_, index) => new Date((first + index) * DAY));
  const dayText = (date: Date) =>
    `${date.getUTCMonth() + 1} 月 ${date.getUTCDate()} 日 周${weekdays[date.getUTCDay()]}`;
  const columns = [
    {label: '日期', rows: dates.map(dayText), share: 2},
    {label: '时', rows: Array.from({length: 24}, (_, hour) => two(hour))},
    {label: '分钟', rows: MINUTES.map(two)},
  ];
  return {
    columns: () => columns,
    /** The wheels as they stand for this time. */
    at(minute: string) {
      const time = timeOf(minute) + BEIJING;
      const day = Math.min(DAYS - 1, Math.max(0, Math.floor(time / DAY) - first));
      return [day, Math.floor(time / HOUR) % 24, Math.floor((time / 60_000) % 60) / 15].map(Math.floor);
    },
    chosen: ([day, hour, quarter]: readonly number[]) =>
      minuteOf((first + day) * DAY + hour * HOUR + MINUTES[quarter] * 60_000 - BEIJING),
  };
}

/** The next full hour that may be chosen. */
export const firstTime = (now = Date.now()) => minuteOf(Math.ceil((now + SOONEST + 60_000) / HOUR) * HOUR);
