import type {LyGuaxiang} from '../guaxiang.ts';
import type {Passage} from './Passage.ts';
import type {Subject} from '../asked/Subject.ts';
import type {Matter} from './matter.ts';
import type {UseGod} from './useGod.ts';

const [CLASHES, HARMONIES] = [1, 2];
const [ROAMS, RETURNS] = [1, 2];

/**
 * How the matter goes, from the two hexagrams as a whole. How it ends has been weighed already. Most charts have nothing of the
 * kind.
 */
export function readPattern({subject, useGod}: Matter, {zhugua, biangua}: LyGuaxiang): Passage[] {
  const moves = zhugua.yaos.some(({fadong}) => fadong);
  const after = moves ? biangua.chonghe : 0;
  const soul = soulOf(zhugua.youhunguihun, subject, useGod);
  const isBetweenPeople = Boolean(subject.isUnion || subject.isAttitude || subject.isOfOther);
  // Speed means nothing where nothing comes due.
  const isCourse = isBetweenPeople || !(subject.isState || subject.isDated || subject.care);
  const said = [isCourse && courseOf(zhugua.chonghe, after, isBetweenPeople, moves), soul].filter(Boolean);
  if (!said.length) return [];
  const name = moves ? `${zhugua.name}之${biangua.name}` : zhugua.name;
  const code = zhugua.chonghe * 3 + after + (soul ? 40 * zhugua.youhunguihun : 0);
  return [{label: '格局', code, text: `得${name}。${said.join('；')}。`, level: 4}];
}

/** Only the living wander, and what lies in the upper trigram is away from its place. */
function soulOf(soul: number, {care, isSoughtFor, line}: Subject, useGod: UseGod) {
  const isAlive = care === 'search' || line === '子孙';
  if (care !== 'search' && !isSoughtFor) return '';
  if (soul === ROAMS) return isAlive ? '游魂卦，行止不定' : '';
  return soul === RETURNS && useGod.line.place <= 3 ? '归魂卦，多在原处一带' : '';
}

/** Between two people six clashes mean parting. Elsewhere they only hurry things. */
function courseOf(before: number, after: number, isBetweenPeople: boolean, moves: boolean) {
  if (before === CLASHES && after === HARMONIES)
    return isBetweenPeople ? '六冲变六合，先散后聚' : '六冲变六合，先快后慢';
  if (before === HARMONIES && after === CLASHES)
    return isBetweenPeople ? '六合变六冲，先聚后散' : '六合变六冲，先慢后快';
  if (isBetweenPeople && moves && before === CLASHES && !after) return '六冲起头，后来缓下来';
  if (before === CLASHES || after === CLASHES) return isBetweenPeople ? '六冲卦，容易散' : '六冲卦，事情变得快';
  if (before === HARMONIES || after === HARMONIES) return isBetweenPeople ? '六合卦，彼此有牵系' : '六合卦，事情变得慢';
  return '';
}
