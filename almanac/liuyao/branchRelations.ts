import {BRANCHES} from '../calendar/index.ts';
import {isClash, isHarmony, isTombOf, punishes} from './branches.ts';

/** Texts such as "子(日)冲午(四爻)"; what stands in brackets is a hint. */
export type BranchRelations = Record<'he' | 'chong' | 'mu' | 'xing' | 'sanHe' | 'sanXing', string[]>;

type Place = {branch: number; text: string};
/** `result` is what a moving line turns into. */
type LinePlace = Place & {result?: Place};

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
 * acted on. Lines come from the bottom up, moving ones with the branch that they change to.
 */
export function branchRelationsOf(
  month: number,
  day: number,
  lines: {branch: number; changed?: number}[],
): BranchRelations {
  const ofMonth = placeOf(month, '月');
  const ofDay = placeOf(day, '日');
  const places = lines.map(({branch, changed}, index): LinePlace => {
    const place = placeOf(branch, LINE_HINTS[index]);
    return changed === undefined ? place : {...place, result: placeOf(changed, `变${LINE_HINTS[index]}`)};
  });
  const moving = places.filter(({result}) => result);
  const still = places.filter(({result}) => !result);
  const results = moving.map(({result}) => result!);
  const relations: BranchRelations = {he: [], chong: [], mu: [], xing: [], sanHe: [], sanXing: []};

  for (const line of places) {
    relate(ofMonth, line, relations);
    relate(ofDay, line, relations);
    // Two moving lines act on each other, which is told once.
    for (const mover of line.result ? moving.slice(0, moving.indexOf(line)) : moving) relate(mover, line, relations);
    if (line.result) relate(line.result, line, relations);

    bury(line, ofDay, relations);
    for (const mover of moving) if (mover !== line) bury(line, mover, relations);
    if (line.result) bury(line, line.result, relations);
  }

  const acting = [ofMonth, ofDay, ...moving];
  // The later one holds the branch: a moving line before all others, a still one only where nothing else does.
  const holders: (Place | undefined)[] = BRANCHES.map(() => undefined);
  for (const place of [...still, ...results, ...acting]) holders[place.branch] = place;
  /** Three branches unite around a moving line when a second one acts as well; the third may lie still or be a result. */
  const unionsOf = (triples: typeof SAN_HE) =>
    triples.flatMap(({branches, name}) => {
      const union = branches.map(branch => holders[branch]);
      if (!union.every(place => place !== undefined) || !union.some(place => moving.includes(place))) return [];
      return union.filter(place => acting.includes(place)).length > 1
        ? union.map(({text}) => text).join('') + name
        : [];
    });
  relations.sanHe = unionsOf(SAN_HE);
  relations.sanXing = unionsOf(SAN_XING);
  return relations;
}

const placeOf = (branch: number, hint: string): Place => ({branch, text: `${BRANCHES[branch]}(${hint})`});

function relate(actor: Place, line: Place, {he, chong, xing}: BranchRelations) {
  if (isHarmony(actor.branch, line.branch)) he.push(`${actor.text}合${line.text}`);
  if (isClash(actor.branch, line.branch)) chong.push(`${actor.text}冲${line.text}`);
  if (punishes(actor.branch, line.branch)) xing.push(`${actor.text}刑${line.text}`);
  else if (punishes(line.branch, actor.branch)) xing.push(`${line.text}刑${actor.text}`);
}

function bury(line: Place, grave: Place, {mu}: BranchRelations) {
  if (isTombOf(grave.branch, line.branch)) mu.push(`${line.text}墓于${grave.text}`);
}
