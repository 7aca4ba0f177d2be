import {GENERATES, isHarmony, OVERCOME_BY, OVERCOMES, relationOf} from '../branches.ts';
import {type Bearing, type Board, isActive, type Line, placeName} from './board.ts';
import {conditionOf, type Fact} from './condition.ts';

/** The effect of a moving line on another one. */
export type Effect =
  | 'feeds'
  | 'harms'
  /** It could harm, and feeds the helper instead. */
  | 'turns'
  /** It could feed or harm, and has no strength to. */
  | 'fails'
  | 'joins'
  /** It feeds the enemy that harms. */
  | 'arms'
  /** It acts as one with two others. */
  | 'unites'
  | 'none';

export type Mover = {line: Line; relation: number; effect: Effect; fact: Fact};

/**
 * Weighs the lines that move for a line or against it, once for all that is said of them. An enemy that can feed the helper
 * forgets to harm: if both move, the line is helped twice.
 */
export function moversOn(target: Bearing, board: Board): Mover[] {
  const active = board.lines
    .filter(line => isActive(line) && line !== target && line.hidden !== target)
    .map(line => ({
      line,
      relation: relationOf(line.element, target.element),
      force: conditionOf(line, board).force,
      isUnited: board.unions.some(({branches}) => branches.includes(line.branch)),
    }));
  const acts = (wanted: number) =>
    active.some(({relation, force, isUnited}) => relation === wanted && force > 0 && !isUnited);
  const [isFed, isHarmed] = [acts(GENERATES), acts(OVERCOMES)];
  const effectOf = ({line, relation, force, isUnited}: (typeof active)[number]): Effect => {
    if (isUnited) return 'unites';
    if (relation === GENERATES) return force ? 'feeds' : 'fails';
    if (relation === OVERCOMES) return force ? (isFed ? 'turns' : 'harms') : 'fails';
    if (relation === OVERCOME_BY && force && isHarmed && !isFed) return 'arms';
    return force && isHarmony(line.branch, target.branch) ? 'joins' : 'none';
  };
  return active.map(each => {
    const {line, relation, force} = each;
    const effect = effectOf(each);
    return {line, relation, effect, fact: factOf(line, relation, effect, force)};
  });
}

function factOf(line: Line, relation: number, effect: Effect, force: number): Fact {
  const name = `${placeName(line)}${line.name}${line.isStirred ? '暗动' : '发动'}`;
  switch (effect) {
    case 'feeds':
      return {weight: force + 1, says: `元神${name}来生`};
    case 'harms':
      return {weight: -force - 1, says: `忌神${name}来克`};
    case 'turns':
      return {weight: 1, says: `忌神${name}，贪生元神而忘克`};
    case 'arms':
      return {weight: -force, says: `仇神${name}，助长忌神`};
    case 'joins':
      return {weight: 1, says: `${name}来合`};
    case 'fails':
      // A helper that fails is a lack, an enemy that fails is a relief; neither decides anything.
      return {weight: 0, says: `${name}，自身无力，${relation === GENERATES ? '生不了' : '克不动'}`};
    default:
      return {weight: 0, says: ''};
  }
}
