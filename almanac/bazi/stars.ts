import {BRANCHES, STEMS} from '../calendar/index.ts';

type Pair = {stem: number; branch: number};
/** In the order of their time: year, month, day, hour. */
export type FourPillars = readonly [Pair, Pair, Pair, Pair];

type Star = {name: string; in: readonly string[]};

/**
 * By the stem of the day, and those called 贵人 by that of the year as well. Where schools differ, the 三命通会 holds, but for 羊刃:
 * it stands where the stem is at its height (帝旺), also that of a yin stem, which the book puts behind its 禄.
 */
const BY_STEM: readonly Star[] = [
  {name: '天乙贵人', in: '丑未 子申 亥酉 亥酉 丑未 子申 丑未 寅午 卯巳 卯巳'.split(' ')},
  {name: '太极贵人', in: '子午 子午 卯酉 卯酉 辰戌丑未 辰戌丑未 寅亥 寅亥 巳申 巳申'.split(' ')},
  {name: '文昌贵人', in: [...'巳午申酉申酉亥子寅卯']},
  {name: '国印贵人', in: [...'戌亥丑寅丑寅辰巳未申']},
  {name: '福星贵人', in: '寅子 卯丑 寅子 亥 申 未 午 巳 辰 卯丑'.split(' ')},
  {name: '禄神', in: [...'寅卯巳午巳午申酉亥子']},
  {name: '羊刃', in: [...'卯寅午巳午巳酉申子亥']},
  {name: '金舆', in: [...'辰巳未申未申戌亥丑寅']},
  {name: '红艳', in: [...'午申寅未辰辰戌酉子申']},
];

/** By the trine of the branch of year and day: 申子辰, 巳酉丑, 寅午戌, 亥卯未. */
const BY_TRINE: readonly Star[] = [
  {name: '驿马', in: [...'寅亥申巳']},
  {name: '桃花', in: [...'酉午卯子']},
  {name: '华盖', in: [...'辰丑戌未']},
  {name: '将星', in: [...'子酉午卯']},
  {name: '劫煞', in: [...'巳寅亥申']},
  {name: '亡神', in: [...'亥申巳寅']},
  {name: '灾煞', in: [...'午卯子酉']},
];

/** By the branch of the year, from 子 on. */
const BY_YEAR: readonly Star[] = [
  {name: '红鸾', in: [...'卯寅丑子亥戌酉申未午巳辰']},
  {name: '天喜', in: [...'酉申未午巳辰卯寅丑子亥戌']},
  {name: '孤辰', in: [...'寅寅巳巳巳申申申亥亥亥寅']},
  {name: '寡宿', in: [...'戌戌丑丑丑辰辰辰未未未戌']},
];

/** By the branch of the month, from 子 on. They stand in stems as well. */
const BY_MONTH: readonly Star[] = [
  {name: '天德贵人', in: [...'巳庚丁申壬辛亥甲癸寅丙乙']},
  {name: '月德贵人', in: [...'壬庚丙甲壬庚丙甲壬庚丙甲']},
];

const BY_DAY_PILLAR: readonly Star[] = [
  {name: '魁罡', in: ['庚辰', '庚戌', '壬辰', '戊戌']},
  {name: '阴差阳错', in: '丙子 丁丑 戊寅 辛卯 壬辰 癸巳 丙午 丁未 戊申 辛酉 壬戌 癸亥'.split(' ')},
];

/** The stars that stand in a pillar, be it one of the four or one of the years to come. */
export function starsOf({stem, branch}: Pair, [year, month, day]: FourPillars, isDay = false): string[] {
  const [gan, zhi] = [STEMS[stem], BRANCHES[branch]];
  const found = [
    ...BY_STEM.filter(star => star.in[day.stem].includes(zhi)),
    ...BY_STEM.filter(star => star.name.endsWith('贵人') && star.in[year.stem].includes(zhi)),
    ...BY_TRINE.filter(star => star.in[day.branch % 4] === zhi || star.in[year.branch % 4] === zhi),
    ...BY_YEAR.filter(star => star.in[year.branch] === zhi),
    ...BY_MONTH.filter(star => [gan, zhi].includes(star.in[month.branch])),
    ...(isDay ? BY_DAY_PILLAR.filter(star => star.in.includes(gan + zhi)) : []),
  ];
  return [...new Set(found.map(({name}) => name))];
}
