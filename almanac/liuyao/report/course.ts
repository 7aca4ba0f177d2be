import {BRANCHES, type Day, dayNumber, dayOfNumber, pillarsOf} from '../../calendar/index.ts';
import {minorTermBefore, termDay} from '../../calendar/terms.ts';
import {isClash} from '../branches.ts';
import {byDay, byMonth, type Fact, sumOf} from '../interpretation/condition.ts';
import type {Matter} from '../interpretation/matter.ts';

/** A month or a day to come, and what it makes of the matter. */
export type Stretch = {
  /** "寅月" or "午日" */
  name: string;
  /** The civil date on which it begins. */
  from: Day;
  /** From −3, when the matter has everything against it, to 3. */
  weight: number;
  says: string;
};

const STRETCHES = 12;
const MOST = 3;

/** How the matter fares from now on: by days where it is decided within days, else by solar months. */
export const courseOf = (matter: Matter, today: Day) =>
  matter.subject.isQuick ? daysFrom(matter, today) : monthsFrom(matter, today);

function monthsFrom(matter: Matter, today: Day): Stretch[] {
  const first = minorTermBefore({...today, hour: 12, minute: 0});
  return Array.from({length: STRETCHES}, (_, index) => {
    const term = first + 2 * index;
    // 小寒 opens the month of 丑. It is weighed by itself: no single day holds for all of it.
    const month = (term / 2 + 13) % 12;
    const facts = [byMonth(matter.useGod.bearing, {month, day: month}), ...onMovers(matter, month)];
    return stretch(`${BRANCHES[month]}月`, termDay(today.year, term), facts);
  });
}

export function daysFrom(matter: Matter, today: Day, count = STRETCHES): Stretch[] {
  const {useGod} = matter;
  const line = {...useGod.bearing, isMoving: useGod.line.isMoving && !useGod.isHidden};
  return Array.from({length: count}, (_, index) => {
    const from = dayOfNumber(dayNumber(today) + index);
    const pillars = pillarsOf({...from, hour: 12, minute: 0});
    const [month, day] = [pillars.month % 12, pillars.day % 12];
    // A line that was void when the chart was cast is filled on its own day, and is told by the day it falls on.
    const facts = [byDay(line, {month, day, voids: []}), ...onMovers(matter, day)];
    return stretch(`${BRANCHES[day]}日`, from, facts);
  });
}

/** Time also strikes what moves for the matter or against it, or comes to its aid. */
const onMovers = ({useGod: {movers}}: Matter, branch: number): Fact[] =>
  movers.flatMap(({line, effect}) => {
    if (effect !== 'feeds' && effect !== 'harms') return [];
    const [name, sign] = effect === 'feeds' ? ['元神', 1] : ['忌神', -1];
    if (line.branch === branch) return [{weight: sign, says: `${name}当值`}];
    return isClash(line.branch, branch) ? [{weight: -sign, says: `${name}${line.name}被冲`}] : [];
  });

function stretch(name: string, from: Day, facts: Fact[]): Stretch {
  const says = facts.map(each => each.says).filter(Boolean);
  const weight = Math.max(-MOST, Math.min(MOST, sumOf(facts)));
  return {name, from, weight, says: says.join('，') || '平平而过'};
}
