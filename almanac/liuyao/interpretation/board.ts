import {BRANCHES} from '../../calendar/index.ts';
import {ELEMENTS, isClash} from '../branches.ts';
import type {Fushen, Liuqing, LyGuaxiang, Wuxing} from '../guaxiang.ts';

/** The sign on a line: its own, the one that it turns into, or the one that hides beneath it. */
export type Bearing = {
  /** Such as "妻财卯木" */
  name: string;
  liuqing: Liuqing;
  branch: number;
  element: number;
};

export type Line = Bearing & {
  /** 1 for the bottom line */
  place: number;
  isMoving: boolean;
  /** Still, and stirred by the day's clash. */
  isStirred: boolean;
  isWorld: boolean;
  isResponse: boolean;
  /** The result of a moving line's change. */
  result?: Bearing;
  hidden?: Bearing;
};

/** A chart in the numbers that it is reckoned with. */
export type Board = {
  month: number;
  day: number;
  voids: number[];
  /** From the bottom up. */
  lines: Line[];
  /** Three branches each that act as one element. */
  unions: Union[];
};

export type Union = {name: string; branches: number[]; element: number};

export function boardOf({zhugua, biangua, sizhu, xunkong, rel}: LyGuaxiang): Board {
  const [, month, day] = sizhu.split(' ').map(([, branch]) => branchOf(branch));
  const results = biangua.yaos.toReversed();
  const lines = zhugua.yaos.toReversed().map((yao, index) => ({
    ...bearingOf(yao),
    place: index + 1,
    isMoving: yao.fadong === 1,
    isStirred: yao.andong,
    isWorld: yao.shiying === 1,
    isResponse: yao.shiying === 2,
    result: yao.fadong === 1 ? bearingOf(results[index]) : undefined,
    hidden: yao.fushen.zhi ? bearingOf(yao.fushen as Fushen) : undefined,
  }));
  const voids = [...xunkong].map(branchOf);
  const moving = lines.filter(({isMoving}) => isMoving).map(({branch}) => branch);
  const acts = (branch: number) =>
    [month, day, ...moving].includes(branch) || !(isClash(branch, month) || isVoid(branch, {voids, day}));
  // One that lies still, and is void or broken, keeps the other two waiting.
  const unions = rel.sanHe.map(unionOf).filter(({branches}) => branches.every(acts));
  return {month, day, voids, lines, unions};
}

/** From a text such as "申(日)子(二爻)辰(月)合水局". */
function unionOf(text: string): Union {
  const name = text.replaceAll(/\(.*?\)/g, '');
  const [one, two, three] = name;
  return {name, branches: [one, two, three].map(branchOf), element: ELEMENTS.indexOf(name.at(-2) as Wuxing)};
}

const branchOf = (name: string) => BRANCHES.indexOf(name);

const bearingOf = ({liuqing, zhi, wuxing}: Fushen): Bearing => ({
  name: liuqing + zhi + wuxing,
  liuqing,
  branch: branchOf(zhi),
  element: ELEMENTS.indexOf(wuxing),
});

const PLACES = ['', '初爻', '二爻', '三爻', '四爻', '五爻', '上爻'];
export const placeName = ({place}: Line) => PLACES[place];
export const worldOf = ({lines}: Board) => lines.find(({isWorld}) => isWorld)!;
export const responseOf = ({lines}: Board) => lines.find(({isResponse}) => isResponse)!;
/** A clash of the day fills a void. */
export const isVoid = (branch: number, {voids, day}: Pick<Board, 'voids' | 'day'>) =>
  voids.includes(branch) && !isClash(branch, day);
/** It acts as one with two others. */
export const isUnited = ({branch}: Line, {unions}: Board) => unions.some(({branches}) => branches.includes(branch));
export const isActive = ({isMoving, isStirred}: Line) => isMoving || isStirred;
