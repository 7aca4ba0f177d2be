import {GENERATED_BY, GENERATES, OVERCOMES, SAME} from '../branches.ts';
import {type Board, isActive, type Line, placeName} from './board.ts';
import type {Passage} from './interpret.ts';
import {byResult, type Mover} from './movement.ts';
import {HARM, HELP} from './subjects.ts';
import type {UseGod} from './useGod.ts';

/** What moves in the chart, and what each of it does to the matter. */
export function readLines({line: own, isHidden, movers}: UseGod, board: Board): Passage {
  const active = board.lines.filter(isActive);
  if (!active.length) {
    const text = '六爻安静，没有谁来推，也没有谁来拦。事情照眼下的样子走，成败只看日月。';
    return {label: '动变', code: 0, text, level: 5};
  }
  const helps = movers.some(({relation, force}) => relation === GENERATES && force);
  const harms = !helps && movers.some(({relation, force}) => relation === OVERCOMES && force);
  const told = active.map(line => {
    const mover = movers.find(each => each.line === line);
    const meaning = line === own && !isHidden ? '用神自己在动，事情已经起了变化' : mover ? meaningOf(mover, helps) : '';
    return `${placeName(line)}${line.name}${movementOf(line, board)}${meaning && `：${meaning}`}`;
  });
  const single = active.length === 1 ? '一爻独发，事情的关键就在这里。' : '';
  return {
    label: '动变',
    code: helps ? 1 : harms ? 2 : 3,
    text: `${told.join('。')}。${single}`,
    level: active.some(({isMoving}) => isMoving) ? 10 : 7,
  };
}

function movementOf(line: Line, board: Board) {
  if (line.isStirred) return '被日辰冲而暗动';
  return `动，${byResult(line, board)!.says}`;
}

function meaningOf({line, relation, force}: Mover, isFed: boolean) {
  if (!force) return '自身受伤，起不了作用';
  switch (relation) {
    case GENERATES:
      return HELP[line.liuqing].says;
    case OVERCOMES:
      return isFed ? '本是阻力，转去生了元神，反成助力' : HARM[line.liuqing].says;
    case SAME:
      return '与用神同类，既是帮手，也来分一份';
    case GENERATED_BY:
      return '用神去生它，心力花在了别处';
    default:
      return '用神克得住它，费些力气';
  }
}
