import {elementOf, GENERATES, isClash, relationOf, SAME} from './branches.ts';

/** A branch backs those of its own element and of the one it generates, but never the branch that it clashes with. */
function backs(branch: number, line: number): boolean {
  const relation = relationOf(elementOf(branch), elementOf(line));
  return (relation === SAME || relation === GENERATES) && !isClash(branch, line);
}

/** Marks joined by ",": backed by month or day, by both, or by neither. */
export function wangXiangOf(line: number, month: number, day: number): string {
  const byMonth = backs(month, line);
  const byDay = backs(day, line);
  if (byMonth && byDay) return '旺相,过旺';
  return byMonth || byDay ? '旺相' : '休囚死衰弱';
}

/** The day's clash stirs a still line that the month backs; a weak one it only breaks. */
export function isHiddenMovement(line: number, month: number, day: number): boolean {
  return isClash(day, line) && backs(month, line);
}
