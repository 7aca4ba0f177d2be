import {ELEMENTS, GENERATES, relationOf, SAME} from '../branches.ts';
import type {LyGuaxiang, Wuxing} from '../guaxiang.ts';
import type {Passage} from './interpret.ts';
import type {UseGod} from './useGod.ts';

const ILLNESS = 7;
const LAWSUIT = 11;
const LOVE = [2, 3];
const AWAY = [12, 13, 16, 17];

const CLASHES = 1;
const HARMONIES = 2;

/** What the two hexagrams say as a whole. Most charts have nothing of the kind. */
export function readPattern({bearing}: UseGod, {zhugua, biangua, rel}: LyGuaxiang, category: number): Passage[] {
  const moves = zhugua.yaos.some(({fadong}) => fadong);
  const says = [clashing(zhugua.chonghe, moves ? biangua.chonghe : 0, category)];
  let code = zhugua.chonghe * 3 + (moves ? biangua.chonghe : 0);
  for (const union of rel.sanHe) {
    const element = ELEMENTS.indexOf(union.at(-2) as Wuxing);
    const relation = relationOf(element, bearing.element);
    const helps = relation === SAME || relation === GENERATES;
    says.push(`${union.replaceAll(/\(.*?\)/g, '')}，${helps ? '合力都在用神这边' : '合力不在用神这边'}`);
    code += helps ? 10 : 20;
  }
  if (AWAY.includes(category) && zhugua.youhunguihun) {
    says.push(zhugua.youhunguihun === 1 ? '游魂卦，行止不定' : '归魂卦，主回到原处');
    code += 40 * zhugua.youhunguihun;
  }
  const said = says.filter(Boolean);
  if (!said.length) return [];
  const name = moves ? `${zhugua.name}之${biangua.name}` : zhugua.name;
  return [{label: '格局', code: Math.min(code, 99), text: `得${name}。${said.join('；')}。`, level: 4}];
}

function clashing(before: number, after: number, category: number) {
  if (before === CLASHES && after === HARMONIES) return '六冲变六合，先散后聚';
  if (before === HARMONIES && after === CLASHES) return '六合变六冲，先热后冷，开头顺不等于收尾顺';
  if (before === CLASHES || after === CLASHES) {
    if (category === ILLNESS) return '六冲卦，新病逢冲即愈，久病则要当心';
    if (category === LAWSUIT) return '六冲卦，官司有散的机会，可以和解';
    return LOVE.includes(category) ? '六冲卦，聚少离多，给彼此留些余地' : '六冲卦主散，宜快不宜拖';
  }
  if (before === HARMONIES || after === HARMONIES) {
    if (category === ILLNESS) return '六合卦，病情缠绵，要有耐心';
    if (category === LAWSUIT) return '六合卦，纠缠得久，难一次了结';
    return '六合卦主成，只是慢';
  }
  return '';
}
