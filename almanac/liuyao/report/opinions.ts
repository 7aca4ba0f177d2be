import {BRANCHES} from '../../calendar/index.ts';
import {ELEMENTS, GENERATED_BY, GENERATES, OVERCOME_BY, OVERCOMES, relationOf, SAME} from '../branches.ts';
import {type Bearing, placeName} from '../interpretation/board.ts';
import type {Matter} from '../interpretation/matter.ts';

/** Something that several people have said of a chart, and how many of them. */
export type Opinion = {point: string; note: string; num: number};

const ROLES = {
  [SAME]: '与用神同类',
  [GENERATES]: '元神，来生扶用神',
  [OVERCOMES]: '忌神，克制用神',
  [OVERCOME_BY]: '仇神，助长忌神',
  [GENERATED_BY]: '泄气，耗用神的力',
} as Record<number, string>;

const MOST_LINES = 4;
const MOST_TIMES = 2;

/**
 * Where people agree who have read the same chart: the lines that they build on, and when they expect it. Only what their
 * texts name counts, each author once; whether they mean well by it is for the reader to see.
 */
export function opinionsOf({board, useGod}: Matter, texts: readonly string[]): Opinion[] {
  const {lines} = board;
  const shown = lines.map(line => ({
    bearing: line as Bearing,
    name: placeName(line) + line.name,
    isMoving: line.isMoving,
  }));
  const hidden = lines.flatMap(line => line.hidden ?? []);
  const turned = lines.flatMap(line => line.result ?? []);
  const all = [
    ...shown,
    // Changed lines act, while hidden ones are rarely meant.
    ...turned.map(bearing => ({bearing, name: `变爻${bearing.name}`, isMoving: false})),
    ...hidden.map(bearing => ({bearing, name: `伏神${bearing.name}`, isMoving: false})),
  ];
  // "酉金" names a branch wherever it stands: it is told once, by the place that readers look at first.
  const byBranch = all
    .toSorted((a, b) => Number(b.isMoving) - Number(a.isMoving))
    .filter(({bearing}, index, sorted) => sorted.findIndex(other => other.bearing.branch === bearing.branch) === index);
  const named = byBranch.map(({bearing, name, isMoving}) => {
    const isUseGod = bearing.branch === useGod.bearing.branch;
    return {
      point: isMoving ? `${name}发动` : name,
      note: isUseGod ? '用神' : ROLES[relationOf(bearing.element, useGod.bearing.element)],
      num: authorsOf(texts, BRANCHES[bearing.branch] + ELEMENTS[bearing.element]),
    };
  });
  const times = [...BRANCHES].flatMap(branch =>
    ['日', '月', '年'].map(unit => ({
      point: `应期在${branch}${unit}`,
      note: '大师们说到的时间',
      num: authorsOf(texts, branch + unit),
    })),
  );
  return [...mostNamed(named, MOST_LINES), ...mostNamed(times, MOST_TIMES)];
}

const authorsOf = (texts: readonly string[], words: string) => texts.filter(text => text.includes(words)).length;

const mostNamed = (opinions: Opinion[], most: number) =>
  opinions
    .filter(({num}) => num)
    .toSorted((a, b) => b.num - a.num)
    .slice(0, most);
