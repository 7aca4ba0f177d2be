import {GENERATES, isClash, isExtinctionOf, isHarmony, isTombOf, OVERCOMES, relationOf, SAME} from '../branches.ts';
import {type Bearing, type Board, isActive, type Line, placeName} from './board.ts';
import {byVoid, type Influence, standingOf, sumOf} from './strength.ts';

/** What a moving line turns into acts on that line alone. */
export function byResult({branch, element, result}: Line, {month, day, voids}: Board): Influence | undefined {
  if (!result) return undefined;
  const into = `化${result.name}`;
  if (result.branch === branch) return {weight: -1, says: `${into}，伏吟不展`, advice: '别在原地打转，换个做法'};
  const relation = relationOf(result.element, element);
  // What is void or broken has no strength to turn back.
  const isHollow = voids.includes(result.branch) || isClash(result.branch, month) || isClash(result.branch, day);
  if (relation === OVERCOMES) {
    return isHollow
      ? {weight: -1, says: `${into}回头克，而克者无力`}
      : {weight: -4, says: `${into}，回头克`, advice: '越动越伤，先停手'};
  }
  if (relation === SAME) {
    return (result.branch - branch + 12) % 12 < 6
      ? {weight: 2, says: `${into}，化进神`}
      : {weight: -2, says: `${into}，化退神`, advice: '趁早定下来，拖久了劲头会退'};
  }
  if (isTombOf(result.branch, branch))
    return {weight: -2, says: `${into}，自入其墓`, advice: '别把自己关在里面，多听一个人的意见'};
  if (relation === GENERATES) {
    return isHollow ? {weight: 0, says: `${into}回头生，而生者未实`} : {weight: 2, says: `${into}，回头生`};
  }
  if (isExtinctionOf(result.branch, branch)) return {weight: -2, says: `${into}，化绝`, advice: '见好就收，别指望后劲'};
  if (isClash(result.branch, branch)) return {weight: -1, says: `${into}反吟，事有反复`, advice: '会有反复，凡事留底'};
  if (voids.includes(result.branch)) return {weight: -1, says: `${into}，化空`, advice: '结果还没落实，留好退路'};
  return {weight: 0, says: into};
}

/** From 0 to 2: a moving line that is broken, empty or turned against itself moves nothing else. */
export function forceOf(line: Line, board: Board): number {
  const strength = sumOf(standingOf(line, board)) + (byResult(line, board)?.weight ?? 0);
  if (strength <= -4) return 0;
  return strength < 0 || byVoid(line, board).weight < 0 ? 1 : 2;
}

export type Mover = {line: Line; relation: number; force: number};

/** The lines that act on another one, each with how it stands to that: they help, harm or drain it. */
export const moversOn = (target: Bearing, board: Board): Mover[] =>
  board.lines
    .filter(line => isActive(line) && line !== target && line.hidden !== target)
    .map(line => ({line, relation: relationOf(line.element, target.element), force: forceOf(line, board)}));

/**
 * An enemy that can feed the helper forgets to harm: where both move, the line is helped twice. An enemy alone harms with all
 * its strength.
 */
export function byMovers(target: Bearing, movers: Mover[]): Influence[] {
  const helper = movers.find(({relation, force}) => relation === GENERATES && force > 0);
  return movers.flatMap(({line, relation, force}) => {
    const name = `${placeName(line)}${line.name}${line.isStirred ? '暗动' : '发动'}`;
    if (relation !== GENERATES && relation !== OVERCOMES) {
      return isHarmony(line.branch, target.branch) && force ? [{weight: 1, says: `${name}来合`}] : [];
    }
    if (!force) return [{weight: 0, says: `${name}，自身无力，${relation === GENERATES ? '生不了' : '克不动'}`}];
    if (relation === GENERATES) return [{weight: force + 1, says: `元神${name}来生`}];
    if (helper) return [{weight: 1, says: `忌神${name}，贪生元神而忘克`}];
    return [{weight: -force - 1, says: `忌神${name}来克`}];
  });
}

/** The ones that most help or harm, to be named in the advice. */
export const helperAmong = (movers: Mover[]) => movers.find(({relation, force}) => relation === GENERATES && force > 0);
export const enemyAmong = (movers: Mover[]) =>
  helperAmong(movers) ? undefined : movers.find(({relation, force}) => relation === OVERCOMES && force > 0);
