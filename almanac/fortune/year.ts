/*
 * Tells what a year brings to somebody by weighing its stem and branch against the nature of their
 * chart. The stem picks the texts for work, money and love, the branch those for the second half.
 * Around them stand the ten years of luck in which the year falls, its relation to the year of
 * birth, its stars and its twelve months. Year, decade and months all go through `favourOf`, so
 * their weights share one scale.
 */
import {type BaziGuaxiang, elementOf, pairName, yearPair} from '../bazi/index.ts';
import {starsOf} from '../bazi/stars.ts';
import {BRANCHES, STEMS} from '../calendar/index.ts';
import {termDay} from '../calendar/terms.ts';
import {isClash, isHarm, isHarmony, punishes} from '../liuyao/branches.ts';
import {touchedBy, underStem} from './birth.ts';
import {branchAt, favourOf, kindOf, type Nature, natureOf} from './nature.ts';
import type {Fortune, Stage} from './report.ts';
import {ASPECTS, STARS, YEARS} from './yearTexts.ts';

const MONTHS = 12;
/** 立春 opens the year. */
const FIRST_TERM = 2;

/** What a year brings to somebody, and which of its months are good for what. */
export function yearFortune(chart: BaziGuaxiang, year: number): Fortune {
  const nature = natureOf(chart);
  const number = yearPair(year);
  const pair = pairName(number);
  // A whole number from −3 to 3, so adding 3 gives a place from 0 to 6 in `YEARS`.
  const weight = favourOf(nature, pair);
  const [stem, branch] = pair;
  const aspects = ASPECTS[kindOf(nature.element, elementOf(stem))];
  const second = kindOf(nature.element, elementOf(branch));
  const way = weight < 0 ? 1 : 0;
  // Asks more than `way` does: a branch that is merely neutral gets the second text.
  const isGoodLater = nature.useful.includes(elementOf(branch));
  const stars = starsIn(chart, number);
  return {
    title: `${year} ${pair}年`,
    summary: YEARS[weight + 3],
    sections: [
      {
        title: '这一年',
        texts: [
          `流年${pair}，${underStem(nature.day, pair, weight)}。${decadeOf(chart, nature, year)}`,
          `${withYear(chart.sizhuZhi[0], branch)}${touchedBy(chart, pair).map(each => `${each}。`)}`,
        ].filter(Boolean),
      },
      {title: '事业', texts: [aspects.work[way]]},
      {title: '财运', texts: [aspects.money[way]]},
      {title: '感情', texts: [aspects.love[way]]},
      {
        title: '下半年',
        texts: [`上半年看天干，下半年看地支${branch}：${ASPECTS[second].work[isGoodLater ? 0 : 1]}`],
      },
      ...(stars.length ? [{title: '流年神煞', texts: stars}] : []),
      {title: '十二个月', texts: [], course: monthsOf(chart, year, number)},
    ],
  };
}

function decadeOf({luck}: BaziGuaxiang, nature: Nature, year: number) {
  // Takes the last step begun by this year, which needs the steps in order of time; before the
  // first there is none.
  const step = luck.steps.findLast(each => each.year <= year);
  if (!step) return '还没有交大运，以父母的照应为主。';
  const weight = favourOf(nature, step.pair);
  const says =
    weight > 0 ? '底子好，流年有起伏也托得住' : weight < 0 ? '十年里宜守，好年份要抓紧用' : '十年平稳，全看流年';
  return `正走${step.pair}大运，${says}。`;
}

/** How the year stands to the one of the birth: people who meet their own branch, or its opposite, mind their steps. */
function withYear(born: string, now: string) {
  const [one, other] = [branchAt(born), branchAt(now)];
  // The first relation that holds is the one told, so the order ranks them: 丑 and 未 traditionally
  // both clash and punish, and the clash wins.
  if (one === other) return '本命年，值太岁：凡事多确认一遍，少做头一回的大决定。';
  if (isClash(one, other)) return '冲太岁：变动的一年，主动去变比被动等着好。';
  if (punishes(one, other) || punishes(other, one)) return '刑太岁：防文书和口角，合同看两遍。';
  if (isHarm(one, other)) return '害太岁：话传话容易走样，当面说清楚。';
  // An empty text lets the caller's filter drop the paragraph when the year touches nothing else.
  return isHarmony(one, other) ? '合太岁：人缘好，求人办事顺。' : '';
}

function starsIn({sizhuGan, sizhuZhi}: BaziGuaxiang, year: number) {
  const partAt = (place: number) => ({stem: STEMS.indexOf(sizhuGan[place]), branch: BRANCHES.indexOf(sizhuZhi[place])});
  // The place in the cycle of sixty holds both signs: 43, 丁未, gives stem 3 and branch 7.
  const stars = starsOf({stem: year % 10, branch: year % 12}, [partAt(0), partAt(1), partAt(2), partAt(3)]);
  return stars.flatMap(star => (STARS[star] ? [`${star}：${STARS[star]}`] : []));
}

function monthsOf(chart: BaziGuaxiang, year: number, yearNumber: number): Stage[] {
  const nature = natureOf(chart);
  return Array.from({length: MONTHS}, (_, index) => {
    // Stems of first months repeat every five years. For 2027, 43 % 5 = 3 and 3 * 12 + 2 = 38,
    // which is 壬寅.
    const pair = pairName(((yearNumber % 5) * 12 + 2 + index) % 60);
    // Months open at every second term; the twelfth asks for term 24, which falls in the next
    // January.
    const {month, day} = termDay(year, FIRST_TERM + 2 * index);
    const weight = favourOf(nature, pair);
    const says = [underStem(nature.day, pair, weight), ...touchedBy(chart, pair)].join('，');
    return {name: `${pair}月`, note: `${month}月${day}日起`, weight, says};
  });
}
