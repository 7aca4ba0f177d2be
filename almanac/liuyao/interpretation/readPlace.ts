import type {Subject} from '../asked/Subject.ts';
import {DIRECTIONS} from '../branches.ts';
import type {Line} from './board.ts';
import type {Passage} from './Passage.ts';
import type {Matter} from './matter.ts';
import {nameOf} from './useGod.ts';

const HEIGHTS = ['贴近地面的低处', '桌椅高矮的地方', '门边、过道', '门外不远', '路上或公共场所', '较远的地方'];

/** By element, at home and outside: what a lost thing lies near to. */
const NEAR = {
  inside: [
    '近水处，如厨房、卫生间',
    '木柜、书架、衣物之间',
    '灯、电器、炉灶旁',
    '墙角、地面、箱包底层',
    '金属物件旁，或抽屉里',
  ],
  outside: ['近水的地方', '树木、花坛旁', '灯下、餐馆一带', '墙边、空地上', '车里，或金属柜子里'],
};
/** Where an animal that has run off creeps under. */
const HIDES = ['近水的地方', '树丛、花坛里', '灯下、餐馆后门', '墙根、空地上', '车底下'];
/** Where people stay who are away from home. */
const STAYS = ['旅店、车站', '公园、书店、学校', '网吧、餐馆、商场', '亲戚家、老住处', '大路旁、停车场'];

/** The inner trigram is the home, the outer one all beyond it. */
export const isInside = ({place}: Line) => place <= 3;

/** Whether its owner goes through rooms or streets. An animal walks on from where it was lost. */
export const isLookedFor = ({isSoughtFor, isPlaceKnown, line}: Subject) =>
  isSoughtFor && (!isPlaceKnown || line === '子孙');

/** Where to look: the branch gives the direction, the line how near it is. */
export function readPlace({subject, useGod}: Matter): Passage[] {
  const {line, bearing, isHidden, movers} = useGod;
  const direction = DIRECTIONS[bearing.branch];
  const isNear = isInside(line);
  const name = nameOf(useGod);
  if (subject.care === 'search') {
    const text = `${name}在${isNear ? '内卦，先从最后露面的地方附近找起' : '外卦，附近找过就往远处找'}；方向先看${direction}，${STAYS[bearing.element]}也去问一问。这只是补充，以最后的行踪和警方的线索为先。`;
    return [{label: '方位', code: bearing.branch, text, level: 11}];
  }
  if (!isLookedFor(subject)) return [];
  if (subject.line === '子孙') {
    const around = isNear ? '在内卦，先在家附近找' : '在外卦，已经走出一段路';
    const text = `${name}${around}；方向先看${direction}，${HIDES[bearing.element]}，边走边喊它的名字。`;
    return [{label: '方位', code: bearing.branch, text, level: 11}];
  }
  const where = isNear ? '在内卦，先找常待的地方' : '在外卦，落在外面的可能大';
  const cover = isHidden ? `伏在${line.name}下，多半被别的东西盖住；` : '';
  const taken = movers.some(({line: mover, effect}) => mover.liuqing === '兄弟' && effect === 'harms');
  const ask = taken ? '兄弟爻动，问问身边人是否拿用过；' : '';
  const near = NEAR[isNear ? 'inside' : 'outside'][bearing.element];
  const text = `${name}${where}；${cover}${ask}方向先看${direction}，${HEIGHTS[line.place - 1]}，${near}。`;
  return [{label: '方位', code: bearing.branch, text, level: 11}];
}
