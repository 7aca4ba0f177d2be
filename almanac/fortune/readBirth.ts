import {type BaziGuaxiang, ELEMENTS, pairName, yearPair} from '../bazi/index.ts';
import {BRANCHES, STEMS} from '../calendar/index.ts';
import {
  CAREER,
  CHILD,
  FORTUNE_OF_DAYS,
  FORTUNE_OF_YEARS,
  ILLNESS,
  JOBS,
  MEN,
  MONEY,
  SHARES,
  STUDY,
  WOMEN,
} from '../liuyao/categories.ts';
import type {Interpretation} from '../liuyao/interpretation/interpret.ts';
import {healthOf, lateYearsOf, loveOf, tenGodOf, touchedBy, underStem, wealthOf, workOf} from './birth.ts';
import {favourOf, KINDS, type Nature, natureOf} from './nature.ts';
import {PATTERNS, STANDINGS, STEMS_OF_DAY, UNDER, WAYS} from './personTexts.ts';

/** The person whose birth is read, the subject of their question, and the civil year in which they ask. */
type AskedOfBirth = {isMan: boolean; type1: number; year: number};

type Birth = AskedOfBirth & {chart: BaziGuaxiang; nature: Nature};

/** `code` tells the conclusions of a part apart. */
type Passage = {code: number; text: string; yingQi?: string; advice?: string};

const DAY = 2;
const HOUR = 3;
/** Those of six-line charts have eight digits. */
const FIRST_RULE = 1_000_000;

/**
 * Answers a question from the pillars of a birth: how they stand, the side of life that is asked about, and the years. One year
 * that has passed comes along, so that its owner can tell whether the hour of the birth is right.
 */
export function readBirth(chart: BaziGuaxiang, asked: AskedOfBirth): Interpretation[] {
  // Some births are still to come: their day can be chosen.
  const year = Math.max(asked.year, bornIn(chart));
  const birth = {...asked, year, chart, nature: natureOf(chart)};
  const aspect = ASPECTS[asked.type1] ?? '性情';
  const isOfYears = YEARLY.includes(asked.type1);
  const passages: [label: Label, level: number, passage: Passage | undefined][] = [
    ['命局', 12, figureOf(birth)],
    [aspect, 11, aspects[aspect](birth)],
    ['往事', 10, isWithinLuck(birth) ? pastOf(birth) : undefined],
    ['流年', isOfYears ? 13 : 9, isWithinLuck(birth) ? yearsOf(birth) : undefined],
  ];
  return passages.flatMap(([label, level, passage]) => {
    if (!passage) return [];
    const {code, text, yingQi = '', advice = ''} = passage;
    return {rule: FIRST_RULE + LABELS.indexOf(label) * 10_000 + code, label, text, yingQi, advice, level};
  });
}

/** Their places number the rules: new ones come last. */
const LABELS = ['命局', '往事', '流年', '性情', '事业', '财运', '感情', '健康', '子女', '学业'] as const;
type Label = (typeof LABELS)[number];
type Aspect = Exclude<Label, '命局' | '往事' | '流年'>;

/** By question category. */
const ASPECTS: Record<number, Aspect> = {
  [CAREER]: '事业',
  [MEN]: '感情',
  [WOMEN]: '感情',
  [MONEY]: '财运',
  [CHILD]: '子女',
  [STUDY]: '学业',
  [ILLNESS]: '健康',
  [JOBS]: '事业',
  [SHARES]: '财运',
};
/** The fortunes of a week, a year or a life. */
const YEARLY = [FORTUNE_OF_YEARS, FORTUNE_OF_DAYS];

const GODS = Object.keys(UNDER);
const STANDING_NAMES = Object.keys(STANDINGS);

function figureOf({chart, nature}: Birth): Passage {
  const {day, element, standing, pattern, useful, harmful} = nature;
  const {side, trades} = WAYS[useful[0]];
  return {
    code: STEMS.indexOf(day) * 10 + STANDING_NAMES.indexOf(standing),
    text: `${STANDINGS[standing]}\n${day}${element}生在${chart.sizhuZhi[1]}月，日主${standing}，${pattern}，喜${useful.join('、')}，忌${harmful.join('、')}。`,
    advice: `${useful[0]}最得力：${side}有利，行业宜${trades}。`,
  };
}

const heaviest = ({shares}: Nature) => KINDS.toSorted((a, b) => shares[b] - shares[a])[0];
/** Little, enough, or much of one kind. */
const measure = (share: number) => (share < 0.06 ? 0 : share > 0.25 ? 2 : 1);
const isWeak = ({standing}: Nature) => (standing === '偏弱' ? 1 : 0);

const aspects: Record<Aspect, (birth: Birth) => Passage> = {
  性情: ({nature: {day}}) => ({code: STEMS.indexOf(day), text: STEMS_OF_DAY[day]}),
  事业: ({nature}) => ({
    code: KINDS.indexOf(heaviest(nature)) * 2 + isWeak(nature),
    text: `${workOf(nature)}\n${nature.pattern}：${PATTERNS[nature.pattern]}`,
  }),
  财运: ({chart, nature}) => ({
    code: measure(nature.shares.财星) * 2 + isWeak(nature),
    text: wealthOf(chart, nature),
  }),
  感情: ({chart, isMan}) => ({
    code: GODS.indexOf(chart.pillars[DAY].canggan[0].shishen),
    text: loveOf(chart, isMan),
  }),
  健康: ({chart}) => {
    const counts = ELEMENTS.map(element => chart.wuxing[element]);
    return {code: counts.indexOf(Math.min(...counts)) * 5 + counts.indexOf(Math.max(...counts)), text: healthOf(chart)};
  },
  子女: ({chart}) => ({code: GODS.indexOf(chart.pillars[HOUR].shishen), text: lateYearsOf(chart)}),
  学业: ({nature: {shares}}) => {
    const code = shares.印星 > 0.2 ? 0 : shares.食伤 > 0.2 ? 1 : 2;
    return {code, text: STUDIES[code]};
  },
};

const STUDIES = [
  '印星有力，记得牢、坐得住，考试靠的是功底。宜早定计划，不宜临时换方向。',
  '食伤有力，悟性高、写得出，临场发挥好。要背的部分是弱项，得提前补。',
  '印星不显，自己闷头读进得慢。跟着老师、跟着同伴，定时定量，比临阵熬夜管用。',
];

const bornIn = ({luck: {steps}}: BaziGuaxiang) => steps[0].year - steps[0].age + 1;

/** Charts of people long dead are read for what they were: no year will do anything to them. */
const isWithinLuck = ({chart, year}: Birth) => year < chart.luck.steps.at(-1)!.year + 10;

const pairOfYear = (year: number) => pairName(yearPair(year));

/** The effect of a year, or ten of them, under this pair. */
function under({chart, nature}: Birth, pair: string) {
  const weight = favourOf(nature, pair);
  const says = [underStem(nature.day, pair, weight), ...touchedBy(chart, pair)].join('；');
  return {weight, says, code: GODS.indexOf(tenGodOf(nature.day, pair)) * 2 + (weight < 0 ? 1 : 0)};
}

/** Nobody remembers what they were told of their childhood, or what is long past. */
const GROWN_UP = 18;
const REMEMBERED = 12;

/** The year that has marked them most: it struck a pillar of their own, and did them good or harm. */
function pastOf(birth: Birth): Passage | undefined {
  const {chart, nature, year} = birth;
  const ageIn = (which: number) => which - bornIn(chart) + 1;
  const years = Array.from({length: REMEMBERED}, (_, index) => year - 1 - index).filter(
    each => ageIn(each) >= GROWN_UP,
  );
  const marked = (which: number) => {
    const pair = pairOfYear(which);
    return touchedBy(chart, pair).length * 3 + Math.abs(favourOf(nature, pair));
  };
  const [most] = years.toSorted((a, b) => marked(b) - marked(a));
  if (!most) return undefined;
  const pair = pairOfYear(most);
  const {says, code} = under(birth, pair);
  return {
    code: code * 12 + BRANCHES.indexOf(pair[1]),
    text: `${most} 年${pair}，虚岁 ${ageIn(most)}：${says}。`,
    advice: '拿这一年来对：对得上，别的才值得听；对不上，先核对出生时辰。',
  };
}

const AHEAD = 8;
const FAVOURABLE = 2;

const inShort = (weight: number) =>
  weight >= FAVOURABLE
    ? '大体顺手，想做的事可以往前推'
    : weight >= 0
      ? '大体平稳，照常做事就好'
      : '费力些，凡事留些余地';

function yearsOf(birth: Birth): Passage {
  const {chart, nature, year} = birth;
  const now = under(birth, pairOfYear(year));
  const step = chart.luck.steps.findLast(each => each.year <= year);
  const decade = step ? `正走${step.pair}大运：${under(birth, step.pair).says}。\n` : '';
  const good = Array.from({length: AHEAD}, (_, index) => year + 1 + index).find(
    each => favourOf(nature, pairOfYear(each)) >= FAVOURABLE,
  );
  return {
    code: now.code,
    text: `${year} 年${inShort(now.weight)}。\n${decade}${year} 年${pairOfYear(year)}：${now.says}。`,
    yingQi: good ? `${good} 年${pairOfYear(good)}，喜用到位` : '',
  };
}
