import {type Board, placeName, worldOf} from './board.ts';
import type {Passage} from './interpret.ts';
import {findUseGod, type UseGod} from './useGod.ts';

const ILLNESS = 7;

/** In matters of health the officer is the illness, and the offspring that overcome it are the cure. */
export function readIllness(board: Board, category: number): Passage[] {
  if (category !== ILLNESS) return [];
  const illness = findUseGod(board, category, '官鬼');
  const cure = findUseGod(board, category, '子孙');
  const isCured = cure.strength >= illness.strength;
  const onAsker = illness.line === worldOf(board) ? '官鬼持世，病根还在身上，要断根得有耐心。' : '';
  const balance = isCured ? '药力压得住病，治疗的路子是对的' : '病势眼下强过药力，治疗方案值得再请一位医生看';
  return [
    {
      label: '病药',
      code: isCured ? 1 : 2,
      text: `官鬼为病：${standOf(illness)}。子孙为医药：${standOf(cure)}。${onAsker}${balance}。`,
      advice: '卦只看趋势，怎么治以医生的意见为准。',
      level: 11,
    },
  ];
}

function standOf({line, bearing, isHidden, influences}: UseGod) {
  const [first] = influences.filter(({says}) => says).toSorted((a, b) => Math.abs(b.weight) - Math.abs(a.weight));
  return `${isHidden ? '伏于' : ''}${placeName(line)}${bearing.name}，${first.says}`;
}
