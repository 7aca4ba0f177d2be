import {dayNumber, type Moment, momentOfSecond, secondNumber} from './day.ts';
import {animalOfYear} from './names.ts';

/** A moment that is read, set and moved field by field. Its months run from 0 to 11, as those of the platform's Date. */
export class Calendar {
  static readonly YEAR = 1;
  static readonly MONTH = 2;
  static readonly DATE = 5;
  static readonly DAY_OF_YEAR = 6;
  static readonly HOUR = 10;
  static readonly HOUR_OF_DAY = 11;
  static readonly MINUTE = 12;
  static readonly SECOND = 13;

  static getInstance = () => new Calendar();
  static getAnimals = animalOfYear;

  date: Moment = {year: 1970, month: 1, day: 1, hour: 0, minute: 0};

  setTime(date: Moment) {
    this.date = date;
  }

  getTime(): Moment {
    return this.date;
  }

  /** Parts that are not given stay as they are. Only the day becomes the first, which every month has. */
  set(year: number, month?: number, day = 1, hour?: number, minute?: number, second?: number) {
    const {date} = this;
    this.moveTo({
      year,
      month: month === undefined ? date.month : month + 1,
      day,
      hour: hour ?? date.hour,
      minute: minute ?? date.minute,
      second: second ?? date.second,
    });
  }

  get(field: number): number | undefined {
    const {date} = this;
    switch (field) {
      case Calendar.YEAR:
        return date.year;
      case Calendar.MONTH:
        return date.month - 1;
      case Calendar.DATE:
        return date.day;
      case Calendar.DAY_OF_YEAR:
        return this.dayOfYear(date);
      case Calendar.HOUR_OF_DAY:
        return date.hour;
      case Calendar.MINUTE:
        return date.minute;
      case Calendar.SECOND:
        return date.second ?? 0;
    }
  }

  /** Days, hours and seconds only: a month or a year has no fixed length. */
  add(field: number, amount: number) {
    const seconds = {[Calendar.DATE]: 86400, [Calendar.HOUR]: 3600, [Calendar.SECOND]: 1}[field] ?? 0;
    this.moveTo({...this.date, second: (this.date.second ?? 0) + amount * seconds});
  }

  dayOfYear(date: Moment): number {
    return dayNumber(date) - dayNumber({year: date.year, month: 1, day: 1}) + 1;
  }

  /** Brings overflowing days and seconds into their range. */
  private moveTo(date: Moment) {
    this.date = {...momentOfSecond(secondNumber(date)), millisecond: this.date.millisecond};
  }
}
