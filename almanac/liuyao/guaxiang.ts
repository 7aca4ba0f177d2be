import {BRANCHES, type Pillars, pairName} from '../calendar/index.ts';
import {type BranchRelations, branchRelationsOf} from './branchRelations.ts';
import type {Asked} from './asked/subjectOf.ts';
import {ELEMENTS, LIUQING, type Liuqing, relationOf} from './branches.ts';
import {fadongRelOf} from './fadongRel.ts';
import {type Hexagram, HEXAGRAMS, type Line} from './hexagrams.ts';
import type {Cast} from './methods.ts';
import {type Shensha, shenshaOf} from './shensha.ts';
import {isHiddenMovement, wangXiangOf} from './strength.ts';
import {yongYaoOf} from './yongYao.ts';

export type {Liuqing} from './branches.ts';

const LIUSHEN = ['青龙', '朱雀', '勾陈', '螣蛇', '白虎', '玄武'] as const;
/** By the day stem, the spirit of the bottom line. */
const FIRST_SPIRIT = [0, 0, 1, 1, 2, 3, 4, 4, 5, 5];

type Liushen = (typeof LIUSHEN)[number];
export type Wuxing = (typeof ELEMENTS)[number];

export type Fushen = {liuqing: Liuqing; zhi: string; wuxing: Wuxing; gan: string};

export type LyYao = Fushen & {
  /** 1 for yang */
  yingyang: 0 | 1;
  /** 1 for moving */
  fadong: 0 | 1;
  /** 1 world line, 2 response line */
  shiying: 0 | 1 | 2;
  liushen: Liushen;
  /** Marks joined by ",". */
  wangXiang: string;
  andong: boolean;
  /** Empty unless the line moves. */
  fadongRel: string;
  /** An empty record when nothing hides beneath the line. */
  fushen: Partial<Fushen>;
};

export type LyGua = {
  name: string;
  gong: string;
  /** 1 wandering soul, 2 returning soul */
  youhunguihun: 0 | 1 | 2;
  /** 1 six clashes, 2 six harmonies */
  chonghe: 0 | 1 | 2;
  /** Top line first. */
  yaos: LyYao[];
};

export type LyGuaxiang = {
  zhugua: LyGua;
  /** The same lines as the main hexagram when none moves. */
  biangua: LyGua;
  sizhu: string;
  xunkong: string;
  /** Month and day: the year stands in `sizhu`. */
  nongli: string;
  shensha: Shensha[];
  rel: BranchRelations;
  /** Missing when the world line stands for what is asked. */
  yongYao?: {liuqing: Liuqing};
};

export function guaxiangOf({main, moving}: Cast, pillars: Pillars, nongli: string, asked: Asked): LyGuaxiang {
  const hexagram = HEXAGRAMS[main];
  const changed = HEXAGRAMS[main ^ moving];
  const month = pillars.month % 12;
  const day = pillars.day % 12;
  const firstSpirit = FIRST_SPIRIT[pillars.day % 10];
  const firstVoid = firstVoidOf(pillars.day);
  const isMoving = (place: number) => ((moving >> place) & 1) === 1;

  const stillYaoOf = ({code, lines, world}: Hexagram, place: number): LyYao => ({
    ...bearingOf(lines[place], hexagram),
    yingyang: (code >> place) & 1 ? 1 : 0,
    fadong: 0,
    shiying: place === world ? 1 : place === (world + 3) % 6 ? 2 : 0,
    liushen: LIUSHEN[(firstSpirit + place) % 6],
    wangXiang: wangXiangOf(lines[place].branch, month, day),
    andong: false,
    fadongRel: '',
    fushen: {},
  });

  const mainYaoOf = (place: number): LyYao => {
    const yao = stillYaoOf(hexagram, place);
    const {branch} = hexagram.lines[place];
    const hidden = hexagram.hidden[place];
    if (hidden) yao.fushen = bearingOf(hidden, hexagram);
    if (isMoving(place)) {
      const result = changed.lines[place].branch;
      yao.fadong = 1;
      yao.fadongRel = fadongRelOf(branch, result, month, result === firstVoid || result === firstVoid + 1);
    } else {
      yao.andong = isHiddenMovement(branch, month, day);
    }
    return yao;
  };

  return {
    zhugua: guaOf(hexagram, mainYaoOf),
    biangua: guaOf(changed, place => stillYaoOf(changed, place)),
    sizhu: [pillars.year, pillars.month, pillars.day, pillars.hour].map(pairName).join(' '),
    xunkong: BRANCHES[firstVoid] + BRANCHES[firstVoid + 1],
    nongli,
    shensha: shenshaOf(pillars.day % 10, day, month),
    rel: branchRelationsOf(
      month,
      day,
      hexagram.lines.map(({branch}, place) => ({
        branch,
        changed: isMoving(place) ? changed.lines[place].branch : undefined,
      })),
    ),
    yongYao: yongYaoOf(asked, LIUQING[relationOf(hexagram.element, hexagram.lines[(hexagram.world + 3) % 6].element)]),
  };
}

/** Relations are always reckoned from the main hexagram's palace, those of the changed hexagram too. */
function bearingOf({stem, branch, element}: Line, main: Hexagram): Fushen {
  return {
    liuqing: LIUQING[relationOf(main.element, element)],
    zhi: BRANCHES[branch],
    wuxing: ELEMENTS[element],
    gan: stem,
  };
}

/** Ten days use up ten of the twelve branches; the first of the two left over, always an even one. */
const firstVoidOf = (day: number) => (day - (day % 10) + 10) % 12;

function guaOf({name, gong, youhunguihun, chonghe}: Hexagram, yaoOf: (place: number) => LyYao): LyGua {
  return {name, gong, youhunguihun, chonghe, yaos: [5, 4, 3, 2, 1, 0].map(yaoOf)};
}
