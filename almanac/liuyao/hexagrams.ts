import {BRANCHES} from '../calendar/index.ts';
import {ELEMENTS, elementOf, isClash, isHarmony} from './branches.ts';
import {divineNameData} from './divineNameData.ts';

/**
 * Six lines as one number: the bottom line is the lowest bit, yang is 1. A code text, which begins with the top line, is
 * this number written in binary.
 */
export type Code = number;

export type Line = {stem: string; branch: number; element: number};

export type Hexagram = {
  code: Code;
  name: string;
  /** Name and element of the palace. */
  gong: string;
  element: number;
  /** Place of the world line, 0 at the bottom. */
  world: number;
  /** 1 wandering soul, 2 returning soul */
  youhunguihun: 0 | 1 | 2;
  /** 1 six clashes, 2 six harmonies */
  chonghe: 0 | 1 | 2;
  /** From the bottom up. */
  lines: Line[];
  /** The palace's pure hexagram lends the relations that the lines lack; each hides beneath the line at its own place. */
  hidden: (Line | undefined)[];
};

/**
 * In the order of their numbers (乾一 to 坤八). `stems` and `branches` are those of the doubled trigram, from the bottom
 * up; its lower half is worn below, its upper half above.
 */
export const TRIGRAMS = [
  {name: '乾', image: '天', code: 0b111, element: '金', stems: '甲甲甲壬壬壬', branches: '子寅辰午申戌'},
  {name: '兑', image: '泽', code: 0b011, element: '金', stems: '丁丁丁丁丁丁', branches: '巳卯丑亥酉未'},
  {name: '离', image: '火', code: 0b101, element: '火', stems: '己己己己己己', branches: '卯丑亥酉未巳'},
  {name: '震', image: '雷', code: 0b001, element: '木', stems: '庚庚庚庚庚庚', branches: '子寅辰午申戌'},
  {name: '巽', image: '风', code: 0b110, element: '木', stems: '辛辛辛辛辛辛', branches: '丑亥酉未巳卯'},
  {name: '坎', image: '水', code: 0b010, element: '水', stems: '戊戊戊戊戊戊', branches: '寅辰午申戌子'},
  {name: '艮', image: '山', code: 0b100, element: '土', stems: '丙丙丙丙丙丙', branches: '辰午申戌子寅'},
  {name: '坤', image: '地', code: 0b000, element: '土', stems: '乙乙乙癸癸癸', branches: '未巳卯丑亥酉'},
] as const;

/** By the place in the palace. */
const WORLD = [5, 0, 1, 2, 3, 4, 3, 2];
const WANDERING = 6;
const RETURNING = 7;

const trigramOf = (code: Code) => TRIGRAMS.find(trigram => trigram.code === code)!;

function linesOf(code: Code): Line[] {
  return [0, 1, 2, 3, 4, 5].map(place => {
    const trigram = trigramOf(place < 3 ? code & 7 : code >> 3);
    const branch = BRANCHES.indexOf(trigram.branches[place]);
    return {stem: trigram.stems[place], branch, element: elementOf(branch)};
  });
}

function chongheOf(lines: Line[]): 0 | 1 | 2 {
  const everyPair = (stand: (a: number, b: number) => boolean) =>
    [0, 1, 2].every(place => stand(lines[place].branch, lines[place + 3].branch));
  return everyPair(isClash) ? 1 : everyPair(isHarmony) ? 2 : 0;
}

/** By code. */
export const HEXAGRAMS: Hexagram[] = [];

for (const {gongName, gongValue} of divineNameData) {
  const pure = Number.parseInt(gongValue[0].value, 2);
  const pureLines = linesOf(pure);
  gongValue.forEach(({name, value}, place) => {
    const code = Number.parseInt(value, 2);
    const lines = linesOf(code);
    HEXAGRAMS[code] = {
      code,
      name,
      gong: gongName,
      element: ELEMENTS.indexOf(trigramOf(pure & 7).element),
      world: WORLD[place],
      youhunguihun: place === WANDERING ? 1 : place === RETURNING ? 2 : 0,
      chonghe: chongheOf(lines),
      lines,
      hidden: pureLines.map(line => (lines.some(({element}) => element === line.element) ? undefined : line)),
    };
  });
}
