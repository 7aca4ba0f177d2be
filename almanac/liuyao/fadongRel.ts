import {
  elementOf,
  GENERATED_BY,
  GENERATES,
  isClash,
  isExtinctionOf,
  isHarmony,
  isTombOf,
  OVERCOME_BY,
  OVERCOMES,
  relationOf,
} from './branches.ts';

/** What a moving line's change does to it, such as "化进空": first how the two branches stand, then what weakens it. */
export function fadongRelOf(line: number, changed: number, month: number, isVoid: boolean): string {
  const marks = [
    standing(line, changed),
    isHarmony(line, changed) && '合',
    isClash(line, changed) && '反吟',
    isVoid && '空',
    isClash(month, changed) && '破',
    isTombOf(changed, line) && '墓',
    isExtinctionOf(changed, line) && '绝',
  ];
  return `化${marks.filter(Boolean).join('')}`;
}

function standing(line: number, changed: number): string {
  if (line === changed) return '伏吟';
  switch (relationOf(elementOf(changed), elementOf(line))) {
    case GENERATES:
      return '生';
    case OVERCOMES:
      return '克';
    case GENERATED_BY:
      return '泄';
    case OVERCOME_BY:
      return '耗';
    default:
      return advance(line, changed);
  }
}

/**
 * Within one element the next branch along the circle is an advance, the one before it a retreat. Earth has four branches,
 * but no line turns into the opposite one of them.
 */
const advance = (line: number, changed: number) => ((changed - line + 12) % 12 < 6 ? '进' : '退');
