import {ELEMENTS, GENERATES, isHarmony, OVERCOME_BY, OVERCOMES, relationOf, SAME} from '../branches.ts';
import {type Bearing, type Board, isActive, isUnited, type Line, placeName, type Union} from './board.ts';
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
  /** It draws the line into a union of another element. */
  | 'drains'
  | 'none';

export type Mover = {
  line: Line;
  relation: number;
  effect: Effect;
  /** Something else that moves holds it down. */
  isChecked?: boolean;
  fact: Fact;
};

/** What three united branches do to a line. */
export type Pull = {union: Union; effect: Effect; fact: Fact};

/** What acts in a chart: a line that moves by itself, or a union. */
type Actor = {element: number; force: number; line?: Line; union?: Union};

const OF_UNION = 3;

function actorsIn(board: Board): Actor[] {
  const lines = board.lines
    .filter(line => isActive(line) && !isUnited(line, board))
    .map(line => ({line, element: line.element, force: conditionOf(line, board).force}));
  return [...lines, ...board.unions.map(union => ({union, element: union.element, force: OF_UNION}))];
}

/**
 * Weighs all that moves for a line or against it, once for whatever is said of it. An enemy that can feed the helper forgets to
 * harm: if both move, the line is helped twice. So does whoever holds one of them down.
 */
export function actionsOn(target: Bearing, board: Board): {movers: Mover[]; pulls: Pull[]} {
  const all = actorsIn(board).filter(({line}) => !line || (line !== target && line.hidden !== target));
  const moves = (element: number) => all.some(each => each.force > 0 && each.element === element % ELEMENTS.length);
  const isHeld = ({element}: Actor) =>
    all.some(({element: from, force}) => force > 1 && relationOf(from, element) === OVERCOMES && !moves(from + 1));
  const [isFed, isHarmed] = [moves(target.element + 4), moves(target.element + 3)];
  const effectOf = (relation: number, force: number): Effect => {
    if (relation === GENERATES) return force ? 'feeds' : 'fails';
    if (relation === OVERCOMES) return force ? (isFed ? 'turns' : 'harms') : 'fails';
    return relation === OVERCOME_BY && force && isHarmed && !isFed ? 'arms' : 'none';
  };
  const movers = board.lines
    .filter(line => isActive(line) && line !== target && line.hidden !== target)
    .map((line): Mover => {
      const relation = relationOf(line.element, target.element);
      const actor = all.find(each => each.line === line);
      if (!actor) return {line, relation, effect: 'unites', fact: NOTHING};
      const isChecked = actor.force > 0 && isHeld(actor);
      const force = actor.force - Number(isChecked);
      const plain = effectOf(relation, force);
      const effect = plain === 'none' && force && isHarmony(line.branch, target.branch) ? 'joins' : plain;
      return {line, relation, effect, isChecked, fact: factOf({line, relation, isChecked}, effect, force)};
    });
  const pulls = board.unions.map((union): Pull => {
    const relation = relationOf(union.element, target.element);
    const plain = relation === SAME ? 'feeds' : effectOf(relation, OF_UNION);
    const effect = plain === 'none' && union.branches.includes(target.branch) ? 'drains' : plain;
    const force = isHeld({union, element: union.element, force: OF_UNION}) ? 1 : OF_UNION;
    return {union, effect, fact: pullOf(union, effect, force)};
  });
  return {movers, pulls};
}

const NOTHING: Fact = {weight: 0, says: ''};

function pullOf({name}: Union, effect: Effect, force: number): Fact {
  switch (effect) {
    case 'feeds':
      return {weight: force + 1, says: `${name}来助`};
    case 'harms':
      return {weight: -force - 1, says: `${name}来克`};
    case 'turns':
      return {weight: 1, says: `${name}，贪生元神而忘克`};
    case 'arms':
      return {weight: -2, says: `${name}，助长忌神`};
    case 'drains':
      return {weight: -1, says: `${name}，用神的力气被带走`};
    default:
      return NOTHING;
  }
}

function factOf({line, relation, isChecked}: Omit<Mover, 'effect' | 'fact'>, effect: Effect, force: number): Fact {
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
      return {
        weight: 0,
        says: `${name}，自身${isChecked ? '受制' : '无力'}，${relation === GENERATES ? '生不了' : '克不动'}`,
      };
    default:
      return NOTHING;
  }
}
