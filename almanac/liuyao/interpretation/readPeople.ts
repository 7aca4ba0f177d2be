import {GENERATED_BY, GENERATES, isClash, isHarmony, OVERCOME_BY, OVERCOMES, relationOf} from '../branches.ts';
import {type Board, type Line, responseOf, worldOf} from './board.ts';
import type {Passage} from './interpret.ts';
import {byResult} from './movement.ts';
import {standingOf, sumOf} from './strength.ts';
import type {Subject} from './subjects.ts';

/** The asker against the other side, where the matter has one. */
export function readPeople(board: Board, {other}: Subject): Passage[] {
  if (!other) return [];
  const world = worldOf(board);
  const response = responseOf(board);
  const {code, says} = betweenThem(world, response);
  const text = [
    `世爻${world.name}是您，${standOf(world, board, true)}`,
    `应爻${response.name}是${other}，${standOf(response, board, false)}`,
    says,
  ].join('；');
  return [{label: '世应', code, text: `${text}。`, level: 6}];
}

function standOf(line: Line, board: Board, isAsker: boolean) {
  if (board.voids.includes(line.branch)) {
    return isAsker ? '落空亡，心里其实没有拿定主意' : '落空亡，说的话还没有落到实处';
  }
  const result = byResult(line, board);
  const influences = [...standingOf(line, board), ...(result ? [result] : [])].filter(({says}) => says);
  const strength = sumOf(influences);
  // What counts most, on the side that has the upper hand.
  const [first] = influences.toSorted((a, b) => (strength < 0 ? a.weight - b.weight : b.weight - a.weight));
  return `${first.says}，${strength >= 3 ? '底气足' : strength >= 0 ? '还站得住' : '使不上力'}`;
}

function betweenThem(world: Line, response: Line) {
  if (isHarmony(world.branch, response.branch)) return {code: 1, says: '世应相合，谈得拢'};
  if (isClash(world.branch, response.branch)) return {code: 2, says: '世应相冲，想的不是一回事'};
  switch (relationOf(response.element, world.element)) {
    case GENERATES:
      return {code: 3, says: '应来生世，对方愿意让一步'};
    case OVERCOMES:
      return {code: 4, says: '应来克世，主动权在对方'};
    case OVERCOME_BY:
      return {code: 5, says: '世去克应，主动权在您'};
    case GENERATED_BY:
      return {code: 6, says: '世去生应，您付出得多些'};
    default:
      return {code: 7, says: '世应比和，谁也不压谁'};
  }
}
