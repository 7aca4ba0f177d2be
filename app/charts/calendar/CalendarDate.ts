import {makeAutoObservable, observableRef} from 'mobx';
import {
  type Day,
  dayNumber,
  dayOfNumber,
  minuteText,
  type Moment,
  readTime,
  toMoment,
  weekdayOf,
} from '../../../almanac/calendar/index.ts';
import {now} from '../../ground/shell/clock.ts';
import {shownYears} from '../inputs/index.ts';

/** The day that a step to another month leads to: every month has it, and it keeps clear of both ends. */
const MIDDLE = 15;

/** The moment that a calendar shows: the present one, until another is chosen. Every choice goes through `setTime`. */
export class CalendarDate {
  private chosen: Moment | undefined;

  constructor(text = '') {
    this.chosen = readTime(text);
    makeAutoObservable<this, 'chosen'>(this, {chosen: observableRef}, {autoBind: true});
  }

  get date() {
    return this.chosen ?? toMoment(now());
  }

  /** Goes to a date, unless it lies beyond the calendar's years. */
  setTime(date: Moment) {
    const [first, last] = shownYears();
    if (date.year >= first && date.year <= last) this.chosen = date;
  }

  setDay(day: Day) {
    this.setTime({...this.date, ...day});
  }

  step(months: number) {
    const month = this.date.month - 1 + months;
    const year = this.date.year + Math.floor(month / 12);
    this.setDay({year, month: (((month % 12) + 12) % 12) + 1, day: MIDDLE});
  }

  toNow() {
    this.chosen = undefined;
  }

  get text() {
    return minuteText(this.date);
  }

  /** Whole weeks from Sunday on, with the days of the months before and after that fill them. */
  get grid(): Day[] {
    const {year, month} = this.date;
    const first = dayNumber({year, month, day: 1});
    // Month 13 counts as the next January.
    const last = dayNumber({year, month: month + 1, day: 1}) - 1;
    const from = first - weekdayOf(dayOfNumber(first));
    const to = last + 6 - weekdayOf(dayOfNumber(last));
    return Array.from({length: to - from + 1}, (_, index) => dayOfNumber(from + index));
  }
}
