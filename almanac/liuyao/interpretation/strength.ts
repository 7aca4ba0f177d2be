import {BRANCHES} from '../../calendar/index.ts';
import {
  elementOf,
  GENERATED_BY,
  GENERATES,
  isClash,
  isHarmony,
  isTombOf,
  OVERCOMES,
  relationOf,
  SAME,
} from '../branches.ts';
import type {Bearing, Board} from './board.ts';

/** Something that helps a line or harms it, and how much. */
export type Influence = {
  weight: number;
  says: string;
  /** What to make of it, where it is the worst that there is. */
  advice?: string;
};

type Stance = Bearing & {isMoving: boolean};

/** Metal is born in 巳, though fire overcomes it: a backed line takes it for its birth, a weak one for its enemy. */
const METAL = 4;
const BIRTH_OF_METAL = 5;

export const isBacked = ({branch, element}: Bearing, by: number) => {
  const relation = relationOf(elementOf(by), element);
  return !isClash(by, branch) && (relation === SAME || relation === GENERATES);
};

/** The month rules for thirty days, and nothing on the chart outweighs it. */
export function byMonth({branch, element}: Bearing, month: number): Influence {
  const name = `${BRANCHES[month]}月`;
  if (branch === month) return {weight: 3, says: `正当${name}，得令最旺`};
  if (isClash(branch, month)) return {weight: -3, says: `被${name}冲破，是为月破`, advice: '这个月先别定，出月再说'};
  switch (relationOf(elementOf(month), element)) {
    case SAME:
      return {weight: 2, says: `与${name}同气，得令而旺`};
    case GENERATES:
      return {weight: 2, says: `得${name}相生`};
    case OVERCOMES:
      return isHarmony(branch, month)
        ? {weight: -1, says: `${name}合中带克`}
        : {weight: -2, says: `受${name}克制`, advice: '眼下不得时，先做准备'};
    case GENERATED_BY:
      return {weight: -1, says: `在${name}泄气，休而无力`};
    default:
      return {weight: -1, says: `在${name}处囚地`};
  }
}

/** The day rules as strongly as the month, for as long as the matter lasts. Its clash stirs what is strong and breaks what is weak. */
export function byDay(line: Stance, {month, day, voids}: Board): Influence {
  const {branch, element, isMoving} = line;
  const name = `${BRANCHES[day]}日`;
  const isStrong = isBacked(line, month);
  if (branch === day) return {weight: 3, says: `正临${name}，有力`};
  if (isClash(branch, day)) {
    if (voids.includes(branch)) return {weight: 0, says: `${name}来冲，冲空则实`};
    if (isMoving)
      return isStrong
        ? {weight: 0, says: `动逢${name}冲，旺而不散`}
        : {weight: -2, says: `动逢${name}冲散`, advice: '一时的劲头靠不住，别急着表态'};
    return isStrong
      ? {weight: 1, says: `${name}冲之，暗动得力`}
      : {weight: -3, says: `${name}冲之，衰而日破`, advice: '这几天别碰，换个日子再谈'};
  }
  const relation = relationOf(elementOf(day), element);
  if (isTombOf(day, branch) && relation !== GENERATES) {
    return isStrong
      ? {weight: 0, says: `墓于${name}，旺而暂藏`}
      : {weight: -2, says: `衰而入${name}之墓`, advice: '事情闷着没有打开，找个明白人点一下'};
  }
  if (element === METAL && day === BIRTH_OF_METAL && isStrong) return {weight: 1, says: `长生于${name}`};
  if (isHarmony(branch, day)) {
    if (isMoving) return {weight: -1, says: `动而被${name}合住，要等冲开`, advice: '有人有事绊着，先把它解开'};
    return relation === OVERCOMES ? {weight: -1, says: `${name}合中带克`} : {weight: 1, says: `得${name}合起`};
  }
  switch (relation) {
    case SAME:
      return {weight: 2, says: `得${name}拱扶`};
    case GENERATES:
      return {weight: 2, says: `得${name}相生`};
    case OVERCOMES:
      return {weight: -2, says: `受${name}克制`};
    default:
      return {weight: 0, says: ''};
  }
}

/** What has no backing is empty indeed; what is strong or moves is only not there yet. */
export function byVoid(line: Stance, {month, day, voids}: Board): Influence {
  if (!voids.includes(line.branch) || isClash(line.branch, day)) return {weight: 0, says: ''};
  if (line.isMoving) return {weight: -1, says: '旬空而动，出空才有力', advice: '话说在前头，事还没落实，等一等'};
  return isBacked(line, month) || isBacked(line, day)
    ? {weight: -1, says: '虽旬空而有气，出空可用', advice: '还没有落到实处，等一等再投入'}
    : {weight: -3, says: '旬空无气，是真空', advice: '没有着落的事，别先投入'};
}

export const sumOf = (influences: Influence[]) => influences.reduce((sum, {weight}) => sum + weight, 0);

/** How a line stands by itself. */
export const standingOf = (line: Stance, board: Board) => [
  byMonth(line, board.month),
  byDay(line, board),
  byVoid(line, board),
];
