import {BRANCHES} from '../calendar/index.ts';
import {isClash, isHarmony, isTombOf, punishes} from './branches.ts';

/** Texts such as "子(日)冲午(四爻)"; what stands in brackets is a hint. */
export type BranchRelations = Record<'he' | 'chong' | 'mu' | 'xing' | 'sanHe' | 'sanXing', string[]>;

/** `changed` is the branch that a moving line turns into. */
type LineBranch = {branch: number; changed?: number};

type Place = {branch: number; hint: string};

const LINE_HINTS = ['一爻', '二爻', '三爻', '四爻', '五爻', '六爻'];

const SAN_HE = [
  {branches: [8, 0, 4], name: '合水局'},
  {branches: [11, 3, 7], name: '合木局'},
  {branches: [2, 6, 10], name: '合火局'},
  {branches: [5, 9, 1], name: '合金局'},
];
const SAN_XING = [
  {branches: [2, 5, 8], name: '三刑'},
  {branches: [1, 10, 7], name: '三刑'},
];

/**
 * Month, day and moving lines act on every line, and what a line turns into acts on that line alone. Still lines are only
 * acted on. Lines come from the bottom up.
 */
export function branchRelationsOf(month: number, day: number, lines: LineBranch[]): BranchRelations {
  const ofMonth = {branch: month, hint: '月'};
  const ofDay = {branch: day, hint: '日'};
  const places: Place[] = lines.map(({branch}, index) => ({branch, hint: LINE_HINTS[index]}));
  const isMoving = (index: number) => lines[index].changed !== undefined;
  const moving = places.filter((_, index) => isMoving(index));
  const changed: Place[] = [];
  const relations: BranchRelations = {he: [], chong: [], mu: [], xing: [], sanHe: [], sanXing: []};

  places.forEach((line, index) => {
    relate(ofMonth, line, relations);
    relate(ofDay, line, relations);
    bury(line, ofDay, relations);
    places.forEach((mover, moverIndex) => {
      if (mover === line || !isMoving(moverIndex)) return;
      bury(line, mover, relations);
      // Two moving lines act on each other, which is told once.
      if (!isMoving(index) || moverIndex < index) relate(mover, line, relations);
    });
    if (isMoving(index)) {
      const result = {branch: lines[index].changed!, hint: `变${line.hint}`};
      changed.push(result);
      relate(result, line, relations);
      bury(line, result, relations);
    }
  });

  const active = [...moving, ofDay, ofMonth, ...changed];
  relations.sanHe = triplesOf(SAN_HE, moving, active, places);
  relations.sanXing = triplesOf(SAN_XING, moving, active, places);
  return relations;
}

const textOf = ({branch, hint}: Place) => `${BRANCHES[branch]}(${hint})`;

function relate(actor: Place, line: Place, {he, chong, xing}: BranchRelations) {
  if (isHarmony(actor.branch, line.branch)) he.push(`${textOf(actor)}合${textOf(line)}`);
  if (isClash(actor.branch, line.branch)) chong.push(`${textOf(actor)}冲${textOf(line)}`);
  if (punishes(actor.branch, line.branch)) xing.push(`${textOf(actor)}刑${textOf(line)}`);
  else if (punishes(line.branch, actor.branch)) xing.push(`${textOf(line)}刑${textOf(actor)}`);
}

function bury(line: Place, grave: Place, {mu}: BranchRelations) {
  if (isTombOf(grave.branch, line.branch)) mu.push(`${textOf(line)}墓于${textOf(grave)}`);
}

/** Three branches unite around a moving line; one of them may lie still. */
function triplesOf(triples: typeof SAN_HE, moving: Place[], active: Place[], lines: Place[]): string[] {
  if (!moving.length) return [];
  return triples.flatMap(({branches, name}) => {
    const holders = branches.map(branch => active.find(place => place.branch === branch));
    if (holders.filter(Boolean).length < 2 || !holders.some(holder => holder && moving.includes(holder))) return [];
    const all = holders.map((holder, index) => holder ?? lines.find(line => line.branch === branches[index]));
    return all.every(place => place !== undefined) ? [all.map(textOf).join('') + name] : [];
  });
}
