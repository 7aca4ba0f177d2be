import type {Moment} from './day.ts';
import {lunarMonthDays, lunarOf} from './lunar.ts';
import {animalOfYear, BRANCHES, lunarDayName, lunarMonthName, pairName} from './names.ts';
import {hourBranch, pillarsOf} from './pillars.ts';
import {minorTermBefore, type Term, termOf} from './terms.ts';

/** One pillar: its stem and its branch. */
export class GanZhi {
  static readonly hour_zhi = Array.from({length: 24}, (_, hour) => BRANCHES[hourBranch(hour)]);

  readonly gan: string;
  readonly zhi: string;

  constructor(pair: number) {
    [this.gan, this.zhi] = pairName(pair);
  }

  toString(): string {
    return this.gan + this.zhi;
  }
}

/** Everything that the calendar shows of one moment. */
export class Sizhu {
  static readonly nlDay = lunarDayName;

  readonly date: Moment;
  readonly year: GanZhi;
  readonly month: GanZhi;
  readonly day: GanZhi;
  readonly hour: GanZhi;
  /** Follows the civil year, while the year pillar changes at 立春. */
  readonly Animal: string;

  /** Solar months begin at a minor term; month 1 and with it the year at 立春. */
  readonly jqYear: number;
  readonly jqMonth: number;
  readonly prevJq: Term;
  readonly nextJq: Term;
  /** The major term of the solar month, which may be still to come. */
  readonly zqName: string;
  readonly zqDate: Term['date'];

  readonly nlMonth: number;
  readonly nlDay: number;
  readonly isLeap: boolean;
  readonly nlBigMonth: boolean;

  constructor(date: Moment, lateZi = false) {
    this.date = date;
    const pillars = pillarsOf(date, lateZi);
    this.year = new GanZhi(pillars.year);
    this.month = new GanZhi(pillars.month);
    this.day = new GanZhi(pillars.day);
    this.hour = new GanZhi(pillars.hour);
    this.Animal = animalOfYear(date.year);

    const term = minorTermBefore(date);
    this.jqYear = term < 2 ? date.year - 1 : date.year;
    this.jqMonth = term < 2 ? term / 2 + 12 : term / 2;
    this.prevJq = termOf(date.year, term);
    this.nextJq = termOf(date.year, term + 2);
    const major = termOf(date.year, term + 1);
    this.zqName = major.name;
    this.zqDate = major.date;

    const lunar = lunarOf(date);
    this.nlMonth = lunar.month;
    this.nlDay = lunar.day;
    this.isLeap = lunar.isLeap;
    this.nlBigMonth = lunarMonthDays(lunar.year, lunar.month, lunar.isLeap) === 30;
  }

  /** The short text under a day of the month calendar. */
  getNongLi(): string {
    return this.nlDay === 1 ? lunarMonthName(this.nlMonth, this.isLeap) : lunarDayName(this.nlDay);
  }

  toString(): string {
    return `${this.year}年${this.month}月${this.day}日${this.hour}时`;
  }
}

export const SolarTerm = {
  getSizhu(year: number, month: number, day: number, hour: number, minute: number, second: number, lateZi = false) {
    return new Sizhu({year, month, day, hour, minute, second}, lateZi);
  },
};
