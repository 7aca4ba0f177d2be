import {BRANCHES} from '../../calendar/names.ts';
import {type Day, dayNumber, dayOfNumber, weekdayOf} from '../../calendar/day.ts';
import {lunarMonths, lunarOf} from '../../calendar/lunar.ts';
import {minorTermBefore, termDay} from '../../calendar/terms.ts';
import {clashOf, elementOf, GENERATES, harmonyOf, isClash, isHarmony, isTombOf, relationOf, SAME} from '../branches.ts';
import type {Subject} from '../asked/Subject.ts';
import {standingOf} from '../strength.ts';
import type {Board} from './board.ts';
import type {Matter} from './matter.ts';
import type {UseGod} from './useGod.ts';

type Timing = {
  /** The branches that bring it. */
  branches: number[];
  why: string;
  /** Something holds it, which no helper opens. */
  isHeld?: boolean;
};

const TOMBS = [1, 4, 7, 10];

/** Two of the twelve branches are left over from ten days: they are void until these are over. */
const daysOfVoid = ({day, voids}: Board) => 10 - ((day - voids[0] + 10) % 12);

/**
 * Time has to lift whatever keeps the use god from working: the void must be filled, the tomb opened, the bond struck apart. A
 * matter of months doesn't wait for a void, which is over within ten days, and nothing comes of a month that breaks its line.
 */
function timingOf({bearing, line, isHidden, movers}: UseGod, board: Board, isQuick: boolean): Timing {
  const {month, day, voids, unions} = board;
  const {branch} = bearing;
  const isUnited = (other: number) =>
    unions.some(({branches}) => [branch, other].every(each => branches.includes(each)));
  const isMoving = !isHidden && line.isMoving;
  // By then another day rules: a clash only stirs what the month backs, and breaks the rest.
  const isStirredByClash = standingOf(branch, month, clashOf(branch)).isStrong;
  if (isQuick && voids.includes(branch)) {
    const struck = clashOf(branch);
    const isInTime = isStirredByClash && stepsTo(struck, day) < daysOfVoid(board);
    return isInTime
      ? {branches: [branch, struck], why: '出空填实，或冲空之时'}
      : {branches: [branch], why: '出空填实之时'};
  }
  if (isClash(branch, month)) return {branches: [harmonyOf(branch), branch], why: '月破之爻，逢合逢值才补得上'};
  if (isHidden) return {branches: [branch, clashOf(line.branch)], why: '伏神逢值出现，或冲开飞神'};
  const {isStrong, day: tie} = standingOf(branch, month, day);
  const tomb = TOMBS.find(
    each =>
      isTombOf(each, branch) &&
      ((each === day && tie !== 'sameKind' && tie !== 'feeds') || (each === line.result?.branch && !isUnited(each))),
  );
  if (tomb !== undefined) return {branches: [clashOf(tomb)], why: `冲开${BRANCHES[tomb]}墓`, isHeld: true};
  if (isMoving && isHarmony(branch, day))
    return {
      branches: isQuick ? [clashOf(branch), clashOf(day)] : [clashOf(day)],
      why: '动而逢合，冲开乃应',
      isHeld: true,
    };
  if (isQuick && line.result && voids.includes(line.result.branch))
    return {branches: [line.result.branch], why: '变爻出空'};
  if (isMoving) return {branches: [harmonyOf(branch), branch], why: '动爻逢合逢值'};
  const helper = movers.find(({effect}) => effect === 'feeds');
  if (!isStrong && helper) return {branches: [helper.line.branch, branch], why: '元神当值来生'};
  if (isStirredByClash && isQuick) return {branches: [clashOf(branch), branch], why: '静爻逢冲逢值'};
  return {
    branches: [branch, backerOf(branch, isQuick ? day : month)],
    why: isStrong ? '静爻逢值，或得生扶' : '用神衰弱，要等当值或得生扶',
  };
}

/** The day on which the next week, month or year begins. Before "the year", spoken in China, is before Spring Festival. */
export function nextOf(span: NonNullable<Subject['within']>, today: Day) {
  const {year, month} = today;
  switch (span) {
    case 'week':
      return dayNumber(today) + 7 - ((weekdayOf(today) + 6) % 7);
    case 'month':
      return dayNumber(month < 12 ? {year, month: month + 1, day: 1} : {year: year + 1, month: 1, day: 1});
    case 'year':
      return dayNumber({year: year + 1, month: 1, day: 1});
    case 'newYear':
      return lunarMonths(lunarOf(today).year + 1)[0].firstDay;
  }
}

const stepsTo = (branch: number, now: number) => (branch - now + 12) % 12;

/** A void line that has backing, or moves, is only not there yet: ten days are the longest that it keeps anybody waiting. */
const isOnlyVoid = ({bearing: {branch}, isHidden, isFlawed}: UseGod, {voids}: Board) =>
  voids.includes(branch) && !isHidden && !isFlawed;

/** The next branch that feeds another one, or is of its kind. */
const backerOf = (branch: number, now: number) =>
  Array.from({length: ROUND}, (_, step) => (now + 1 + step) % ROUND).find(each => {
    const relation = relationOf(elementOf(each), elementOf(branch));
    return each !== branch && !isClash(each, branch) && (relation === GENERATES || relation === SAME);
  })!;
const ROUND = 12;
const HALF = 6;

/** Less of a month than this brings nothing any more. */
const SOME_DAYS = 5;
/** What is slow doesn't come sooner, though its branch rules: it waits until that comes round again. */
const SLOW = {days: 3, months: 1};

/** The dates that bring it, the nearest first, each with the branch that it comes from: "12月30日（午日）". */
export function datesOf({useGod, board, grade, subject}: Matter, theTime: string) {
  const {care, notBefore, within} = subject;
  const today = momentOf(theTime);
  const span = notBefore ?? within;
  // Who hopes for it before a feast that is months away doesn't count the days.
  const isOfDays = subject.isQuick ?? (grade < 3 && !subject.isLifelong && isOnlyVoid(useGod, board));
  const isQuick = isOfDays && !(span && nextOf(span, today) - dayNumber(today) > MANY_DAYS);
  const {branches, why, isHeld} = timingOf(useGod, board, isQuick);
  if (subject.isLifelong) return {dates: yearsOf(branches, today.year), why, isLate: false};
  const now = isQuick ? board.day : board.month;
  const isOver = !isQuick && daysLeft(theTime) < SOME_DAYS;
  const isSlow = !care && grade >= (isQuick ? 2 : 1);
  // Nobody casts a chart for what comes within the hour.
  const isNow = isQuick ? !care && !subject.isToday : isOver;
  const slowly = Math.max(isSlow ? SLOW[isQuick ? 'days' : 'months'] : 0, Number(isNow));
  const firstDay = (steps: number) =>
    isQuick ? dayNumber(today) + steps : dayNumber(termDay(today.year, minorTermBefore(today) + 2 * steps));
  const halfway = isQuick ? 0 : HALF_MONTH;
  // "After the New Year", said in the weeks behind it, is now.
  const isHere = notBefore === 'newYear' && lunarOf(today).month <= FIRST_MONTHS;
  // "Nothing soon" isn't followed by a day in the same week.
  const calm = grade === 3 && !care ? dayNumber(today) + SOON[isQuick ? 'days' : 'months'] : 0;
  const opens = Math.max(calm, notBefore && !isHere ? nextOf(notBefore, today) - halfway : 0);
  const soonest = Array.from({length: DAYS_OF_YEAR}, (_, step) => step).find(
    step => step >= slowly && firstDay(step) >= opens,
  )!;
  const steps = (branch: number) =>
    stepsTo(branch, now) + ROUND * Math.ceil(Math.max(0, soonest - stepsTo(branch, now)) / ROUND);
  const own = [...new Set(branches)].toSorted((a, b) => steps(a) - steps(b));
  // What goes well needn't wait a year for a month that is just over.
  const backer = backerOf(useGod.bearing.branch, (board.month + soonest + ROUND - 1) % ROUND);
  const isFar = !isQuick && grade < 2 && steps(own[0]) > (isHeld ? ROUND : HALF) && steps(backer) < steps(own[0]);
  const ahead = isFar ? [backer] : own;
  const first = steps(ahead[0]);
  return {
    dates: ahead.map(branch => (isQuick ? dayNamed : monthNamed)(branch, steps(branch), theTime, board)),
    why: isFar ? '得生扶即应' : why,
    /** It comes after the week, month or year in which it is hoped for. */
    isLate: Boolean(within) && first > 0 && firstDay(first) >= nextOf(within!, today) - halfway,
  };
}

/** Of the years to come, in which each branch has its own. */
const yearsOf = (branches: number[], thisYear: number) =>
  [...new Set(branches)]
    .map(branch => thisYear + 1 + stepsTo(branch, (thisYear + 1 - FIRST_YEAR) % ROUND))
    .toSorted()
    .map(year => `${year}年`);
/** 子 had it. */
const FIRST_YEAR = 4;

const SOON = {days: 7, months: 20};

const FIRST_MONTHS = 2;
const MANY_DAYS = 45;
const DAYS_OF_YEAR = 366;
/** A month counts to the year in which most of it lies. */
const HALF_MONTH = 15;

/** Things come due that are asked for, or that happen: not how something is, nor what has its day. */
export const comesDue = ({isState, isDated, isChance, asks}: Subject) =>
  !isChance && (asks === 'when' || !(isState || isDated));

/** When to expect it, or to look out for it. */
export function dueAt(matter: Matter, theTime: string): string {
  const {subject, grade} = matter;
  if (!comesDue(subject)) return '';
  const {dates, why} = datesOf(matter, theTime);
  const [first] = dates;
  const when = dates.join('或');
  if (subject.care === 'search') return `${when}前后留意音讯，但不要等到那时再找`;
  if (subject.care === 'health') return `${when}前后留意身体的变化`;
  if (grade === 3) return subject.isUnknown ? '' : `近期没有，${first}再看`;
  return grade === 2 ? `${when}才有可能，${why}` : `${when}，${why}`;
}

const momentOf = (time: string) => {
  const [year, month, day, hour, minute] = time.split(/\D/).map(Number);
  return {year, month, day, hour, minute};
};

/** On 1970-01-01, from which days are counted, 巳 had the day. */
const FIRST_BRANCH = 5;

const dateText = ({month, day}: Day) => `${month}月${day}日`;

/** "12月30日（午日）", counted from the day of the chart, which begins at 23:00 where its owner has it so. */
function dayNamed(branch: number, steps: number, theTime: string, {day}: Board) {
  const civil = dayNumber(momentOf(theTime));
  const cast = (civil + FIRST_BRANCH) % 12 === day ? civil : civil + 1;
  return `${dateText(dayOfNumber(cast + steps))}（${BRANCHES[branch]}日）`;
}

/** The days of the present solar month that are still to come. */
function daysLeft(theTime: string) {
  const cast = momentOf(theTime);
  return dayNumber(termDay(cast.year, minorTermBefore(cast) + 2)) - dayNumber(cast);
}

/** "2027年2月4日至3月5日（寅月）": months of the solar terms. */
function monthNamed(branch: number, steps: number, theTime: string) {
  const cast = momentOf(theTime);
  const term = minorTermBefore(cast) + 2 * steps;
  const from = termDay(cast.year, term);
  const to = dayOfNumber(dayNumber(termDay(cast.year, term + 2)) - 1);
  const name = `（${BRANCHES[branch]}月）`;
  const until = from.year === to.year ? dateText(to) : `${to.year}年${dateText(to)}`;
  return steps === 0 ? `${to.year}年${dateText(to)}以前${name}` : `${from.year}年${dateText(from)}至${until}${name}`;
}
