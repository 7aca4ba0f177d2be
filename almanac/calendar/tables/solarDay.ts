import {TERMS} from '../names.ts';
import {deltatT2, J2000, jiaoCal} from './ephemeris.ts';

const GREGORIAN_SINCE = 2299161;
const SPRING_EQUINOX = 5;

/** A date and time of the Julian and, from 1582-10-15 on, the Gregorian calendar; years count 1, 0, -1. */
export class SolarDay {
  Y = 2000;
  M = 1;
  D = 1;
  h = 12;
  m = 0;
  s = 0;

  /** The Julian day; `withDeltaT` turns universal into dynamical time. */
  toJD(withDeltaT = false): number {
    const {Y, M, D, h, m, s} = this;
    const [year, month] = M <= 2 ? [Y - 1, M + 12] : [Y, M];
    const century = Math.floor(year / 100);
    const gregorian = Y * 372 + M * 31 + D >= 588829 ? 2 - century + Math.floor(century / 4) : 0;
    const days = Math.floor(365.2500001 * (year + 4716)) + Math.floor(30.6 * (month + 1)) + D + gregorian;
    const jd = days + ((s / 60 + m) / 60 + h) / 24 - 1524.5;
    return withDeltaT ? jd + deltatT2(jd - J2000) : jd;
  }

  /** `withDeltaT` turns dynamical into universal time. */
  setFromJD(jd: number, withDeltaT = false): this {
    const days = jd + 0.5 - (withDeltaT ? deltatT2(jd - J2000) : 0);
    let day = Math.floor(days);
    let rest = (days - day) * 24;
    if (day >= GREGORIAN_SINCE) {
      const century = Math.floor((day - 1867216.25) / 36524.25);
      day += 1 + century - Math.floor(century / 4);
    }
    day += 1524;
    const year = Math.floor((day - 122.1) / 365.25);
    day -= Math.floor(365.25 * year);
    const month = Math.floor(day / 30.6001);
    this.D = day - Math.floor(month * 30.6001);
    this.M = month > 13 ? month - 13 : month - 1;
    this.Y = year - (this.M <= 2 ? 4715 : 4716);
    this.h = Math.floor(rest);
    rest = (rest - this.h) * 60;
    this.m = Math.floor(rest);
    this.s = (rest - this.m) * 60;
    return this;
  }

  /** Reads "20240204 162708". */
  setFromStr(text: string): this {
    const [Y, M, D, h, m, s] = [
      [0, 4],
      [4, 6],
      [6, 8],
      [9, 11],
      [11, 13],
      [13, 15],
    ].map(([from, to]) => Number(text.slice(from, to)));
    return Object.assign(this, {Y, M, D, h, m, s});
  }

  /** To the nearest second, which may make the last hour 24. */
  toStr(): string {
    const seconds = Math.floor(this.s + 0.5) + this.m * 60 + this.h * 3600;
    const [h, m, s] = [Math.floor(seconds / 3600), Math.floor(seconds / 60) % 60, seconds % 60];
    const [month, day, ...time] = [this.M, this.D, h, m, s].map(field => String(field).padStart(2, '0'));
    return `${String(this.Y).padStart(5)}-${month}-${day} ${time.join(':')}`;
  }
}

/** The solar terms from the spring equinox of a year on, in China standard time and in dynamical time. */
export function JQtest(year: number): string[] {
  return Array.from({length: 24}, (_, index) => {
    const found = jiaoCal(365.2422 * (year - 2000) + 15.2 * index, 15 * index, 'sun') + J2000 + 1 / 3;
    const [civil, dynamical] = [true, false].map(withDeltaT => new SolarDay().setFromJD(found, withDeltaT).toStr());
    return `${TERMS[(index + SPRING_EQUINOX) % 24]} : ${civil} ${dynamical}`;
  });
}
