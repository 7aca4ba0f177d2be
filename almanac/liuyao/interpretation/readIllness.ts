import type {Subject} from '../asked/Subject.ts';
import type {LyGuaxiang} from '../guaxiang.ts';
import {isVoid, placeName} from './board.ts';
import type {Passage} from './Passage.ts';
import type {Matter} from './matter.ts';
import {findUseGod, type UseGod} from './useGod.ts';

/** Where the patient is a child or a husband, these lines stand for them. */
export const hasCure = ({care, line}: Subject) => care === 'health' && line !== '子孙' && line !== '官鬼';

/**
 * In matters of health the officer is the illness, and the offspring that overcome it are the cure. The text only tells signs:
 * whether a treatment is right is for doctors to judge.
 */
export function readIllness({board, subject, useGod}: Matter, {zhugua, biangua}: LyGuaxiang): Passage[] {
  if (!hasCure(subject)) return [];
  const [illness, cure] = [findUseGod(board, '官鬼'), findUseGod(board, '子孙')];
  const lead = cure.strength - illness.strength;
  const isHeld = lead >= 0;
  const isNone = illness.strength < 0 && cure.strength < 0;
  const signs = `两者${isNone ? '都弱' : Math.abs(lead) < 1 ? '相当' : isHeld ? '相比，子孙有力' : '相比，官鬼有力'}`;
  const fades = [zhugua, biangua].some(({chonghe}) => chonghe === 1)
    ? '卦逢六冲'
    : isVoid(useGod.bearing.branch, board) && '用神逢空';
  const course = fades ? `${fades}，古人说利新病，不利久病。` : '';
  const text = `古人以官鬼为病：${standOf(illness)}。以子孙为医药：${standOf(cure)}。${signs}。${course}这只是卦象，用什么药、做不做手术，都听医生的。`;
  return [{label: '病药', code: isHeld ? 1 : 2, text, level: 11}];
}

/** What makes it strong or weak: two lines are compared by all that bears on them, not by their seasons alone. */
function standOf({line, bearing, isHidden, facts, strength}: UseGod) {
  const sign = strength < 0 ? -1 : 1;
  const [first] = facts
    .filter(({weight, says}) => weight && !says.startsWith('不上卦'))
    .toSorted((a, b) => (b.weight - a.weight) * sign);
  // Helpers and enemies are those of the patient everywhere else.
  return `${isHidden ? '伏于' : ''}${placeName(line)}${bearing.name}，${first.says.replace(/^[元忌仇]神/, '')}`;
}
