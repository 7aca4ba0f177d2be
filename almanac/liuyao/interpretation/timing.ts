import {BRANCHES} from '../../calendar/index.ts';
import {elementOf, GENERATES, isClash, isHarmony, isTombOf} from '../branches.ts';
import type {Board} from './board.ts';
import {isBacked} from './strength.ts';
import type {UseGod} from './useGod.ts';

export type Timing = {
  /** The branches that bring it, the likeliest first. */
  branches: number[];
  why: string;
};

const clashOf = (branch: number) => (branch + 6) % 12;
const harmonyOf = (branch: number) => (13 - branch) % 12;
const TOMBS = [1, 4, 7, 10];
/** Where each element is born, in the order of ELEMENTS. Earth goes with water. */
const BIRTHS = [8, 11, 2, 8, 5];

/** What keeps the use god from working is what time has to lift: the void must be filled, the tomb opened, the bond struck apart. */
export function timingOf({bearing, line, isHidden, movers}: UseGod, {month, day, voids}: Board): Timing {
  const {branch} = bearing;
  const isMoving = !isHidden && line.isMoving;
  if (voids.includes(branch)) return {branches: [branch, clashOf(branch)], why: '出空填实，或冲空之时'};
  if (isClash(branch, month)) return {branches: [harmonyOf(branch), branch], why: '月破之爻，逢合逢值才补得上'};
  if (isHidden) return {branches: [branch, clashOf(line.branch)], why: '伏神待值日出现，或冲开飞神'};
  const tomb = isMoving
    ? TOMBS.find(each => isTombOf(each, branch) && (each === day || each === line.result?.branch))
    : undefined;
  if (tomb !== undefined) return {branches: [clashOf(tomb)], why: `冲开${BRANCHES[tomb]}墓`};
  if (isMoving && isHarmony(branch, day)) return {branches: [clashOf(branch), clashOf(day)], why: '动而逢合，冲开乃应'};
  if (line.result && voids.includes(line.result.branch)) return {branches: [line.result.branch], why: '变爻出空'};
  if (isMoving) return {branches: [harmonyOf(branch), branch], why: '动爻逢合逢值'};
  const isBackedNow = isBacked(bearing, month) || isBacked(bearing, day);
  const helper = movers.find(({relation, force}) => relation === GENERATES && force > 0);
  if (!isBackedNow && helper) return {branches: [helper.line.branch, branch], why: '元神当值来生'};
  if (isBackedNow) return {branches: [clashOf(branch), branch], why: '静爻逢冲逢值'};
  return {branches: [branch, BIRTHS[elementOf(branch)]], why: '用神衰弱，要等当值或逢生'};
}

const DAY = 86_400_000;

/** How many days or months lie before the next one of a branch. */
export const stepsTo = (branch: number, now: number) => (branch - now + 12) % 12 || 12;

/** "午日（12月30日）": the next day of that branch after the cast, which was made on a civil date. */
export function dayNamed(branch: number, {day}: Board, castOn: string) {
  const date = new Date(Date.parse(`${castOn}T00:00:00Z`) + stepsTo(branch, day) * DAY);
  return `${BRANCHES[branch]}日（${date.getUTCMonth() + 1}月${date.getUTCDate()}日）`;
}

/** Months of the solar terms: 寅 begins with spring, early in February. */
export const monthNamed = (branch: number) => `${BRANCHES[branch]}月（公历约 ${((branch + 11) % 12) + 1} 月）`;
