/*
 * Turns the four pillars of a birth into a titled report of sections, mostly by choosing sentences
 * from the tables in personTexts. The chart is weighed once, and that result decides the texts on
 * character, work, wealth and the ten-year steps; love, late years and health read the chart
 * directly. The ten-year steps take their tone from the sign of a weight and add a note when their
 * branch strikes one of the birth's own.
 */
import {type BaziGuaxiang, ELEMENTS, tenGod} from '../bazi/index.ts';
import {STEMS} from '../calendar/index.ts';
import {isClash, isHarmony} from '../liuyao/branches.ts';
import {branchAt, favourOf, KINDS, type Nature, natureOf} from './nature.ts';
import {LATE_YEARS, PARTNERS, PATTERNS, STAGES, STANDINGS, STEMS_OF_DAY, UNDER, WAYS, WORK} from './personTexts.ts';
import type {Fortune, Stage} from './report.ts';

const YEAR = 0;
const MONTH = 1;
const DAY = 2;
const HOUR = 3;

/** What the pillars of a birth say of somebody's life. */
export function birthFortune(chart: BaziGuaxiang, isMan: boolean): Fortune {
  const nature = natureOf(chart);
  const {day, element, standing, pattern, useful, harmful, climate} = nature;
  // The sections list the ways of every useful element, but trades only for the first, so the list
  // must not be empty.
  const [first] = useful;
  const ways = useful.map(each => `${each}（${WAYS[each].side}、${WAYS[each].colours}）`).join('、');
  return {
    title: `${day}${element}日主 · ${pattern}`,
    summary: `${standing}，喜${useful.join('、')}`,
    sections: [
      {title: '您是怎样的人', texts: [STEMS_OF_DAY[day], STANDINGS[standing]]},
      {title: '立身之本', texts: [`${pattern}：${PATTERNS[pattern]}`]},
      {
        title: '五行喜忌',
        texts: [
          `喜${ways}，忌${harmful.join('、')}。行业里属${first}的最顺手：${WAYS[first].trades}。`,
          ...(climate && !useful.includes(climate)
            ? [`生在${climate === '火' ? '寒冬' : '盛夏'}，还要${climate}来调候：${climate}旺的年份，人会觉得舒展。`]
            : []),
        ],
      },
      {title: '事业', texts: [workOf(nature)]},
      {title: '财运', texts: [wealthOf(chart, nature)]},
      {title: '感情', texts: [loveOf(chart, isMan)]},
      {title: '子女与晚年', texts: [lateYearsOf(chart)]},
      {title: '健康', texts: [healthOf(chart)]},
      {title: '十年大运', texts: [], course: chart.luck.steps.map(step => stageOf(chart, nature, step))},
    ],
  };
}

/**
 * Any standing but 偏弱 counts as able to bear the load, a balanced one included.
 */
const bears = ({standing}: Nature) => standing !== '偏弱';

export function workOf(nature: Nature) {
  // Sorting a copy leaves the shared KINDS in its order, which also settles ties: the earlier kind
  // wins.
  const heaviest = KINDS.toSorted((a, b) => nature.shares[b] - nature.shares[a])[0];
  return `命里${heaviest}最重：${WORK[heaviest][bears(nature) ? 0 : 1]}。`;
}

/** Where each element is stored away. */
const STORES = {木: '未', 火: '戌', 土: '戌', 金: '丑', 水: '辰'} as const;

export function wealthOf({sizhuZhi}: BaziGuaxiang, nature: Nature) {
  const {shares, element} = nature;
  // Wealth is the element two places further on in ELEMENTS, wrapping at the end: index 4 gives (4
  // + 2) % 5 = 1.
  const wealth = ELEMENTS[(ELEMENTS.indexOf(element) + 2) % 5];
  const store = sizhuZhi.includes(STORES[wealth]) ? `地支有${STORES[wealth]}，是财库，存得下钱。` : '';
  // The first rule that fits wins, so their order matters. A weak chart with a 财星 share of 0.05
  // stops here; with 0.3 it gets the next text, while exactly 0.25 falls through to the later
  // ones.
  if (shares.财星 < 0.06) return `财星不显，钱不是追来的，把本事做好它自己会来。${store}`;
  if (!bears(nature) && shares.财星 > 0.25)
    return `财多身弱，看得见的机会多，拿得稳的少：与人合伙、请人把关，比自己全揽要好。${store}`;
  if (shares.比劫 > 0.35 && shares.食伤 < 0.1)
    return `比劫争财，赚钱不难，留住难：少借出、少担保，到手先存一半。${store}`;
  // With 比劫 at 0.4, a 食伤 share of 0.2 is too high for the rule above and leads here, provided the
  // chart is not weak.
  if (shares.食伤 > 0.15 && bears(nature)) return `食伤生财，靠技艺和想法来钱，财源是活的。${store}`;
  return `身与财相当，正业的收入最可靠，积少成多。${store}`;
}

export function loveOf({pillars, sizhuZhi}: BaziGuaxiang, isMan: boolean) {
  const own = pillars[DAY];
  // The first hidden stem of the day branch describes the partner.
  const [partner] = own.canggan;
  const kinds = isMan ? ['正财', '偏财'] : ['正官', '七杀'];
  const name = isMan ? '妻星' : '夫星';
  const shown = pillars.filter(({shishen}) => kinds.includes(shishen)).length;
  const hidden = pillars.some(({canggan}) => canggan.some(({shishen}) => kinds.includes(shishen)));
  const [many, one, few, none] = [
    '多见，缘分不缺，难在选定',
    '透出，缘分来得明白',
    '藏在支里，感情要相处才看得见',
    '不现，缘分靠人介绍，晚一些反而稳',
  ];
  // Hidden stems count only when no pillar shows the star: two shown give `many`, one gives `one`,
  // none shown but one hidden gives `few`.
  const star = name + (shown > 1 ? many : shown ? one : hidden ? few : none);
  const others = [YEAR, MONTH, HOUR].map(place => sizhuZhi[place]);
  const branch = branchAt(own.zhi);
  const near = others.map(branchAt);
  const clash = near.some(each => isClash(each, branch)) ? '；夫妻宫逢冲，聚散多，别在气头上做决定' : '';
  // A clash hides a harmony: its text is not empty, so `tie` takes it over and the harmony is not
  // even looked for.
  const tie = clash || (near.some(each => isHarmony(each, branch)) ? '；夫妻宫逢合，牵系得住' : '');
  const blossom = pillars.some(({shensha}) => shensha.includes('桃花')) ? '。命带桃花，异性缘好' : '';
  return `${PARTNERS[partner.shishen]}。${star}${tie}${blossom}。`;
}

export function lateYearsOf({pillars}: BaziGuaxiang) {
  const {gan, zhi, shishen, xingyun} = pillars[HOUR];
  return `时柱${gan}${zhi}，${shishen}坐${xingyun}：${LATE_YEARS[shishen]}；${STAGES[xingyun]}。`;
}

export function healthOf({wuxing}: BaziGuaxiang) {
  const counts = Object.entries(wuxing) as [keyof typeof WAYS, number][];
  // On a tie both sorts keep the order of the keys in `wuxing`, so the first of the equals is
  // named.
  const [least] = counts.toSorted((a, b) => a[1] - b[1]);
  const [most] = counts.toSorted((a, b) => b[1] - a[1]);
  const lack = least[1] ? `${least[0]}最少` : `八字缺${least[0]}`;
  return `${lack}，平时多照顾${WAYS[least[0]].body}；${most[0]}最多，${WAYS[most[0]].body}容易先累。不舒服以医生的检查为准。`;
}

/** Ten years, with what they do to the pillars that one was born with. */
function stageOf(chart: BaziGuaxiang, nature: Nature, {pair, year, age}: BaziGuaxiang['luck']['steps'][number]): Stage {
  const weight = favourOf(nature, pair);
  return {
    name: pair,
    note: `${year} · ${age}岁`,
    weight,
    says: [underStem(nature.day, pair, weight), ...touchedBy(chart, pair)].join('，'),
  };
}

/** The relation of the stem of a coming pair to the day's. */
export const tenGodOf = (day: string, pair: string) => tenGod(STEMS.indexOf(day), STEMS.indexOf(pair[0]));

/**
 * The first text serves a weight of zero or more, the second a negative one.
 */
export const underStem = (day: string, pair: string, weight: number) => UNDER[tenGodOf(day, pair)][weight < 0 ? 1 : 0];

/**
 * In the order of the pillars, year to hour, since `touchedBy` looks them up by position.
 */
const PALACES = ['长辈与远行', '工作与住处', '感情与身体', '子女与计划'];

/** The pillars of a birth that a branch to come strikes. */
export function touchedBy({sizhuZhi}: BaziGuaxiang, pair: string) {
  // An empty array drops a pillar, while a bare place is kept, so the year's place 0 is not lost
  // as it would be in a test for truth.
  const struck = sizhuZhi.flatMap((zhi, place) => (isClash(branchAt(zhi), branchAt(pair)) ? place : []));
  if (!struck.length) return [];
  // A branch clashes with just one other, so all struck pillars share the same branch and the
  // first can name it. 子 against 午 in year and day gives 子冲午 with the first and third palace.
  return [`${pair.at(-1)}冲${sizhuZhi[struck[0]]}，${struck.map(place => PALACES[place]).join('、')}有变动`];
}
