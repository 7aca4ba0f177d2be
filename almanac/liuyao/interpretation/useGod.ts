import type {Liuqing} from '../guaxiang.ts';
import {type Bearing, type Board, isActive, type Line, placeName, responseOf, worldOf} from './board.ts';
import {byMovers, byResult, type Mover, moversOn} from './movement.ts';
import {type Influence, isBacked, standingOf, sumOf} from './strength.ts';
import {isClash, GENERATES, OVERCOMES, relationOf} from '../branches.ts';

/** The line that stands for what is asked, or what hides beneath a line. */
export type UseGod = {
  line: Line;
  bearing: Bearing;
  isHidden: boolean;
  movers: Mover[];
  influences: Influence[];
  /** Above 0: it can carry the matter. */
  strength: number;
};

/** Who is waited for or looked for stands in the response line. */
const ABOUT_OTHERS = new Set([16]);

export function findUseGod(board: Board, category: number, relation?: Liuqing): UseGod {
  if (!relation) return weigh(board, ABOUT_OTHERS.has(category) ? responseOf(board) : worldOf(board));
  const shown = board.lines.filter(({liuqing}) => liuqing === relation);
  if (shown.length) return weigh(board, shown.toSorted((a, b) => claimOf(b, board) - claimOf(a, board))[0]);
  const above = board.lines.find(({hidden}) => hidden?.liuqing === relation);
  return above ? weighHidden(board, above, above.hidden!) : weigh(board, worldOf(board));
}

/** Of two lines the one that moves is meant, then the asker's own, then what month and day point to, be it by breaking it. */
const claimOf = (line: Line, {month, day, voids}: Board) =>
  (line.isMoving ? 16 : 0) +
  (line.isWorld ? 8 : 0) +
  (line.branch === month || line.branch === day ? 4 : 0) +
  (isActive(line) || voids.includes(line.branch) || isClash(line.branch, month) ? 2 : 0) +
  (isBacked(line, month) ? 1 : 0);

function weigh(board: Board, line: Line): UseGod {
  const movers = moversOn(line, board);
  const result = byResult(line, board);
  const influences = [...standingOf(line, board), ...(result ? [result] : []), ...byMovers(line, movers)];
  return {line, bearing: line, isHidden: false, movers, influences, strength: sumOf(influences)};
}

/** What hides has to get past the line above it. */
function weighHidden(board: Board, line: Line, bearing: Bearing): UseGod {
  const movers = moversOn(bearing, board);
  const influences = [
    {weight: -1, says: `不上卦，伏于${placeName(line)}${line.name}之下`},
    ...standingOf({...bearing, isMoving: false}, board),
    byCover(bearing, line, board),
    ...byMovers(bearing, movers),
  ];
  return {line, bearing, isHidden: true, movers, influences, strength: sumOf(influences)};
}

function byCover(hidden: Bearing, cover: Line, {month, day, voids}: Board): Influence {
  if (voids.includes(cover.branch) || isClash(cover.branch, month) || isClash(cover.branch, day)) {
    return {weight: 1, says: '飞神空破，伏神容易出头'};
  }
  switch (relationOf(cover.element, hidden.element)) {
    case GENERATES:
      return {weight: 1, says: '飞来生伏，得长生之地'};
    case OVERCOMES:
      return {weight: -2, says: '飞来克伏，被压住了'};
    default:
      return {weight: 0, says: ''};
  }
}
