/*
 * Turns the effects already weighed for the use god into one passage about what moves in the
 * chart. Each active line is matched to its mover by identity, and then worded by its union, or by
 * its effect and the kind of question. No weight is computed here, so the wording follows whatever
 * effects the use god carries.
 */
import type {Subject} from '../asked/Subject.ts';
import {SAME} from '../branches.ts';
import {isActive, type Line, placeName} from './board.ts';
import {byChange} from './condition.ts';
import type {Passage} from './Passage.ts';
import type {Matter} from './matter.ts';
import {HARM, HELP} from './meanings.ts';
import type {Effect, Mover} from './movers.ts';

/** What moves in the chart, and what each of it does to the matter. */
export function readLines({board, subject, useGod}: Matter): Passage {
  const {line: own, isHidden, movers, pulls} = useGod;
  const active = board.lines.filter(isActive);
  if (!active.length) {
    const text = '六爻安静，没有谁来推，也没有谁来拦。事情照眼下的样子走，轻重只看日月。';
    return {label: '动变', code: 0, text, level: 5};
  }
  const told = active.map(line => {
    // Movers leave out the use god's own line and the one it hides under, so finding none means
    // one of these two.
    const mover = movers.find(each => each.line === line);
    const isOwn = line === own && !isHidden;
    const meaning = isOwn ? '用神自己在动，事情已经起了变化' : mover ? meaningOf(mover, subject) : '用神正伏在它下面';
    // A united line has no effect of its own; what it does is read from the pull whose union holds
    // its branch.
    const pull = mover?.effect === 'unites' && pulls.find(({union}) => union.branches.includes(line.branch));
    if (pull) return `${placeName(line)}${line.name}动，成${pull.union.name}：${OF_UNION[pull.effect] ?? NO_RELATION}`;
    const moves = line.isStirred ? '被日辰冲而暗动' : `动，${byChange(line, board).says}`;
    return `${placeName(line)}${line.name}${moves}：${meaning}`;
  });
  const has = (effect: Mover['effect']) => movers.some(each => each.effect === effect);
  const decides = active.length === 1 && (has('feeds') || has('harms') || (active[0] === own && !isHidden));
  // Help outranks harm: with one line feeding and another harming, the code is 1.
  return {
    label: '动变',
    code: has('feeds') ? 1 : has('harms') ? 2 : 3,
    text: `${told.join('。')}。${decides ? '一爻独发，事情的关键就在这里。' : ''}`,
    level: active.some(({isMoving}: Line) => isMoving) ? 10 : 7,
  };
}

const NO_RELATION = '与用神没有直接的关系';
/**
 * Effects without an entry, such as 'none', fall back to NO_RELATION.
 */
const OF_UNION: Partial<Record<Effect, string>> = {
  feeds: '合力来助用神',
  harms: '合力来克用神',
  turns: '本是阻力，转去生了元神，反成助力',
  arms: '生助忌神，添了阻力',
  drains: '用神也在局中，力气被带走',
};

/** Only where people deal with each other does a line stand for one of them. */
function meaningOf({line, relation, effect, isChecked}: Mover, {isDealing, isAttitude}: Subject) {
  // What helps the other side to stand firm is no help to the asker.
  if (isAttitude && (effect === 'feeds' || effect === 'harms')) return `来${effect === 'feeds' ? '生' : '克'}对方的爻`;
  switch (effect) {
    case 'feeds':
      return isDealing ? HELP[line.liuqing].says : '来生用神，是助力';
    case 'harms':
      return isDealing ? HARM[line.liuqing].says : '来克用神，是阻力';
    case 'turns':
      return '本是阻力，转去生了元神，反成助力';
    case 'fails':
      return `自身${isChecked ? '受制' : '无力'}，起不了作用`;
    case 'arms':
      return '生助忌神，添了阻力';
    case 'joins':
      return '与用神相合，牵在一起';
    // 'none' lands here, so a line of the same element still gets its own wording.
    default:
      return relation === SAME ? '与用神同类' : NO_RELATION;
  }
}
