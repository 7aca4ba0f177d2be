import type {Grade, Subject} from '../asked/Subject.ts';
import {type Asked, subjectOf} from '../asked/subjectOf.ts';
import {GENERATES, isClash, isHarmony, OVERCOME_BY, OVERCOMES, relationOf} from '../branches.ts';
import type {LyGuaxiang} from '../guaxiang.ts';
import {type Board, boardOf, isActive, isVoid, type Line, responseOf, worldOf} from './board.ts';
import {byAttitude} from './byAttitude.ts';
import {type Fact, sumOf} from './condition.ts';
import {findUseGod, type UseGod, weigh} from './useGod.ts';

/**
 * What is asked about, on the scales: the line that stands for it, and everything that helps or harms it. All that is said of a
 * chart is put together from these facts, so that no two sentences judge the same thing differently. `manyCharts.test.ts` finds the
 * chart on which a new sentence contradicts another one.
 *
 * `asked/` finds out what is asked and about whom, also from the question's words. Where lives or health are at stake (`care`),
 * nothing is promised.
 */
export type Matter = {board: Board; subject: Subject; useGod: UseGod; facts: Fact[]; grade: Grade};

export function matterOf(guaxiang: LyGuaxiang, asked: Asked): Matter {
  const board = boardOf(guaxiang);
  const subject = subjectOf(asked);
  const useGod = findUseGod(board, subject.line);
  const ofLine = [
    ...useGod.facts,
    ...byBond(useGod, board, subject),
    byIllness(board, subject),
    byCompanion(board, subject),
    byOther(board, subject),
    ...byPair(useGod, board, subject),
    byToday(useGod, board, subject),
  ];
  const facts = [...(subject.isAttitude ? byAttitude(board, useGod) : ofLine), byPattern(guaxiang, subject)].filter(
    ({weight}) => weight,
  );
  return {board, subject, useGod, facts, grade: gradeOf(facts, useGod, subject.isAttitude)};
}

const WELL = 4;
const HARDLY = -3;

/** A flaw in what carries the matter, or too little strength, isn't made up for by what merely surrounds it. */
function gradeOf(facts: Fact[], {strength}: UseGod, isAttitude = false): Grade {
  const sum = sumOf(facts);
  if (facts.some(({isFlaw}) => isFlaw) || (strength < 0 && !isAttitude)) return sum >= HARDLY ? 2 : 3;
  if (sum >= WELL) return facts.some(({isLimit}) => isLimit) ? 1 : 0;
  return sum >= 0 ? 1 : sum >= HARDLY ? 2 : 3;
}

const NOTHING: Fact = {weight: 0, says: ''};

/**
 * How the matter stands to the asker. Only what moves, or is strong, does anything to them. Between two people it counts for more:
 * somebody in the best of health may still want nothing of the asker.
 */
function byBond({line, bearing, isHidden, strength, isFlawed}: UseGod, board: Board, subject: Subject): Fact[] {
  const world = worldOf(board);
  if (isHidden || subject.line === '世' || subject.isOutOfHand || subject.isTheirs) return [];
  // Nothing comes of a line that can't carry itself.
  if (isFlawed || strength < 0) return [];
  const weight = subject.isOfOther ? 2 : 1;
  if (line === world) return [{weight, says: '用神持世，事在自己手里'}];
  if (isHarmony(bearing.branch, world.branch)) return [{weight, says: '与世爻相合，牵系得住'}];
  if (isClash(bearing.branch, world.branch)) return [{weight: -weight, says: '与世爻相冲，隔着一层'}];
  switch (relationOf(bearing.element, world.element)) {
    case GENERATES:
      return [{weight, says: '来生世爻，事来就人'}];
    case OVERCOMES:
      if (!isActive(line)) return [];
      return [
        subject.isAwaited ? {weight: 1, says: '来克世爻，反主来得快'} : {weight: -1, says: '来克世爻，自己会觉得吃力'},
      ];
    case OVERCOME_BY: {
      // 兄弟 in the asker's line squanders money. If it moves, it has been weighed as an enemy, too.
      if (!(subject.isDealing || subject.isOfOther || subject.isDated)) return [];
      const weighs = isActive(world) ? -1 : -2;
      // 子孙 there scorns an office, however good the office is.
      const scorns = line.liuqing === '官鬼' && !subject.isOfOther && canAct(world, board);
      return [{weight: weighs, says: `${world.liuqing}持世，与用神相克`, isLimit: true, isFlaw: scorns}];
    }
    default:
      return [];
  }
}

const canAct = (line: Line, board: Board) => !isVoid(line.branch, board) && weigh(board, line).strength >= 0;

/** 《黄金策》: who bears the illness in their own line is slow to get rid of it, and who bears the cure there has it at hand. */
function byIllness(board: Board, {care, line}: Subject): Fact {
  if (care !== 'health' || line !== '世') return NOTHING;
  const {liuqing} = worldOf(board);
  if (liuqing === '官鬼') return {weight: -3, says: '官鬼持世，病在自己身上，去得慢', isLimit: true};
  return liuqing === '子孙' ? {weight: 1, says: '子孙持世，自带医药'} : NOTHING;
}

/** What is void today isn't there today, however strong it will be. */
function byToday({bearing: {branch}}: UseGod, board: Board, {isToday}: Subject): Fact {
  if (!isToday || !isVoid(branch, board)) return NOTHING;
  return {weight: -3, says: '今天还在旬空里，使不上力', isFlaw: true};
}

/** A post without its letter, or a good paper without a place, is not settled. */
function byCompanion(board: Board, {companion}: Subject): Fact {
  if (!companion) return NOTHING;
  const {bearing, strength, isFlawed} = findUseGod(board, companion.liuqing);
  const what = `${companion.name}看${bearing.name}`;
  if (isFlawed || strength < -1) return {weight: -2, says: `${what}，受伤难到手`, isLimit: true};
  return strength >= WELL ? {weight: 1, says: `${what}，也有力`} : NOTHING;
}

/** Against an opponent their weakness helps; where they have to do their part it doesn't. */
function byOther(board: Board, {isContest, needsOther}: Subject): Fact {
  if (!isContest && !needsOther) return NOTHING;
  const {strength, isFlawed} = weigh(board, responseOf(board));
  if (needsOther) return isFlawed ? {weight: -2, says: '应爻受伤，对方眼下拿不出什么', isFlaw: true} : NOTHING;
  if (isFlawed || strength < 0) return {weight: 2, says: '对方的应爻无力'};
  return strength >= 3 ? {weight: -3, says: '对方的应爻有力'} : NOTHING;
}

/** Two who want to get together have to be there, and to agree. */
function byPair({line}: UseGod, board: Board, {isOfOther, isUnion, other}: Subject): Fact[] {
  const [world, response] = [worldOf(board), responseOf(board)];
  if (isOfOther) {
    return line !== world && isVoid(world.branch, board)
      ? [{weight: -2, says: '世爻落空，您自己还在犹豫', isLimit: true}]
      : [];
  }
  if (!isUnion || !other) return [];
  if (isClash(world.branch, response.branch)) return [{weight: -2, says: '世应相冲，想的不是一回事'}];
  return isHarmony(world.branch, response.branch) ? [{weight: 1, says: '世应相合，谈得拢'}] : [];
}

/**
 * A chart that changes into six clashes falls apart, and one that changes into six harmonies holds. A chart that only began so is
 * on its way out of it.
 */
function byPattern({zhugua, biangua}: LyGuaxiang, {isUnion, isAttitude, isParting}: Subject): Fact {
  if (isParting && biangua.chonghe)
    return biangua.chonghe === 1 ? {weight: 2, says: '六冲主散，容易断开'} : {weight: -2, says: '六合主合，不容易断开'};
  if (!isUnion && !isAttitude) return NOTHING;
  // It began badly, which tells little of how somebody feels by now.
  const begins = isAttitude ? -1 : -2;
  if (!biangua.chonghe) return zhugua.chonghe === 1 ? {weight: begins, says: '六冲起头，开始不稳'} : NOTHING;
  const comes = zhugua.name === biangua.name ? '卦逢' : '变成';
  return biangua.chonghe === 1
    ? {weight: -3, says: `${comes}六冲，主散`, isFlaw: true}
    : {weight: 2, says: `${comes}六合，主合`};
}
