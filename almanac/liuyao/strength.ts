import {elementOf, GENERATES, isClash, OVERCOMES, relationOf, SAME} from './branches.ts';

/**
 * How month and day bear on a line. Marks, phrases and readings all take it from here. Schools differ; ours is that of
 * 《增删卜易》:
 * - The day has the same rank as the month: a line that one of them backs holds out against the other.
 * - What the month breaks is of no use within the month; it stays broken only where the day doesn't back it.
 * - The day's clash stirs a still line that the month backs, and breaks a weak one. A moving line it leaves whole, though a
 *   weak one is shaken.
 * - Metal is born in 巳, though fire overcomes it: what the month backs takes such a day for its birth, a weak line for its enemy.
 * - Earth is born and buried with water; a day that backs a line doesn't bury it.
 */
type Tie =
  /** The line's own branch rules. */
  | 'rules'
  | 'sameKind'
  | 'feeds'
  | 'presses'
  | 'clashes'
  /** It presses, and brings forth. */
  | 'births'
  /** The line feeds it, or holds it down: either wears out. */
  | 'drains';

const METAL = 4;
const BIRTH_OF_METAL = 5;

export function tieOf(by: number, line: number): Tie {
  if (by === line) return 'rules';
  if (isClash(by, line)) return 'clashes';
  const relation = relationOf(elementOf(by), elementOf(line));
  if (relation === SAME) return 'sameKind';
  if (relation === GENERATES) return 'feeds';
  return relation === OVERCOMES ? 'presses' : 'drains';
}

const backs = (tie: Tie) => tie === 'rules' || tie === 'sameKind' || tie === 'feeds';

const BY_MONTH: Record<Tie, number> = {
  rules: 3,
  sameKind: 2,
  feeds: 2,
  drains: -1,
  presses: -2,
  clashes: -3,
  births: 1,
};
const BY_DAY: Record<Tie, number> = {rules: 3, sameKind: 2, feeds: 2, drains: 0, presses: -2, clashes: -3, births: 1};

type Standing = {
  month: Tie;
  day: Tie;
  /** The parts of the month and of the day. Together they are never below 0 for a line that either of them backs. */
  byMonth: number;
  byDay: number;
  isStrong: boolean;
};

export function standingOf(line: number, month: number, day: number): Standing {
  const ofMonth = tieOf(month, line);
  const isBackedByMonth = backs(ofMonth);
  const isBorn = isBackedByMonth && elementOf(line) === METAL && day === BIRTH_OF_METAL;
  const ofDay = isBorn ? 'births' : tieOf(day, line);
  const isBackedByDay = backs(ofDay);
  return {
    month: ofMonth,
    day: ofDay,
    byMonth: isBackedByDay ? Math.max(BY_MONTH[ofMonth], -2) : BY_MONTH[ofMonth],
    // A clash only stirs what the month backs.
    byDay: ofDay === 'clashes' && isBackedByMonth ? 0 : BY_DAY[ofDay],
    isStrong: isBackedByDay || isBackedByMonth,
  };
}

/** Marks joined by ",": backed by month or day, by both, or by neither. */
export function wangXiangOf(line: number, month: number, day: number): string {
  const standing = standingOf(line, month, day);
  if (!standing.isStrong) return '休囚死衰弱';
  return backs(standing.month) && backs(standing.day) ? '旺相,过旺' : '旺相';
}

/** The day's clash stirs a still line that the month backs; a weak one it only breaks. */
export function isHiddenMovement(line: number, month: number, day: number): boolean {
  const standing = standingOf(line, month, day);
  return standing.day === 'clashes' && standing.isStrong;
}
