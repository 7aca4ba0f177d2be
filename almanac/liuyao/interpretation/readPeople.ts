import type {Subject} from '../asked/Subject.ts';
import {GENERATES, isClash, isHarmony, OVERCOMES, relationOf} from '../branches.ts';
import {isActive, isUnited, isVoid, type Line, placeName, responseOf, worldOf} from './board.ts';
import {conditionOf, type Fact} from './condition.ts';
import type {Passage} from './Passage.ts';
import type {Matter} from './matter.ts';
import {weigh} from './useGod.ts';

/** Somebody who asks for a friend isn't one of the two sides. */
export const toldOf = ({isForFriend}: Subject, text: string) => (isForFriend ? text.replaceAll('您', '当事人') : text);

type Side = {line: Line; facts: Fact[]; isVoid: boolean; isWeak: boolean; strength: number; acts: boolean};

/** The asker against the other side, where the matter has one. */
export function readPeople(matter: Matter): Passage[] {
  const {board, subject, useGod} = matter;
  const own = worldOf(board);
  // A loved one stands in the line that is asked about, others in the response line.
  const isAskedAbout = subject.isOfOther ?? false;
  const other = isAskedAbout ? useGod.line : responseOf(board);
  if (!subject.other || (isAskedAbout && (useGod.isHidden || other === own))) return [];
  const sides = [own, other].map(line => sideOf(line, matter));
  const {code, says} = betweenThem(sides[0], sides[1]);
  const name = `${isAskedAbout ? placeName(other) : '应爻'}${other.name}`;
  const text = `世爻${own.name}是您：${standOf(sides[0])}；${name}是${subject.other}：${standOf(sides[1])}；${says}。`;
  return [{label: '世应', code, text: toldOf(subject, text), level: 6}];
}

function sideOf(line: Line, {board, useGod}: Matter): Side {
  const {force} = conditionOf(line, board);
  const {facts, strength} = line === useGod.line && !useGod.isHidden ? useGod : weigh(board, line);
  const isWeak = strength < 0 || facts.some(({isFlaw}) => isFlaw);
  const acts = isActive(line) && !isUnited(line, board) && force > 0 && !isWeak;
  return {
    line,
    facts,
    strength,
    isWeak,
    acts,
    isVoid: isVoid(line.branch, board),
  };
}

function standOf({facts, strength, isWeak, isVoid}: Side) {
  if (isVoid) return '落空亡，还没有拿定主意';
  // The fact that counts most on the side that has the upper hand.
  const sign = isWeak ? -1 : 1;
  const [first] = facts.toSorted((a, b) => (b.weight - a.weight) * sign);
  // Helpers and enemies are those of the use god everywhere else.
  return `${first.says.replace(/^[元忌仇]神/, '')}，${STANDS[rankOf({isWeak, strength})]}`;
}

const STANDS = ['使不上力', '还站得住', '底气足'];
const rankOf = ({isWeak, strength}: Pick<Side, 'isWeak' | 'strength'>) => (isWeak ? 0 : strength >= 3 ? 2 : 1);

/** Only what moves with strength does anything to the other side; else the stronger one has the better cards. */
function betweenThem(own: Side, other: Side) {
  if (own.isVoid && other.isVoid) return {code: 8, says: '双方都落空，过些天才谈得定'};
  if (own.isVoid || other.isVoid) return {code: 8, says: '有一方落空，过些天才谈得定'};
  if (isHarmony(own.line.branch, other.line.branch)) return {code: 1, says: '两爻相合，还有得谈'};
  if (isClash(own.line.branch, other.line.branch)) return {code: 2, says: '两爻相冲，想的不是一回事'};
  const does = (from: Side, to: Side, relation: number) =>
    from.acts && relationOf(from.line.element, to.line.element) === relation;
  if (does(other, own, GENERATES)) return {code: 3, says: '对方动来相生，愿意让一步'};
  if (does(other, own, OVERCOMES)) return {code: 4, says: '对方动来相克，主动权在对方'};
  if (does(own, other, OVERCOMES)) return {code: 5, says: '您动去相克，主动权在您'};
  if (does(own, other, GENERATES)) return {code: 6, says: '您动去相生，付出得多些'};
  const lead = rankOf(own) - rankOf(other);
  if (lead > 0) return {code: 5, says: '比起来，您这边更有底气'};
  if (lead < 0) return {code: 4, says: '比起来，对方更有底气'};
  return {code: 7, says: own.isWeak ? '两边都没有多少底气' : '两边相当，谁也不压谁'};
}
