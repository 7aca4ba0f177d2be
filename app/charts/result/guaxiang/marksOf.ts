import {BRANCHES} from '../../../../almanac/calendar/index.ts';
import type {LyYao} from '../../../../almanac/liuyao/index.ts';
import {LyGuaXiangHelpVm} from '../../paipan/index.ts';
import type {Guaxiang} from './LyGuaxiangVm.ts';

/**
 * What decade, month and day take from a line. The day breaks only what lies still and is weak: a strong line it stirs, and
 * what moves, or comes of moving, it leaves whole.
 */
export function marksOf(
  {zhi, fadong, andong}: LyYao,
  {sizhu = '', xunkong = ''}: Pick<Guaxiang, 'sizhu' | 'xunkong'>,
  moves = fadong === LyGuaXiangHelpVm.DONG,
): string[] {
  const [, , , month, , day] = sizhu.replace(/\s/g, '');
  const opposite = BRANCHES[(BRANCHES.indexOf(zhi) + 6) % 12];
  return [
    ...(xunkong.includes(zhi) ? ['旬空'] : []),
    ...(month === opposite ? ['月破'] : []),
    ...(day === opposite && !moves && !andong ? ['日破'] : []),
  ];
}
