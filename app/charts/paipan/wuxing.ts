import {BRANCHES} from '../../../almanac/calendar/index.ts';
import type {Wuxing} from '../../../almanac/liuyao/index.ts';

/** The relation of one element to another. */
const REL5 = {REL5_SHEN: 1, REL5_XIE: -2, REL5_KE: -3} as const;
type Rel5 = (typeof REL5)[keyof typeof REL5] | 0 | -1;

/** The order in which each brings forth the next, and the last the first again. */
const wuxings = [
  {id: 1, name: '水'},
  {id: 2, name: '木'},
  {id: 3, name: '火'},
  {id: 4, name: '土'},
  {id: 5, name: '金'},
] as const satisfies readonly {name: Wuxing; [field: string]: unknown}[];

export const WuXing = {
  ...REL5,

  getWuxing: (name: string | undefined) => wuxings.find(wuxing => wuxing.name === name),

  /** 1 the first brings forth the second, -3 overcomes it, 0 they are the same; -1 and -2 the other way round. */
  getRelationOfWuxing(first: string | undefined, second: string | undefined): Rel5 | undefined {
    const from = WuXing.getWuxing(first);
    const to = WuXing.getWuxing(second);
    if (!from || !to) return undefined;
    const steps = (to.id - from.id + 5) % 5;
    return (steps > 1 ? steps - 5 : steps) as Rel5;
  },
};

const ELEMENTS_OF_BRANCHES: readonly string[] = [...'水土木木土火火土金金土水'];

export const Zhi = {
  diZhi: [...BRANCHES].map((name, index) => ({
    name,
    wuxing: ELEMENTS_OF_BRANCHES[index] as Wuxing,
    num: index + 1,
    yingyang: (index + 1) % 2,
  })),
};

export const tianGan = [
  {name: '甲', wuxing: '木', num: 1, yingyang: 1},
  {name: '乙', wuxing: '木', num: 2, yingyang: 0},
  {name: '丙', wuxing: '火', num: 3, yingyang: 1},
  {name: '丁', wuxing: '火', num: 4, yingyang: 0},
  {name: '戊', wuxing: '土', num: 5, yingyang: 1},
  {name: '己', wuxing: '土', num: 6, yingyang: 0},
  {name: '庚', wuxing: '金', num: 7, yingyang: 1},
  {name: '辛', wuxing: '金', num: 8, yingyang: 0},
  {name: '壬', wuxing: '水', num: 9, yingyang: 1},
  {name: '癸', wuxing: '水', num: 10, yingyang: 0},
] as const;
