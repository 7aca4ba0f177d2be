import type {Subject} from '../asked/Subject.ts';
import {SAME} from '../branches.ts';
import {isActive, type Line, placeName} from './board.ts';
import {byChange} from './condition.ts';
import type {Passage} from './Passage.ts';
import type {Matter} from './matter.ts';
import {HARM, HELP} from './meanings.ts';
import type {Mover} from './movers.ts';

/** What moves in the chart, and what each of it does to the matter. */
export function readLines({board, subject, useGod: {line: own, isHidden, movers}}: Matter): Passage {
  const active = board.lines.filter(isActive);
  if (!active.length) {
    const text = '六爻安静，没有谁来推，也没有谁来拦。事情照眼下的样子走，轻重只看日月。';
    return {label: '动变', code: 0, text, level: 5};
  }
  const told = active.map(line => {
    const mover = movers.find(each => each.line === line);
    const isOwn = line === own && !isHidden;
    const meaning = isOwn ? '用神自己在动，事情已经起了变化' : mover ? meaningOf(mover, subject) : '用神正伏在它下面';
    if (mover?.effect === 'unites') return `${placeName(line)}${line.name}动，与另外两支合成一局`;
    const moves = line.isStirred ? '被日辰冲而暗动' : `动，${byChange(line, board).says}`;
    return `${placeName(line)}${line.name}${moves}：${meaning}`;
  });
  const has = (effect: Mover['effect']) => movers.some(each => each.effect === effect);
  const decides = active.length === 1 && (has('feeds') || has('harms') || (active[0] === own && !isHidden));
  return {
    label: '动变',
    code: has('feeds') ? 1 : has('harms') ? 2 : 3,
    text: `${told.join('。')}。${decides ? '一爻独发，事情的关键就在这里。' : ''}`,
    level: active.some(({isMoving}: Line) => isMoving) ? 10 : 7,
  };
}

/** Only where people deal with each other does a line stand for one of them. */
function meaningOf({line, relation, effect}: Mover, {isDealing}: Subject) {
  switch (effect) {
    case 'feeds':
      return isDealing ? HELP[line.liuqing].says : '来生用神，是助力';
    case 'harms':
      return isDealing ? HARM[line.liuqing].says : '来克用神，是阻力';
    case 'turns':
      return '本是阻力，转去生了元神，反成助力';
    case 'fails':
      return '自身无力，起不了作用';
    case 'joins':
      return '与用神相合，牵在一起';
    default:
      return relation === SAME ? '与用神同类' : '与用神没有直接的关系';
  }
}
