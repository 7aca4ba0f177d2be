import {GENERATES, isClash, isHarmony, OVERCOMES, relationOf, SAME} from '../branches.ts';
import type {LyGuaxiang} from '../guaxiang.ts';
import {type Board, boardOf, placeName, worldOf} from './board.ts';
import {enemyAmong, helperAmong} from './movement.ts';
import {readIllness} from './readIllness.ts';
import {readLines} from './readLines.ts';
import {readPattern} from './readPattern.ts';
import {readPeople} from './readPeople.ts';
import {readPlace} from './readPlace.ts';
import {type Influence, sumOf} from './strength.ts';
import {type Grade, HARM, HELP, type Subject, subjectOf} from './subjects.ts';
import {dayNamed, monthNamed, stepsTo, timingOf} from './timing.ts';
import {type UseGod, findUseGod} from './useGod.ts';

export type Interpretation = {
  /** Names the conclusion: charts that come to the same one can be compared. */
  rule: number;
  label: string;
  text: string;
  /** When to expect it, and what to do; empty where there is nothing to say. */
  yingQi: string;
  advice: string;
  /** 10 and more are read first. */
  level: number;
};

/** What has been asked, and on which civil date ("YYYY-MM-DD …") the chart was cast. */
export type Question = {type1: number; theTime: string};

/** What a part of the reading comes to; `code` tells its conclusions apart. */
export type Passage = {label: string; code: number; text: string; advice?: string; level: number};

/**
 * Reads a chart as the old books teach it: which line stands for the matter, what month and day make of it, what moves for or
 * against it, and when that comes due.
 */
export function interpret(guaxiang: LyGuaxiang, {type1, theTime}: Question): Interpretation[] {
  const matter = matterOf(guaxiang, type1);
  const {board, subject, useGod} = matter;
  const passages = [
    readUseGod(matter),
    ...readPlace(useGod, type1),
    ...readIllness(board, type1),
    readLines(useGod, board),
    ...readPeople(board, subject),
    ...readPattern(useGod, guaxiang, type1),
  ];
  return passages.map(({label, code, text, advice = '', level}, index) => ({
    rule: RULES.indexOf(label) * 10_000 + type1 * 100 + code,
    label,
    text,
    yingQi: index ? '' : dueAt(useGod, board, subject, theTime),
    advice,
    level,
  }));
}

/** What is asked about, on the scales: the line that stands for it, and all that helps or harms it. */
export type Matter = {board: Board; subject: Subject; useGod: UseGod; influences: Influence[]; grade: Grade};

export function matterOf(guaxiang: LyGuaxiang, type1: number): Matter {
  const board = boardOf(guaxiang);
  const subject = subjectOf(type1);
  const useGod = findUseGod(board, type1, guaxiang.yongYao?.liuqing);
  const influences = [
    ...useGod.influences,
    bondOf(useGod, board, subject, guaxiang.yongYao !== undefined),
    companionOf(board, type1, subject),
    unionOf(guaxiang, subject),
  ].filter(({says}) => says);
  return {board, subject, useGod, influences, grade: gradeOf(sumOf(influences))};
}

/** Their places number the rules: new ones come last. */
const RULES = ['', '用神', '动变', '世应', '格局', '方位', '病药'];

function readUseGod({useGod, subject, influences, grade}: Matter): Passage {
  const facts = influences.map(({says}) => says);
  return {
    label: '用神',
    code: grade,
    // The answer comes first, and then how it was found.
    text: `${subject.outcomes[grade]}。\n${subject.name}看${standsFor(useGod)}：${facts.join('；')}。`,
    advice: adviceOf(useGod, subject),
    level: 12,
  };
}

/** "二爻官鬼丑土（应爻）" */
export function standsFor({line, bearing, isHidden}: UseGod) {
  const role = line.isWorld && !isHidden ? '（世爻）' : line.isResponse && !isHidden ? '（应爻）' : '';
  return `${isHidden ? '伏神' : placeName(line)}${bearing.name}${role}`;
}

const gradeOf = (strength: number): Grade => (strength >= 4 ? 0 : strength >= 0 ? 1 : strength >= -3 ? 2 : 3);

/** How the matter stands to the asker, whom the world line stands for. Where they ask about themselves both are the same. */
function bondOf({line, bearing, isHidden}: UseGod, board: Board, {isAwaited}: Subject, isApart: boolean): Influence {
  const world = worldOf(board);
  if (line === world) return isApart && !isHidden ? {weight: 1, says: '用神持世，事在自己手里'} : {weight: 0, says: ''};
  if (isHarmony(bearing.branch, world.branch)) return {weight: 1, says: '与世爻相合，牵系得住'};
  if (isClash(bearing.branch, world.branch)) return {weight: -1, says: '与世爻相冲，合不到一处'};
  switch (relationOf(bearing.element, world.element)) {
    case GENERATES:
      return {weight: 1, says: '来生世爻，事来就人'};
    case OVERCOMES:
      return isAwaited ? {weight: 1, says: '来克世爻，反主来得快'} : {weight: -1, says: '来克世爻，自己会觉得吃力'};
    case SAME:
      return {weight: 0, says: '与世爻比和'};
    default:
      return {weight: 0, says: ''};
  }
}

/** A post without its letter, or a good paper without a place, is not settled. */
function companionOf(board: Board, category: number, {companion}: Subject): Influence {
  if (!companion) return {weight: 0, says: ''};
  const {bearing, strength} = findUseGod(board, category, companion.liuqing);
  const what = `${companion.name}看${bearing.name}`;
  if (strength < -1) return {weight: -2, says: `${what}，受伤难到手`};
  return strength >= 4 ? {weight: 1, says: `${what}，也有力`} : {weight: 0, says: ''};
}

/** What comes to six clashes falls apart, what comes to six harmonies holds. */
function unionOf({zhugua, biangua}: LyGuaxiang, {isUnion}: Subject): Influence {
  if (!isUnion || !biangua.chonghe) return {weight: 0, says: ''};
  const comes = zhugua.name === biangua.name ? '卦逢' : '变成';
  return biangua.chonghe === 1
    ? {weight: -3, says: `${comes}六冲，聚不长`}
    : {weight: 2, says: `${comes}六合，终能相聚`};
}

/** Whoever moves for the matter is to be sought, whoever moves against it to be heeded; else the worst of what weakens it. */
export function adviceOf({movers, influences}: UseGod, {isOutOfHand}: Subject) {
  if (isOutOfHand) return '';
  const helper = helperAmong(movers);
  if (helper) return `${HELP[helper.line.liuqing].advice}。`;
  const enemy = enemyAmong(movers);
  if (enemy) return `${HARM[enemy.line.liuqing].advice}。`;
  const [worst] = influences.filter(({advice}) => advice).toSorted((a, b) => a.weight - b.weight);
  return worst ? `${worst.advice}。` : '';
}

export function dueAt(useGod: UseGod, board: Board, {isQuick}: Subject, theTime: string) {
  const {branches, why} = timingOf(useGod, board);
  const now = isQuick ? board.day : board.month;
  // The nearest first; today's own branch comes again in twelve days.
  const ahead = branches.toSorted((a, b) => stepsTo(a, now) - stepsTo(b, now));
  const named = ahead.map(branch => (isQuick ? dayNamed(branch, board, theTime.slice(0, 10)) : monthNamed(branch)));
  return `${named.join('或')}，${why}`;
}
