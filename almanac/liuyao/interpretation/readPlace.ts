import {placeName} from './board.ts';
import type {Passage} from './interpret.ts';
import type {UseGod} from './useGod.ts';

const LOST = 13;

const DIRECTIONS = [
  '正北',
  '东北',
  '东北偏东',
  '正东',
  '东南偏东',
  '东南',
  '正南',
  '西南',
  '西南偏西',
  '正西',
  '西北',
  '西北偏北',
];
/** By element: what it lies near to. */
const NEAR = [
  '近水处，如厨房、卫生间',
  '木柜、书架、衣物之间',
  '灯、电器、炉灶旁',
  '墙角、地面、箱包底层',
  '金属物件旁，或车里',
];
const HEIGHTS = ['', '贴近地面的低处', '桌椅高矮的地方', '门边、过道', '门外不远', '路上或公共场所', '高处或远处'];

/** Where to look for what is lost: its branch gives the direction, its line how near and how high it lies. */
export function readPlace({line, bearing, isHidden, movers}: UseGod, category: number): Passage[] {
  if (category !== LOST) return [];
  const where = line.place <= 3 ? '在内卦，没有离开常待的地方' : '在外卦，落在外面的可能大';
  const cover = isHidden ? `伏在${line.name}下，多半被别的东西盖住；` : '';
  const thief = movers.some(({line: mover, force}) => mover.liuqing === '兄弟' && force)
    ? '兄弟爻动，问问身边人是否拿用过；'
    : '';
  const text = `用神${placeName(line)}${bearing.name}${where}；${cover}${thief}先找${DIRECTIONS[bearing.branch]}方，${HEIGHTS[line.place]}，${NEAR[bearing.element]}。`;
  return [{label: '方位', code: bearing.branch, text, level: 11}];
}
