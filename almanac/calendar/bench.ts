/*
 * Measures how long the calendar takes for four pillars and a lunar date, beside lunar-typescript
 * doing the same. Both sides of a row get the same random moments, which differ from run to run.
 */
import {Solar} from 'lunar-typescript';
import {type Moment, momentOfSecond, secondNumber} from './day.ts';
import {lunarOf} from './lunar.ts';
import {pillarsOf} from './pillars.ts';

type Row = {name: string; ours: string; beside: string};

/** Four pillars and lunar date of a moment; the sum keeps the engine from leaving out work that no one reads. */
function ourWork(moment: Moment): number {
  const {year, month, day, hour} = pillarsOf(moment);
  const lunar = lunarOf(moment);
  return year + month + day + hour + lunar.month + lunar.day;
}

function theirWork({year, month, day, hour, minute}: Moment): number {
  const lunar = Solar.fromYmdHms(year, month, day, hour, minute, 0).getLunar();
  const pillars = [lunar.getYearInGanZhiExact(), lunar.getMonthInGanZhiExact(), lunar.getDayInGanZhiExact()];
  // The hour's pillar serves as the separator, so all four texts are used in the sum.
  return pillars.join(lunar.getTimeInGanZhi()).length + lunar.getMonth() + lunar.getDay();
}

export async function bench(): Promise<Row[]> {
  return [
    compare('Four pillars and lunar date, any moment 1901-2099', momentsBetween(1901, 2100)),
    compare('Four pillars and lunar date, moments of one year', momentsBetween(2026, 2027)),
  ];
}

function momentsBetween(firstYear: number, endYear: number): Moment[] {
  // The end is the first second of endYear and is itself never drawn, so 1901 and 2100 cover the
  // years through 2099.
  const [first, end] = [firstYear, endYear].map(year => secondNumber({year, month: 1, day: 1, hour: 0, minute: 0}));
  return Array.from({length: 5000}, () => momentOfSecond(first + Math.floor(Math.random() * (end - first))));
}

function compare(name: string, moments: Moment[]): Row {
  const ours = nanoseconds(ourWork, moments);
  const theirs = nanoseconds(theirWork, moments);
  const times = Math.round(theirs / ours);
  return {
    name,
    ours: `${ours.toFixed(0)} ns`,
    beside: `lunar-typescript ${(theirs / 1000).toFixed(1)} µs, ${times} times as long`,
  };
}

/** For one moment, after a warm-up, over at least 300 ms. */
function nanoseconds(work: (moment: Moment) => number, moments: Moment[]): number {
  let sum = 0;
  const round = () => {
    for (const moment of moments) sum += work(moment);
  };
  // This round is the warm-up: it runs before the clock starts and is not counted in rounds.
  round();
  let rounds = 0;
  const start = performance.now();
  // The clock is read only between whole rounds, so the last one may run past 300 ms; the time is
  // taken again afterwards to include it.
  while (performance.now() - start < 300) {
    round();
    rounds++;
  }
  const taken = performance.now() - start;
  // Reading the sum keeps the work from being dropped, and a single NaN from either side would
  // show here.
  if (!Number.isFinite(sum)) throw new Error('The calendar gave no numbers');
  // Milliseconds become nanoseconds: 300 ms for 60 rounds of 5000 moments is 1000 ns each.
  return (taken * 1e6) / rounds / moments.length;
}
