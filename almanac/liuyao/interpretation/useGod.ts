import type {Subject} from '../asked/Subject.ts';
import {elementOf, GENERATES, isClash, type Liuqing, OVERCOMES, relationOf} from '../branches.ts';
import {standingOf} from '../strength.ts';
import {type Bearing, type Board, isActive, type Line, placeName, responseOf, worldOf} from './board.ts';
import {conditionOf, type Fact, sumOf} from './condition.ts';
import {actionsOn, type Mover, type Pull} from './movers.ts';

/** The line that stands for what is asked, or what hides beneath a line. */
export type UseGod = {
  line: Line;
  bearing: Bearing;
  isHidden: boolean;
  movers: Mover[];
  pulls: Pull[];
  facts: Fact[];
  /** Above 0: it can carry the matter. */
  strength: number;
  isFlawed: boolean;
};

export const nameOf = ({line, bearing, isHidden}: UseGod) => `${isHidden ? '伏神' : placeName(line)}${bearing.name}`;

export function findUseGod(board: Board, stands: Subject['line']): UseGod {
  if (stands === '世') return weigh(board, worldOf(board));
  if (stands === '应') return weigh(board, responseOf(board));
  return findRelation(board, stands);
}

function findRelation(board: Board, relation: Liuqing): UseGod {
  const shown = board.lines.filter(({liuqing}) => liuqing === relation);
  if (shown.length) return weigh(board, shown.toSorted((a, b) => claimOf(b, board) - claimOf(a, board))[0]);
  // Its palace's pure hexagram has all five relations: what isn't shown hides somewhere.
  const above = board.lines.find(({hidden}) => hidden?.liuqing === relation)!;
  return weighHidden(board, above, above.hidden!);
}

/**
 * If there are two lines, the moving one is meant, then the asker's own, then the one that month and day point to, be it by
 * breaking it, then the response line, and last the stronger one.
 */
function claimOf(line: Line, {month, day, voids}: Board) {
  const claims = [
    line.isMoving,
    line.isWorld,
    line.branch === month || line.branch === day,
    isActive(line) || voids.includes(line.branch) || isClash(line.branch, month),
    line.isResponse,
  ];
  const {byMonth, byDay} = standingOf(line.branch, month, day);
  return claims.reduce((sum, holds) => sum * 2 + Number(holds), 0) + (byMonth + byDay) / 20;
}

type Actions = Pick<UseGod, 'movers' | 'pulls'>;
const isFed = ({movers, pulls}: Actions) => [...movers, ...pulls].some(({effect}) => effect === 'feeds');
const factsOf = ({movers, pulls}: Actions) => [...movers, ...pulls].map(({fact}) => fact);

/** A line with all that moves for it or against it. */
export function weigh(board: Board, line: Line): UseGod {
  const actions = actionsOn(line, board);
  const {facts: own, isFlawed} = conditionOf(line, board, isFed(actions));
  const facts = [...own, ...factsOf(actions)];
  return {line, bearing: line, isHidden: false, ...actions, facts, strength: sumOf(facts), isFlawed};
}

/**
 * A hidden line has to get past the line above it. Where day or month is of its relation, 《增删卜易》 takes them in its place: nothing
 * covers, empties or breaks them.
 */
function weighHidden(board: Board, line: Line, bearing: Bearing): UseGod {
  const actions = actionsOn(bearing, board);
  const standsIn =
    elementOf(board.day) === bearing.element ? '日辰' : elementOf(board.month) === bearing.element ? '月建' : undefined;
  if (standsIn) {
    const facts = [{weight: 3, says: `${standsIn}就是${bearing.liuqing}，不上卦也有依靠`}, ...factsOf(actions)];
    return {line, bearing, isHidden: true, ...actions, facts, strength: sumOf(facts), isFlawed: false};
  }
  const {facts: own, isFlawed} = conditionOf({...bearing, isMoving: false, isHidden: true}, board, isFed(actions));
  const facts = [
    {weight: -1, says: `不上卦，伏于${placeName(line)}${line.name}之下`},
    ...own,
    byCover(bearing, line, board),
    ...factsOf(actions),
  ];
  return {line, bearing, isHidden: true, ...actions, facts, strength: sumOf(facts), isFlawed};
}

function byCover(hidden: Bearing, cover: Line, {month, day, voids}: Board): Fact {
  if (isClash(cover.branch, day)) return {weight: 1, says: '日辰冲开飞神，伏神容易出头'};
  if (voids.includes(cover.branch) || isClash(cover.branch, month)) return {weight: 1, says: '飞神空破，伏神容易出头'};
  switch (relationOf(cover.element, hidden.element)) {
    case GENERATES:
      return {weight: 1, says: '飞来生伏，得长生之地'};
    case OVERCOMES:
      return {weight: -2, says: '飞来克伏，被压住了'};
    default:
      return {weight: 0, says: ''};
  }
}
