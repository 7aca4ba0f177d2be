import {BRANCHES} from '../../../../almanac/calendar/index.ts';
import type {LyYao} from '../../../../almanac/liuyao/index.ts';
import {guaxiangRules} from '../../paipan/index.ts';
import type {Guaxiang} from './LyGuaxiangVm.ts';

/**
 * The marks for a line that decade, month or day weakens. The day breaks only a weak line that lies still: it stirs a strong one,
 * and leaves lines that move, or come of moving, whole.
 */
export function marksOf(
  {zhi, fadong, andong}: LyYao,
  {sizhu = '', xunkong = ''}: Pick<Guaxiang, 'sizhu' | 'xunkong'>,
  moves = fadong === guaxiangRules.DONG,
): string[] {
  const [, , , month, , day] = sizhu.replace(/\s/g, '');
  const opposite = BRANCHES[(BRANCHES.indexOf(zhi) + 6) % 12];
  return [
    ...(xunkong.includes(zhi) ? ['旬空'] : []),
    ...(month === opposite ? ['月破'] : []),
    ...(day === opposite && !moves && !andong ? ['日破'] : []),
  ];
}
