import type {Liuqing} from '../branches.ts';
import {isAboutPerson, isDesperate, isIll, isMissing, isOfPet, personIn} from './people.ts';
import type {Subject} from './Subject.ts';
import {away, children, despair, illness, missing, ofHealth, pet, pregnancy, unborn} from './subjects/care.ts';
import {
  anything,
  lostPapers,
  ofDays,
  ofHouses,
  ofJourneys,
  ofLawsuits,
  ofLostThings,
  ofMessages,
  ofNames,
  ofNumbers,
  ofOtherMatters,
  ofWeather,
  ofYears,
  selling,
} from './subjects/home.ts';
import {ofMen, ofWomen} from './subjects/love.ts';
import {borrowing, ofMoney, ofShares} from './subjects/money.ts';
import {ofCareer, ofJobs, ofStudy, others} from './subjects/work.ts';

/** What somebody asks, as their chart keeps it. */
export type Asked = {type1: number; type2?: number; desc?: string};

const [MEN, WOMEN, MONEY, ILLNESS, LAWSUIT, LOST, HOUSE, JOURNEY, AWAY] = [2, 3, 4, 7, 11, 13, 18, 12, 16];
const OUT_OF_TOUCH = 1703;
const FAMILY = 704;
const CHILDREN = 503;

/** By the first level, in the order of the second; a question without a second level is taken for the first of them. */
const subjects: Record<number, readonly Subject[]> = {
  1: ofCareer,
  [MEN]: ofMen,
  [WOMEN]: ofWomen,
  [MONEY]: ofMoney,
  5: [pregnancy, unborn, children],
  6: ofStudy,
  [ILLNESS]: ofHealth,
  8: ofWeather,
  9: ofYears,
  10: ofDays,
  [LAWSUIT]: ofLawsuits,
  [JOURNEY]: ofJourneys,
  [LOST]: ofLostThings,
  15: ofJobs,
  [AWAY]: [away, missing],
  17: [...ofMessages, missing],
  [HOUSE]: ofHouses,
  25: ofNumbers,
  26: ofShares,
  27: ofNames,
  28: [...ofOtherMatters, others, pet],
};

/**
 * Fortunes are about the person who is named, and matters of any kind may be. Elsewhere people are only mentioned: "室友借的钱" is
 * about the money.
 */
const FORTUNES = new Set([9, 10]);
const ANY_KIND = new Set([0, 28]);

const MEANT: Record<Liuqing, string> = {
  父母: '您问的是长辈，看父母爻',
  兄弟: '您问的是平辈，看兄弟爻',
  子孙: '您问的是晚辈，看子孙爻',
  妻财: '您问的是妻子或女友，看妻财爻',
  官鬼: '您问的是丈夫或男友，看官鬼爻',
};

const about = (subject: Subject, person: Liuqing | undefined): Subject =>
  person
    ? {...subject, name: subject.name === '自身' ? '本人' : subject.name, line: person, meant: MEANT[person]}
    : subject;

/** What is asked about, by the category that was chosen and, where these say more, by the question's own words. */
export function subjectOf({type1, type2 = 0, desc = ''}: Asked): Subject {
  if (isDesperate(desc)) return despair;
  const isLove = type1 === MEN || type1 === WOMEN;
  const isAway = type1 === AWAY || type2 === OUT_OF_TOUCH;
  const person = personIn(desc);
  if (isMissing(desc, isLove || type1 === MONEY || type1 === LAWSUIT)) return about(missing, person);
  if (isAway) return about(bySecondLevel(type1, type2, desc), person);
  const mayBeIll = FORTUNES.has(type1) || ANY_KIND.has(type1) || type2 === CHILDREN;
  if (type1 === ILLNESS || (mayBeIll && isIll(desc) && !isOfPet(desc))) {
    const health = type1 === ILLNESS ? bySecondLevel(type1, type2, desc) : illness;
    if (type2 === FAMILY && !person) return {...health, line: '父母', meant: '没有写明是哪位家人，先看父母爻'};
    return about(health, person ?? (type2 === CHILDREN ? '子孙' : undefined));
  }
  const subject = {...bySecondLevel(type1, type2, desc), ...asksFor(type2, desc)};
  const isForOthers = FORTUNES.has(type1) || ((ANY_KIND.has(type1) || type1 === JOURNEY) && isAboutPerson(desc));
  return isForOthers && subject.line === '世' ? about(subject, person) : subject;
}

const [WHERE, WHEN] = [[1302], [802, 1502]];

function asksFor(type2: number, desc: string): Pick<Subject, 'asks'> {
  if (WHERE.includes(type2) || /哪里|哪儿|什么地方|哪个方向/.test(desc)) return {asks: 'where'};
  return WHEN.includes(type2) || /何时|什么时候|几时|哪天|多久|几月/.test(desc) ? {asks: 'when'} : {};
}

function bySecondLevel(type1: number, type2: number, desc: string): Subject {
  if (type1 === HOUSE && /卖(?!家)/.test(desc) && !/买(?!家)/.test(desc)) return selling;
  if (type1 === MONEY && /贷款|借得?到|贷得?到/.test(desc)) return borrowing;
  if (type1 === LOST && /身份证|证件|证书|驾照|护照|合同|文件|档案|书(?!包)|卡/.test(desc)) return lostPapers;
  const known = subjects[type1] ?? [anything];
  const place = type2 > type1 * 100 ? type2 - type1 * 100 - 1 : 0;
  return known[place] ?? known[0];
}
