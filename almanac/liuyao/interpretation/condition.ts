import {BRANCHES} from '../../calendar/names.ts';
import {
  GENERATES,
  isBirthOf,
  isClash,
  isExtinctionOf,
  isHarmony,
  isTombOf,
  OVERCOMES,
  relationOf,
  SAME,
} from '../branches.ts';
import {standingOf} from '../strength.ts';
import {type Bearing, type Board, isVoid} from './board.ts';

/** Something that helps a line or harms it, and how much. */
export type Fact = {
  weight: number;
  says: string;
  /** Advice for when the matter goes badly. */
  advice?: string;
  /** What to mind even if it goes well. */
  caution?: string;
  /** A line that is broken, empty or turned against itself can't carry the matter, whoever helps it. */
  isFlaw?: boolean;
  /** It can go well with this, though never smoothly. */
  isLimit?: boolean;
};

const NOTHING: Fact = {weight: 0, says: ''};

/** A line by itself: what month, day, void and its own change make of it. */
type Condition = {
  facts: Fact[];
  strength: number;
  isFlawed: boolean;
  /** From 0 to 2: how much it does to others when it moves. */
  force: number;
};

type Stance = Bearing & {isMoving: boolean; isHidden?: boolean; result?: Bearing};
type Time = Pick<Board, 'month' | 'day' | 'voids'> & Partial<Pick<Board, 'unions'>>;

/** `isFed`: another line moves to its aid. */
export function conditionOf(line: Stance, time: Time, isFed = false): Condition {
  const facts = [byMonth(line, time), byDay(line, time), byVoid(line, time, isFed), byChange(line, time)].filter(
    ({says}) => says,
  );
  const strength = sumOf(facts);
  const isFlawed = facts.some(({isFlaw}) => isFlaw);
  const isHeld = line.isMoving && isHarmony(line.branch, time.day);
  const force = isFlawed || isHeld || strength < -1 ? 0 : strength < 0 || time.voids.includes(line.branch) ? 1 : 2;
  return {facts, strength, isFlawed, force};
}

export const sumOf = (facts: readonly Fact[]) => facts.reduce((sum, {weight}) => sum + weight, 0);

/** What helps (1) or harms (-1), the weightiest first. */
export const sideOf = (facts: readonly Fact[], sign: 1 | -1) =>
  facts.filter(({weight}) => weight * sign > 0).toSorted((a, b) => (b.weight - a.weight) * sign);

export function byMonth({branch}: Bearing, {month, day}: Pick<Time, 'month' | 'day'>): Fact {
  const name = `${BRANCHES[month]}月`;
  const {month: tie, byMonth: weight} = standingOf(branch, month, day);
  switch (tie) {
    case 'rules':
      return {weight, says: `正当${name}，得令最旺`};
    case 'sameKind':
      return {weight, says: `与${name}同气，得令而旺`};
    case 'feeds':
      return {weight, says: `得${name}相生`};
    case 'clashes':
      return {weight, says: `被${name}冲破，是为月破`, advice: '眼下使不上力，别硬推', isFlaw: true};
    case 'presses':
      return isHarmony(branch, month)
        ? {weight, says: `${name}合中带克`}
        : {weight, says: `受${name}克制`, advice: '眼下不得时，先把准备做好'};
    default:
      // Harmony holds a weak line up.
      return isHarmony(branch, month) ? {weight: 0.5, says: `与${name}相合`} : {weight, says: `在${name}休囚`};
  }
}

export function byDay({branch, isMoving, isHidden}: Stance, {month, day, voids}: Time): Fact {
  const name = `${BRANCHES[day]}日`;
  const {day: tie, month: season, byDay: weight, isStrong} = standingOf(branch, month, day);
  if (tie === 'clashes') {
    if (!isStrong) {
      return isMoving
        ? {weight: weight + 1, says: `动逢${name}冲，衰而不稳`, advice: '一时的劲头靠不住，别急着定下来'}
        : {weight, says: `${name}冲之，衰而日破`, advice: '先别急着定下来', isFlaw: true};
    }
    if (voids.includes(branch)) return {weight, says: `${name}来冲，冲空则实`};
    if (isHidden) return {weight: weight + 1, says: `${name}冲起，得以出头`};
    return isMoving ? {weight, says: `动逢${name}冲，旺而不散`} : {weight: weight + 1, says: `${name}冲之，暗动得力`};
  }
  if (isMoving && isHarmony(branch, day))
    return {weight: -1, says: `动而被${name}合住，要等冲开`, advice: '有人有事绊着，先把它解开'};
  if (tie === 'births') return {weight, says: `长生于${name}`};
  if (tie === 'rules') return {weight, says: `正临${name}，有力`};
  if (tie === 'sameKind') return {weight, says: `得${name}拱扶`};
  if (tie === 'feeds') return {weight, says: `得${name}相生`};
  if (isTombOf(day, branch)) {
    return isStrong
      ? {weight: Math.min(weight, -1), says: `墓于${name}，旺而暂藏`}
      : {weight: -2, says: `衰而入${name}之墓`, advice: '闷着没有用，找个明白人问一问'};
  }
  if (isHarmony(branch, day)) {
    if (tie === 'presses') return {weight: weight + 1, says: `${name}合中带克`};
    return season === 'clashes' ? NOTHING : {weight: 1, says: `得${name}合起`};
  }
  return tie === 'presses' ? {weight, says: `受${name}克制`} : NOTHING;
}

/** A void line without backing is empty indeed. A strong or moving one is only not there yet. */
function byVoid({branch, isMoving}: Stance, time: Time, isFed: boolean): Fact {
  if (!isVoid(branch, time)) return NOTHING;
  const late = {weight: -1, advice: '还没有落到实处，等一等', isLimit: true};
  if (isMoving) return {...late, says: '旬空而动，出空才有力'};
  if (standingOf(branch, time.month, time.day).isStrong) return {...late, says: '虽旬空而有气，出空可用'};
  return isFed
    ? {...late, says: '虽旬空而有元神来生，出空可用'}
    : {weight: -3, says: '旬空无气，是真空', advice: '还没有着落，先别全押在这上面', isFlaw: true};
}

/** Month and day both overcome it. */
const CRUSHED = -4;

/** The result of a moving line's change acts on that line alone, and needs strength of its own to do so. */
export function byChange({branch, element, result}: Stance, {month, day, voids, unions = []}: Time): Fact {
  if (!result) return NOTHING;
  const into = `化${result.name}`;
  // Whoever unites with a line forgets to harm it.
  if (unions.some(({branches}) => branches.includes(branch) && branches.includes(result.branch)))
    return {weight: 0, says: `${into}，同入一局`};
  if (result.branch === branch) return {weight: -1, says: `${into}，伏吟不展`, advice: '别在原地打转，换个做法'};
  const relation = relationOf(result.element, element);
  const {isStrong, month: season, byMonth: ofMonth, byDay: ofDay} = standingOf(result.branch, month, day);
  const isHollow =
    voids.includes(result.branch) ||
    season === 'clashes' ||
    (!isStrong && (isClash(result.branch, day) || ofMonth + ofDay <= CRUSHED));
  const isBacked = standingOf(branch, month, day).isStrong;
  if (relation === OVERCOMES) {
    if (isBacked && isBirthOf(result.branch, branch)) return {weight: 1, says: `${into}，化长生`};
    return isHollow || (isBacked && !isStrong)
      ? {weight: -1, says: `${into}回头克，而克者无力`}
      : {weight: -4, says: `${into}，回头克`, advice: '越用力越吃亏，先缓一缓', isFlaw: true};
  }
  if (relation === SAME) {
    if ((result.branch - branch + 12) % 12 > 6)
      return {weight: -2, says: `${into}，化退神`, caution: '趁早定下来，拖久了劲头会退'};
    return isHollow ? {weight: 0, says: `${into}，化进神而未实`} : {weight: 2, says: `${into}，化进神`};
  }
  // Metal that is strong takes 丑 for its mother, not for its tomb.
  if (isTombOf(result.branch, branch) && !(relation === GENERATES && isBacked))
    return {weight: -2, says: `${into}，自入其墓`, advice: '别把自己关在里面，多听一个人的意见'};
  if (relation === GENERATES) {
    return isHollow ? {weight: 0, says: `${into}回头生，而生者未实`} : {weight: 2, says: `${into}，回头生`};
  }
  if (isHarmony(result.branch, branch)) return {weight: 1, says: `${into}，化合得扶`};
  if (isExtinctionOf(result.branch, branch))
    return {weight: -2, says: `${into}，化绝`, caution: '见好就收，别指望后劲'};
  if (isClash(result.branch, branch)) return {weight: -2, says: `${into}反吟，事有反复`, caution: '会有反复，凡事留底'};
  if (voids.includes(result.branch)) return {weight: -1, says: `${into}，化空`, caution: '结果还没落实，留好退路'};
  return {weight: 0, says: into};
}
