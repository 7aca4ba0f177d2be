import {castLiuyao} from '../../almanac/liuyao/castLiuyao.ts';
import type {LyGuaxiang, LyYao} from '../../almanac/liuyao/guaxiang.ts';
import {HEXAGRAMS} from '../../almanac/liuyao/hexagrams.ts';
import {type Look, word, yao} from './look.ts';

/** Six tosses, the top line first: 0 and 1 lie still, 2 and 3 move. */
export const chartOf = (tosses: string, inputTime: string): LyGuaxiang =>
  castLiuyao({qigua: 2, qiguaData: tosses, inputTime}).guaxiang;

/** A chart's lines from the bottom up. */
export const linesOf = ({yaos}: LyGuaxiang['zhugua']) => yaos.toReversed();

export const codeOf = (lines: readonly LyYao[]) =>
  lines.reduce((sum, {yingyang}, place) => sum + (yingyang << place), 0);
export const hexagramNamed = (name: string) => HEXAGRAMS.find(hexagram => hexagram.name === name)!;

type Column = {
  x: number;
  of(line: LyYao, place: number): string;
  color?(line: LyYao, place: number): string;
  size?: number;
};

const PITCH = 56;
export const rowOf = (place: number) => 392 - place * PITCH;

/** A chart as it is written, with so much of it as a lesson has come to. */
export function board(
  look: Look,
  lines: readonly LyYao[],
  {
    x = 330,
    width = 210,
    upTo = 6,
    lit = [],
    columns = [],
  }: {x?: number; width?: number; upTo?: number; lit?: readonly number[]; columns?: readonly Column[]},
) {
  return lines
    .slice(0, upTo)
    .map((line, place) => {
      const y = rowOf(place);
      const color = lit.includes(place) ? look.mark : look.ink;
      const words = columns.map(column =>
        word(column.x, y, column.of(line, place), {
          size: column.size ?? 32,
          color: column.color?.(line, place) ?? color,
        }),
      );
      return yao(x, y, width, line.yingyang === 1, color, 22) + words.join('');
    })
    .join('');
}
