import {type BaziGuaxiang, type Element, ELEMENTS, elementOf} from '../bazi/index.ts';
import {BRANCHES, STEMS} from '../calendar/index.ts';

/** The relation of an element to that of the day, which is the person's own. */
export const KINDS = ['比劫', '食伤', '财星', '官杀', '印星'] as const;
export type Kind = (typeof KINDS)[number];
const [OWN, OUTPUT, WEALTH, OFFICE, SEAL] = KINDS;

export type Standing = '从弱' | '偏弱' | '中和' | '偏旺' | '专旺';

export type Nature = {
  day: string;
  element: Element;
  standing: Standing;
  /** The part of each kind in all that the chart holds: together 1. */
  shares: Record<Kind, number>;
  /** The elements that do this person good, the best first, and those that burden them. */
  useful: Element[];
  harmful: Element[];
  /** Born in the cold or the heat, everybody needs its opposite. */
  climate?: Element;
  /** "正官格": what the month has given the person to live by. */
  pattern: string;
};

const stepsFrom = (from: Element, to: Element) => (ELEMENTS.indexOf(to) - ELEMENTS.indexOf(from) + 5) % 5;
export const kindOf = (own: Element, other: Element): Kind => KINDS[stepsFrom(own, other)];
const elementFor = (own: Element, kind: Kind) => ELEMENTS[(ELEMENTS.indexOf(own) + KINDS.indexOf(kind)) % 5];

const DAY = 2;
const MONTH = 1;
/** By pillar. The month counts as much as all other branches: it rules the season in which everything else has to live. */
const STEM_WEIGHTS = [8, 12, 0, 12];
const BRANCH_WEIGHTS = [10, 42, 18, 14];
/** The elements in a branch, its own first. Branches of earth end a season, which still has its say there. */
const HIDDEN_PARTS = [[1], [0.7, 0.3], [0.6, 0.3, 0.1]];
const ENDS_OF_SEASONS = [0.5, 0.4, 0.1];
/** Three branches that have come together pull the chart to their side. */
const UNION = 22;

export function natureOf(chart: BaziGuaxiang): Nature {
  const {pillars, relations} = chart;
  const day = pillars[DAY].gan;
  const element = elementOf(day);
  const weights = new Map<Element, number>();
  const add = (to: Element, weight: number) => weights.set(to, (weights.get(to) ?? 0) + weight);
  for (const [place, {gan, zhi, canggan}] of pillars.entries()) {
    add(elementOf(gan), STEM_WEIGHTS[place]);
    const parts = elementOf(zhi) === '土' ? ENDS_OF_SEASONS : HIDDEN_PARTS[canggan.length - 1];
    for (const [index, hidden] of canggan.entries()) add(elementOf(hidden.gan), BRANCH_WEIGHTS[place] * parts[index]);
  }
  for (const union of relations.zhi) {
    const [, made] = union.match(/三[合会](.)局/) ?? [];
    if (made) add(made as Element, UNION);
  }
  const sum = [...weights.values()].reduce((total, weight) => total + weight);
  const shares = Object.fromEntries(
    KINDS.map(kind => [kind, (weights.get(elementFor(element, kind)) ?? 0) / sum]),
  ) as Record<Kind, number>;
  const support = shares[OWN] + shares[SEAL];
  const pure = support > RULES ? pureIn(chart, element) : undefined;
  const standing = pure ? '专旺' : standingOf(support);
  // A person who lives by a single element must not be cooled or warmed.
  const climate = standing === '从弱' || standing === '专旺' ? undefined : climateOf(pillars[MONTH].zhi);
  const useful = usefulKinds(standing, shares).map(kind => elementFor(element, kind));
  return {
    day,
    element,
    standing,
    shares,
    useful,
    harmful: ELEMENTS.filter(each => !useful.includes(each) && each !== climate),
    climate,
    pattern: pure ?? patternOf(pillars),
  };
}

/** What has a root besides isn't pure. */
const RULES = 0.66;
const PURE: Record<Element, string> = {木: '曲直格', 火: '炎上格', 土: '稼穑格', 金: '从革格', 水: '润下格'};

/**
 * Three branches of the day's own element have come together, or all four feed it, and nothing strikes it: such a chart lives by this element, and what
 * strikes it brings no balance, but a fall.
 */
function pureIn({pillars, relations, sizhuZhi}: BaziGuaxiang, element: Element): string | undefined {
  const office = elementFor(element, OFFICE);
  const united =
    element === '土'
      ? sizhuZhi.filter(zhi => elementOf(zhi) === '土').join('')
      : relations.zhi.filter(union => union.endsWith(`${element}局`)).join('');
  const kinds = sizhuZhi.map(zhi => kindOf(element, elementOf(zhi)));
  const isAlone = kinds.filter(kind => kind === OWN).length > 2 && kinds.every(kind => kind === OWN || kind === SEAL);
  const isUnited = isAlone || (element === '土' ? united.length > 3 : united.includes('三'));
  const month = sizhuZhi[MONTH];
  const isInSeason = united.includes(month) || elementOf(month) === element;
  const isStruck = pillars.some(
    ({gan, zhi}) => elementOf(gan) === office || (elementOf(zhi) === office && !united.includes(zhi)),
  );
  return isUnited && isInSeason && !isStruck ? PURE[element] : undefined;
}

/** A person's own kind and what feeds it are two of five: less than that is little. */
function standingOf(support: number): Standing {
  if (support < 0.12) return '从弱';
  if (support < 0.42) return '偏弱';
  if (support < 0.54) return '中和';
  return support < 0.86 ? '偏旺' : '专旺';
}

/** People who follow an office avoid the output that strikes it, and those who follow output avoid the office that strikes them. */
const FOLLOWED: Record<string, Kind[]> = {
  [OUTPUT]: [OUTPUT, WEALTH, OWN],
  [WEALTH]: [WEALTH, OUTPUT, OFFICE],
  [OFFICE]: [OFFICE, WEALTH],
};

/** A weak person needs help against what weighs on them most, and a strong one needs something to do. */
function usefulKinds(standing: Standing, shares: Record<Kind, number>): Kind[] {
  const heaviest = (kinds: Kind[]) => kinds.toSorted((a, b) => shares[b] - shares[a])[0];
  switch (standing) {
    case '从弱':
      // Nothing of their own stands in the way: they live by what rules the chart, and by what feeds that or grows from it.
      return FOLLOWED[heaviest([OUTPUT, WEALTH, OFFICE])];
    case '专旺':
      return [OWN, SEAL, OUTPUT];
    case '偏弱':
      return heaviest([OUTPUT, WEALTH, OFFICE]) === WEALTH ? [OWN, SEAL] : [SEAL, OWN];
    case '中和':
      return shares[SEAL] > shares[OWN] ? [WEALTH, OUTPUT] : [OUTPUT, WEALTH];
    case '偏旺':
      if (shares[SEAL] > shares[OWN]) return [WEALTH, OUTPUT];
      return shares[OFFICE] > 0.1 ? [OFFICE, WEALTH] : [OUTPUT, WEALTH];
  }
}

function climateOf(month: string): Element | undefined {
  if ('亥子丑'.includes(month)) return '火';
  return '巳午未'.includes(month) ? '水' : undefined;
}

/**
 * The pattern is named after an element of the month that shows in a stem, or else after the month's own element. Where that is the
 * person's own, they live by themselves: 建禄 where the month is the seat of the day's stem, and 羊刃 above it, which 《子平真诠》 knows
 * for stems of yang alone.
 */
function patternOf(pillars: BaziGuaxiang['pillars']) {
  const {canggan, xingyun} = pillars[MONTH];
  const stems = pillars.filter((_, place) => place !== DAY).map(({gan}) => gan);
  const isOwn = ({shishen}: {shishen: string}) => shishen === '比肩' || shishen === '劫财';
  const isYang = STEMS.indexOf(pillars[DAY].gan) % 2 === 0;
  const seat = xingyun === '临官' ? '建禄格' : xingyun === '帝旺' && isYang ? '羊刃格' : undefined;
  const shown = canggan.find(each => stems.includes(each.gan) && !isOwn(each));
  const [ruler] = canggan;
  if (isOwn(ruler) && seat) return seat;
  if (shown) return `${shown.shishen}格`;
  // 戊 has its seat in 巳, which is fire's own.
  if (seat && canggan.some(each => isOwn(each) && stems.includes(each.gan))) return seat;
  return isOwn(ruler) ? '月劫格' : `${ruler.shishen}格`;
}

/** How much good a stem and a branch to come do somebody, from −3 to 3. The branch lasts, the stem shows. */
export function favourOf({useful, harmful, climate}: Nature, pair: string) {
  const worth = (sign: string) => {
    const element = elementOf(sign);
    const at = useful.indexOf(element);
    if (at === 0) return 1.25;
    if (at > 0 || element === climate) return 1;
    return harmful.includes(element) ? -1 : 0;
  };
  const [stem, branch] = pair;
  // Zero comes without a sign.
  return Math.max(-3, Math.min(3, Math.round(worth(stem) + 1.5 * worth(branch)))) + 0;
}

/** The place of a branch, or of the branch in a pair. */
export const branchAt = (sign: string) => BRANCHES.indexOf(sign.at(-1)!);
