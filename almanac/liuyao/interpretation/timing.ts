import {BRANCHES} from '../../calendar/names.ts';
import {type Day, dayNumber, dayOfNumber} from '../../calendar/day.ts';
import {minorTermBefore, termDay} from '../../calendar/terms.ts';
import {elementOf, isClash, isHarmony, isTombOf} from '../branches.ts';
import {standingOf} from '../strength.ts';
import type {Board} from './board.ts';
import type {Matter} from './matter.ts';
import type {UseGod} from './useGod.ts';

type Timing = {
  /** The branches that bring it. */
  branches: number[];
  why: string;
};

const clashOf = (branch: number) => (branch + 6) % 12;
const harmonyOf = (branch: number) => (13 - branch) % 12;
const TOMBS = [1, 4, 7, 10];
/** Where each element is born, in the order of ELEMENTS. Earth goes with water. */
const BIRTHS = [8, 11, 2, 8, 5];

/** Two of the twelve branches are left over from ten days: they are void until these are over. */
const daysOfVoid = ({day, voids}: Board) => 10 - ((day - voids[0] + 10) % 12);

/**
 * Time has to lift whatever keeps the use god from working: the void must be filled, the tomb opened, the bond struck apart. A
 * matter of months doesn't wait for a void, which is over within ten days.
 */
function timingOf({bearing, line, isHidden, movers}: UseGod, board: Board, isQuick: boolean): Timing {
  const {month, day, voids} = board;
  const {branch} = bearing;
  const isMoving = !isHidden && line.isMoving;
  if (isQuick && voids.includes(branch)) {
    const struck = clashOf(branch);
    const isInTime = stepsTo(struck, day) < daysOfVoid(board);
    return isInTime
      ? {branches: [branch, struck], why: '出空填实，或冲空之时'}
      : {branches: [branch], why: '出空填实之时'};
  }
  if (isClash(branch, month)) return {branches: [harmonyOf(branch), branch], why: '月破之爻，逢合逢值才补得上'};
  if (isHidden) return {branches: [branch, clashOf(line.branch)], why: '伏神待值日出现，或冲开飞神'};
  const {isStrong, day: tie} = standingOf(branch, month, day);
  const tomb = TOMBS.find(
    each =>
      isTombOf(each, branch) &&
      ((each === day && tie !== 'sameKind' && tie !== 'feeds') || each === line.result?.branch),
  );
  if (tomb !== undefined) return {branches: [clashOf(tomb)], why: `冲开${BRANCHES[tomb]}墓`};
  if (isMoving && isHarmony(branch, day)) return {branches: [clashOf(branch), clashOf(day)], why: '动而逢合，冲开乃应'};
  if (isQuick && line.result && voids.includes(line.result.branch))
    return {branches: [line.result.branch], why: '变爻出空'};
  if (isMoving) return {branches: [harmonyOf(branch), branch], why: '动爻逢合逢值'};
  const helper = movers.find(({effect}) => effect === 'feeds');
  if (!isStrong && helper) return {branches: [helper.line.branch, branch], why: '元神当值来生'};
  if (isStrong) return {branches: [clashOf(branch), branch], why: '静爻逢冲逢值'};
  return {branches: [branch, BIRTHS[elementOf(branch)]], why: '用神衰弱，要等当值或逢生'};
}

const stepsTo = (branch: number, now: number) => (branch - now + 12) % 12;
const ROUND = 12;

/** The dates that bring it, the nearest first, each with the branch that it comes from: "12月30日（午日）". */
export function datesOf({useGod, board, grade, subject: {isQuick = false, care}}: Matter, theTime: string) {
  const {branches, why} = timingOf(useGod, board, isQuick);
  const now = isQuick ? board.day : board.month;
  // What is slow although its branch rules already has to wait until it comes round again.
  const steps = (branch: number) => stepsTo(branch, now) || (grade < (isQuick ? 2 : 1) || care ? 0 : ROUND);
  const ahead = [...new Set(branches)].toSorted((a, b) => steps(a) - steps(b));
  return {dates: ahead.map(branch => (isQuick ? dayNamed : monthNamed)(branch, steps(branch), theTime, board)), why};
}

/** When to expect it, or to look out for it. */
export function dueAt(matter: Matter, theTime: string): string {
  const {subject, grade} = matter;
  if (subject.isState) return '';
  const {dates, why} = datesOf(matter, theTime);
  const when = dates.join('或');
  if (subject.care === 'search') return `${when}前后留意音讯，但不要等到那时再找`;
  if (subject.care === 'health') return `${when}前后留意身体的变化`;
  if (grade === 3 && subject.isUnknown) return '眼下不见应期';
  return grade === 3 ? `眼下不见应期，${when}再看` : `${when}，${why}`;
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
