import {GENERATED_BY, GENERATES, isClash, isHarmony, OVERCOME_BY, OVERCOMES, relationOf} from '../branches.ts';
import {type Board, responseOf, worldOf} from './board.ts';
import {conditionOf, type Fact} from './condition.ts';
import {standingOf} from '../strength.ts';

/** How others feel about the asker lies in how their two lines stand to each other: strength says what they can do, not what they want. */
export function byAttitude(board: Board): Fact[] {
  const [world, response] = [worldOf(board), responseOf(board)];
  const empty = [world, response].filter(({branch}) => board.voids.includes(branch) && !isClash(branch, board.day));
  const isHollow = empty.some(({branch}) => !standingOf(branch, board.month, board.day).isStrong);
  const isWeak = conditionOf(response, board).strength < 0;
  return [
    bondOf(response.branch, world.branch, relationOf(response.element, world.element), isWeak),
    // A strong line is only void for the moment: they waver, and may still agree.
    ...(empty.length ? [{weight: -2, says: '世应有一方落空，还没有拿定主意', isFlaw: isHollow}] : []),
  ];
}

function bondOf(response: number, world: number, relation: number, isWeak: boolean): Fact {
  if (isHarmony(response, world)) return {weight: 4, says: '世应相合，彼此有情'};
  if (isClash(response, world)) return {weight: -4, says: '世应相冲，想的不是一回事'};
  switch (relation) {
    case GENERATES:
      return {weight: 4, says: '应爻生世爻，对方有意迁就'};
    case OVERCOMES:
      return isWeak ? {weight: -1, says: '应爻克世爻而无力，只是不情愿'} : {weight: -3, says: '应爻克世爻，对方压着您'};
    case OVERCOME_BY:
      return {weight: -2, says: '世爻克应爻，对方心里不服'};
    case GENERATED_BY:
      return {weight: 1, says: '世爻生应爻，您多让一步就好'};
    default:
      return {weight: 2, says: '世应比和，彼此不相伤'};
  }
}
