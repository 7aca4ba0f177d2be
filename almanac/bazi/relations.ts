/*
 * Turns the stem and branch numbers of a chart into short texts about how they combine, clash,
 * punish or harm. Both kinds go through pairsOf, whose ascending pairs let each relation be named
 * in one fixed order. Three-branch groups come first, then pairs, then branches that punish
 * themselves.
 */
import {BRANCHES, STEMS} from '../calendar/index.ts';
import {isClash, isHarm, isHarmony, punishes} from '../liuyao/branches.ts';

/**
 * Indexed by the lower stem of a pair five apart: 甲己 is 0 and gives 土, 戊癸 is 4 and gives 火.
 */
const MADE_OF_STEMS = '土金水木火';
const MADE_OF_BRANCHES: Record<string, string> = {
  子丑: '土',
  寅亥: '木',
  卯戌: '火',
  辰酉: '金',
  巳申: '水',
  午未: '土',
};
const TRINES = {申子辰: '水', 亥卯未: '木', 寅午戌: '火', 巳酉丑: '金'};
const SEASONS = {亥子丑: '水', 寅卯辰: '木', 巳午未: '火', 申酉戌: '金'};

/** How the stems relate to each other, and the branches, as far as there is anything: "甲己合土", "子午冲". */
export function relationsOf(stems: readonly number[], branches: readonly number[]) {
  // Repeated branches are passed on, because a self-punishment needs to see them.
  return {gan: amongStems([...new Set(stems)]), zhi: amongBranches(branches)};
}

function amongStems(stems: number[]) {
  return pairsOf(stems).flatMap(([a, b]) => {
    const name = STEMS[a] + STEMS[b];
    if (b - a === 5) return `${name}合${MADE_OF_STEMS[a]}`;
    // Earth stands in the middle and clashes with nothing.
    return b - a === 6 && a < 4 ? `${name}冲` : [];
  });
}

function amongBranches(all: readonly number[]) {
  const branches = [...new Set(all)];
  const has = (names: string) => [...names].every(name => branches.includes(BRANCHES.indexOf(name)));
  const threes = [
    ...Object.entries(TRINES)
      .filter(([names]) => has(names))
      .map(([names, element]) => `${names}三合${element}局`),
    ...Object.entries(SEASONS)
      .filter(([names]) => has(names))
      .map(([names, element]) => `${names}三会${element}局`),
  ];
  const twos = pairsOf(branches).flatMap(([a, b]) => {
    const name = BRANCHES[a] + BRANCHES[b];
    const said = [];
    if (isHarmony(a, b)) said.push(`${name}合${MADE_OF_BRANCHES[name] ?? MADE_OF_BRANCHES[BRANCHES[b] + BRANCHES[a]]}`);
    if (isClash(a, b)) said.push(`${name}冲`);
    // Punishment may run one way only, so the sorted pair is asked in both directions.
    if (punishes(a, b) || punishes(b, a)) said.push(`${name}刑`);
    if (isHarm(a, b)) said.push(`${name}害`);
    return said;
  });
  // Pairs are built from distinct branches and never join one with itself. A branch in year and
  // hour has first index 0 and last index 3, which shows that it stands twice.
  const selves = branches.filter(branch => punishes(branch, branch) && all.indexOf(branch) !== all.lastIndexOf(branch));
  return [...threes, ...twos, ...selves.map(branch => `${BRANCHES[branch]}${BRANCHES[branch]}自刑`)];
}

/**
 * Sorts a copy by number. Four signs give six pairs, a single one gives none.
 */
const pairsOf = (signs: number[]) => {
  const sorted = signs.toSorted((a, b) => a - b);
  return sorted.flatMap((a, index) => sorted.slice(index + 1).map(b => [a, b] as const));
};
