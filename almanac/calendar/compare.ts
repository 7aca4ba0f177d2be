/**
 * Compares the calendar with lunar-typescript and astronomy-engine on every day, solar term and new moon that it covers:
 * `node almanac/calendar/compare.ts` prints what differs.
 */
import {SearchMoonPhase, SearchSunLongitude} from 'astronomy-engine';
import {Solar} from 'lunar-typescript';
import {type Day, dayNumber, dayOfNumber, secondNumber} from './day.ts';
import {civilOf, lunarOf} from './lunar.ts';
import {pairName, TERMS} from './names.ts';
import {pillarsOf} from './pillars.ts';
import {almanacDay} from './tables/lunarMonths.ts';
import {firstYear, lastYear, termInstant} from './terms.ts';
import {readTime} from './time.ts';

const FIRST_DAY = dayNumber({year: firstYear, month: 1, day: 1});
const LAST_DAY = dayNumber({year: lastYear, month: 12, day: 31});
const ZONE = 8 * 3600;

/**
 * Solar terms agree within these seconds. lunar-typescript stays below 4 for the years whose ΔT was measured, and its
 * forecast of ΔT is up to 14 away from ours. astronomy-engine works with a shortened series for the earth.
 */
const TOLERANCE = {lunarTypescript: 15, astronomyEngine: 65};

/** astronomy-engine leaves out the sun's aberration, so that its new moons come some 40 seconds late. */
const NEW_MOON_DELAY = 40;

/** What differs among every `step`-th day, term and new moon. */
export function compare(step = 1): string[] {
  const found: string[] = [];
  for (let day = FIRST_DAY; day <= LAST_DAY; day += step) found.push(...compareDay(day));
  for (let term = firstYear * 24; term < (lastYear + 1) * 24; term += step) {
    found.push(...compareTerm(Math.floor(term / 24), term % 24));
  }
  for (let day = FIRST_DAY; day < LAST_DAY - 30; day += 14 * step) found.push(...compareNewMoon(day));
  return found;
}

function compareDay(number: number): string[] {
  const civil = dayOfNumber(number);
  // Another minute every day, so that all of them come up at all seasons.
  const minutes = Math.abs(number * 7919) % 1440;
  const moment = {...civil, hour: Math.floor(minutes / 60), minute: minutes % 60};
  const theirs = Solar.fromYmdHms(civil.year, civil.month, civil.day, moment.hour, moment.minute, 0).getLunar();

  const lunar = lunarOf(civil);
  const back = civilOf(lunar);
  const {year, month, day, hour} = pillarsOf(moment);
  const ours = [year, month, day, hour, pillarsOf(moment, true).day].map(pairName);
  const pillars = [
    theirs.getYearInGanZhiExact(),
    theirs.getMonthInGanZhiExact(),
    theirs.getDayInGanZhiExact(),
    theirs.getTimeInGanZhi(),
    theirs.getDayInGanZhiExact2(),
  ];
  return [
    ...differs(
      [lunar.year, lunar.isLeap ? -lunar.month : lunar.month, lunar.day],
      [theirs.getYear(), theirs.getMonth(), theirs.getDay()],
    ),
    ...differs([back && dayNumber(back)], [number]),
    ...differs(ours, pillars),
  ].map(difference => `${text(civil)} ${moment.hour}:${moment.minute}: ${difference}`);
}

function compareTerm(year: number, term: number): string[] {
  const ours = termInstant(year, term);
  // Their table of a year begins with the winter solstice of the year before.
  const table = Solar.fromYmd(term === 23 ? year + 1 : year, 6, 15)
    .getLunar()
    .getJieQiTable();
  const theirs = secondNumber(readTime(table[TERMS[term]].toYmdHms())!);
  const sun = SearchSunLongitude((285 + 15 * term) % 360, new Date((ours - ZONE - 5 * 86400) * 1000), 10);
  const seen = sun ? sun.date.getTime() / 1000 + ZONE : Number.NaN;
  const agrees =
    Math.abs(ours - theirs) <= TOLERANCE.lunarTypescript &&
    Math.floor(ours / 86400) === Math.floor(theirs / 86400) &&
    Math.abs(ours - seen) <= TOLERANCE.astronomyEngine;
  return agrees ? [] : [`${year} ${TERMS[term]}: ${ours - theirs} and ${ours - seen} seconds later than theirs`];
}

/** A lunar month has to begin on the day of the next new moon. */
function compareNewMoon(after: number): string[] {
  const moon = SearchMoonPhase(0, new Date(after * 86400000), 40);
  if (!moon) return [`No new moon after day ${after}`];
  const instant = moon.date.getTime() / 1000 + ZONE - NEW_MOON_DELAY;
  const number = almanacDay(instant);
  return differs([lunarOf(dayOfNumber(number)).day], [1]).map(d => `New moon of ${text(dayOfNumber(number))}: ${d}`);
}

function differs(ours: unknown[], theirs: unknown[]): string[] {
  return ours.join(' ') === theirs.join(' ') ? [] : [`${ours.join(' ')}, theirs is ${theirs.join(' ')}`];
}

function text({year, month, day}: Day): string {
  return `${year}-${month}-${day}`;
}

if (import.meta.main) {
  const differences = compare();
  console.log(differences.join('\n'));
  console.log(`${differences.length} differences from ${firstYear} to ${lastYear}`);
}
