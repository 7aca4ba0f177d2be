import {elementOf, isClash, isExtinctionOf, isHarmony, isTombOf, relationWord} from './branches.ts';

/** The effect of its change on a moving line, such as "化进空": first how the two branches stand, then what weakens it. */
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
  const word = relationWord(elementOf(changed), elementOf(line));
  return word === '比' ? advance(line, changed) : word;
}

/**
 * Within one element the next branch along the circle is an advance, the one before it a retreat. Earth has four branches,
 * but no line turns into the opposite one of them.
 */
const advance = (line: number, changed: number) => ((changed - line + 12) % 12 < 6 ? '进' : '退');
