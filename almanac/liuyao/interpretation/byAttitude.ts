import {GENERATED_BY, GENERATES, isClash, isHarmony, OVERCOME_BY, OVERCOMES, relationOf} from '../branches.ts';
import {type Board, isVoid, worldOf} from './board.ts';
import {byChange, byDay, byMonth, conditionOf, type Fact} from './condition.ts';
import {standingOf} from '../strength.ts';
import type {UseGod} from './useGod.ts';

/** How others feel about the asker lies in how their two lines stand to each other: strength says what they can do, not what they want. */
export function byAttitude(board: Board, {bearing, line, isHidden, strength}: UseGod): Fact[] {
  const world = worldOf(board);
  const stance = isHidden ? {...bearing, isMoving: false, isHidden} : line;
  // A line that lies still only frowns.
  const presses = stance.isMoving && conditionOf(stance, board).force > 0;
  // A strong line is only void for the moment: they waver, and may still agree.
  const isHollow = !standingOf(bearing.branch, board.month, board.day).isStrong;
  return [
    line === world && !isHidden
      ? {weight: 4, says: '用神持世，彼此贴近'}
      : bondOf(bearing.branch, world.branch, relationOf(bearing.element, world.element), presses),
    ...(isVoid(bearing.branch, board)
      ? [{weight: -2, says: '对方的爻落空，还没有拿定主意', isFlaw: isHollow, isLimit: true}]
      : []),
    // They may mean well, and do little.
    ...(strength < 0 ? [{weight: -1, says: '对方的爻弱，有心无力', isLimit: true}] : []),
    ...(isVoid(world.branch, board) && line !== world ? [{weight: -1, says: '世爻落空，您自己还在犹豫'}] : []),
    ...[byMonth(bearing, board), byDay(stance, board)].filter(({isFlaw}) => isFlaw),
    // Feelings change as the line does.
    byChange(stance, board),
  ];
}

function bondOf(other: number, world: number, relation: number, presses: boolean): Fact {
  if (isHarmony(other, world)) return {weight: 4, says: '与世爻相合，彼此有情'};
  if (isClash(other, world)) return {weight: -4, says: '与世爻相冲，想的不是一回事'};
  switch (relation) {
    case GENERATES:
      return {weight: 4, says: '来生世爻，对方向着您'};
    case OVERCOMES:
      return presses ? {weight: -3, says: '来克世爻，对方压着您'} : {weight: -2, says: '与世爻相克，对方心里有疙瘩'};
    case OVERCOME_BY:
      return {weight: -2, says: '受世爻克制，对方心里不服'};
    case GENERATED_BY:
      return {weight: 1, says: '得世爻相生，是您付出得多'};
    default:
      return {weight: 2, says: '与世爻比和，彼此不相伤'};
  }
}
