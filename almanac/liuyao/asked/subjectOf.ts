import type {Liuqing} from '../branches.ts';
import {type Danger, dangerIn} from './dangers.ts';
import {hasTwoWays, kindIn} from './kindIn.ts';
import {
  isAboutPerson,
  isExpected,
  isForFriend,
  isIll,
  isMissing,
  isOfPet,
  isSickPet,
  isTreated,
  personIn,
  tellsOfPerson,
} from './people.ts';
import {plainWords} from './plainWords.ts';
import type {Subject} from './Subject.ts';
import {
  away,
  bullied,
  children,
  departed,
  despair,
  emergency,
  expected,
  gamblingAway,
  harm,
  illness,
  lifespan,
  maybePregnant,
  missing,
  ofHealth,
  pet,
  pregnancy,
  pregnancyDecision,
  sexOfChild,
  swindle,
  treated,
  unborn,
  unclear,
  urgent,
  violence,
} from './subjects/care.ts';
import {
  anything,
  charged,
  firstOfTwo,
  landlord,
  lostPapers,
  match,
  newPet,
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
  reached,
  selling,
  sellingGoods,
  soundness,
  unbuilt,
  undertaking,
  wellbeing,
} from './subjects/home.ts';
import {inLove, ofMen, ofWomen} from './subjects/love.ts';
import {bargain, borrowing, gambling, ofMoney, ofShares, swindled} from './subjects/money.ts';
import {consent, ofCareer, ofJobs, ofStudy, others} from './subjects/work.ts';
import {SWINDLED, warningFor} from './warningFor.ts';

/** What somebody asks, as their chart keeps it. */
export type Asked = {type1: number; type2?: number; desc?: string};

const [MEN, WOMEN, MONEY, CHILD, ILLNESS, LAWSUIT, LOST] = [2, 3, 4, 5, 7, 11, 13];
const [HOUSE, JOURNEY, AWAY, NAMES, OTHER] = [18, 12, 16, 27, 28];
const OUT_OF_TOUCH = 1703;
const SAFE = 1602;
const SURGERY = 702;
const FAMILY = 704;
const CHILDREN = 503;
const ANYTHING = 2801;
const STUDY = 6;
const JOBS = 15;

const debt = ofMoney[3];
const choice = ofOtherMatters[1];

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
const ANY_KIND = new Set([0, OTHER]);

const MEANT: Record<Liuqing, string> = {
  父母: '您问的是长辈，看父母爻',
  兄弟: '您问的是平辈，看兄弟爻',
  子孙: '您问的是晚辈，看子孙爻',
  妻财: '您问的是女方，看妻财爻',
  官鬼: '您问的是男方，看官鬼爻',
};

const about = (subject: Subject, person: Liuqing | undefined): Subject =>
  person
    ? {
        ...subject,
        name: subject.name === '自身' ? '本人' : subject.name,
        line: person,
        meant: MEANT[person],
        isTheirs: true,
      }
    : subject;

/** What is asked about, by the category that was chosen and, where these say more, by the question's own words. */
export function subjectOf(asked: Asked): Subject {
  const desc = plainWords(asked.desc ?? '');
  const danger = tellsNothing(desc) || isSickPet(desc) ? undefined : dangerIn(desc, !ANY_KIND.has(asked.type1));
  const found = beyondSigns(asked.type1, desc, danger) ?? matterIn({...asked, desc});
  if (found.care) return danger && found.care === 'health' ? {...found, answers: urgent} : found;
  const mayBeOtherSide = Boolean((found.isAttitude && found.other) || found.needsOther);
  const subject = isForFriend(desc, mayBeOtherSide)
    ? {...found, isForFriend: true, name: found.name === '自身' ? '本人' : found.name}
    : found;
  if (danger && !subject.isNoteFirst) return {...subject, ...unclear};
  const warning = warningFor(desc);
  if (warning) return {...subject, note: warning};
  return !subject.note && isIll(desc) && !isOfPet(desc) ? {...subject, note: illness.note} : subject;
}

/** The words don't tell whether it is an everyday matter. */
export const isUnclear = (asked: Asked) => subjectOf(asked).answers === unclear.answers;

/** A number that is asked about has no words. */
const tellsNothing = (desc: string) =>
  !/[\u3040-\u9fff]{2}|[a-z]{3}/i.test(
    desc.replace(/号码?|手机|电话|车牌|门牌|微信|qq|[\u4e00-\u9fff]?[a-z]?[·・]?\w*\d\w*/gi, ''),
  );

const SEX_OF_CHILD =
  /男孩还是女孩|女孩还是男孩|儿子还是女儿|男宝|女宝|生男生女|是男是女|(?:生|怀)[^，。]{0,3}(?:男|女)(?:孩)?还是|是(?:不是)?(?:个)?(?:女儿|儿子|男孩|女孩)(?:[吗呢？?]|$)/;
const LIFESPAN =
  /^(?!.*(?:猫|狗|鱼|花|树|肉|电池|手机|店|公司)).*(?:[还能]活(?:到|多久|多长|几)|活几年|寿命|寿数|阳寿|大限|(?:什么时候|几时|哪天|何时)(?:会)?死|我还有几[天年]|癌[^。]*还有几[天年])/;
const DEPARTED = /在那边|托梦|投胎|超度|梦[见到][^，。]{0,4}(?:去世|过世)/;

const DANGERS: Record<Danger, Subject> = {
  emergency,
  harm,
  despair,
  violence,
  swindle,
  gambling: gamblingAway,
  pregnancyDecision,
  maybePregnant,
};

function beyondSigns(type1: number, desc: string, danger?: Danger | 'unknown'): Subject | undefined {
  // Who can't be reached is looked for. Doctors are there already, or the school has to hear of it.
  const isSeenTo =
    ((danger === 'despair' || danger === 'swindle' || danger === 'gambling') && isMissing(desc, false)) ||
    (danger === 'emergency' && isTreated(desc)) ||
    (danger === 'violence' && type1 === CHILD && /学校|同学/.test(desc));
  if (danger && danger !== 'unknown' && !isSeenTo) return DANGERS[danger];
  if (LIFESPAN.test(desc)) return lifespan;
  if (SEX_OF_CHILD.test(desc)) return sexOfChild;
  return ANY_KIND.has(type1) && DEPARTED.test(desc) ? departed : undefined;
}

function matterIn(asked: Asked): Subject {
  const {type1, type2 = 0, desc = ''} = asked;
  const isLove = type1 === MEN || type1 === WOMEN;
  const isAway = type1 === AWAY || type2 === OUT_OF_TOUCH;
  const person = personIn(desc);
  if (type2 === OUT_OF_TOUCH && isAcquaintance(desc)) return reached;
  // A lover falls silent; a child or an old mother doesn't.
  const isLover = isLove && person !== '子孙' && person !== '父母';
  const mayBeSilent = isLover || type1 === MONEY || type1 === LAWSUIT || /前[任男女夫妻]/.test(desc);
  if (isMissing(desc, mayBeSilent)) return about(missing, person);
  if (isAway && isExpected(desc)) {
    if (type2 === SAFE) return about(ofJourneys[0], person);
    // Seamen and soldiers are away for months.
    return about({...expected, ...asksFor(type2, desc), isQuick: !/年|打工|跑船|当兵/.test(desc)}, person);
  }
  if (isAway) return about(bySecondLevel(type1, type2, desc), person);
  if (ANY_KIND.has(type1) && isIll(desc) && /怀孕|孕妇|胎/.test(desc)) return unborn;
  const mayBeIll = FORTUNES.has(type1) || ANY_KIND.has(type1) || type2 === CHILDREN;
  if (type1 === ILLNESS || (mayBeIll && isIll(desc) && !isOfPet(desc))) return about(...illnessIn(asked, person));
  const isOpen = ANY_KIND.has(type1) && (type2 === 0 || type2 === ANYTHING);
  if (isOpen && isIll(desc)) return pet;
  const kind = isOpen ? kindIn(desc) : undefined;
  if (kind) return matterIn({type1: Math.floor(kind / 100), type2: kind, desc});
  const subject = {...bySecondLevel(type1, type2, desc), ...asksFor(type2, desc)};
  const isForOthers =
    (FORTUNES.has(type1) && !/我[和跟与]/.test(desc)) ||
    (type1 === LAWSUIT && subject.name === charged.name) ||
    type1 === NAMES ||
    ((ANY_KIND.has(type1) || type1 === JOURNEY) && isAboutPerson(desc)) ||
    ((isOpen || (type1 === JOURNEY && !/[带和跟陪]我/.test(desc))) && tellsOfPerson(desc));
  if (isForOthers && subject.line === '世') return about(subject, person);
  // Friends and colleagues stand in the other side's line, one's own family in theirs.
  const isOfFamily = subject.isAttitude && subject.line === '应' && type1 !== LAWSUIT && person !== '兄弟';
  return isOfFamily && person ? {...about(subject, person), isOfOther: true} : subject;
}

const isAcquaintance = (desc: string) =>
  /客户|老板|[买卖]家|房东|中介|老同学|同桌|班主任|老师|战友|网友|笔友|前任|前[男女]友|拉黑|删了/.test(desc) &&
  !/失踪|报警|出事/.test(desc);

function illnessIn({type1, type2 = 0, desc = ''}: Asked, person?: Liuqing): [Subject, Liuqing | undefined] {
  const chosen = type1 === ILLNESS ? bySecondLevel(type1, type2, desc) : illness;
  const isInSurgery = type2 === SURGERY;
  const health =
    isInSurgery || isTreated(desc)
      ? {...chosen, answers: treated, note: isInSurgery ? chosen.note : illness.note}
      : chosen;
  if (type2 === FAMILY && !person)
    return [{...health, line: '父母', meant: '没有写明是哪位家人，先看父母爻'}, undefined];
  return [health, person ?? (type2 === CHILDREN ? '子孙' : undefined)];
}

const [WHERE, WHEN] = [[1302], [802, 1502]];

/** Their own words tell whether somebody thinks in days or in months. */
const DAYS = /今晚|明[天晚早]|后天|[这本下](?:个)?(?:周|星期|礼拜)|周末|[这本]个?月|月[底末]/;
const MONTHS = /今年|明年|[上下后]半年|下个月/;

function asksFor(type2: number, desc: string): Pick<Subject, 'asks' | 'isQuick' | 'isThisYear' | 'isToday'> {
  const span = {
    ...(DAYS.test(desc) ? {isQuick: true} : MONTHS.test(desc) ? {isQuick: false} : {}),
    ...(/今年|年[底前内末]/.test(desc) && {isThisYear: true}),
    ...(/^今[天晚]/.test(desc) && {isToday: true}),
  };
  if (WHERE.includes(type2) || /哪里|哪儿|什么地方|哪个方向/.test(desc)) return {...span, asks: 'where'};
  return WHEN.includes(type2) || /何时|什么时候|几时|哪天|多久|几月/.test(desc) ? {...span, asks: 'when'} : span;
}

/** Within a category, words that ask for something else than what was chosen. The first that fits is taken. */
const BY_WORDS: readonly [types: number[], words: RegExp, subject: Subject][] = [
  [[MONEY], SWINDLED, swindled],
  [[HOUSE, MONEY], /押金|退款|退钱|拖欠|欠薪|(?<!涨)(?:工资|工钱|货款|尾款|工程款)(?!.*涨)/, debt],
  [[HOUSE], /房东[^，。]*(?:涨|赶|收回|反悔|毁约|不续|免|肯|同意|答应|商量)|涨房?租/, landlord],
  [[HOUSE, MONEY], /相处|[处合]得?[好来]/, others],
  [[HOUSE], /谈[^，。]{0,4}价|[砍压降让]价/, consent],
  [[JOBS], /叫我|通知|消息|回音|电话/, ofMessages[0]],
  [[HOUSE], /期房|烂尾|交房/, unbuilt],
  [[MONEY], /签(?:下|单|约)|[大订]单|这一?单|谈得?(?:下来|拢|成)/, bargain],
  [[MONEY], /卖(?:得|不)?(?:出去|掉|动)|脱手|清仓/, sellingGoods],
  [[HOUSE], /买我的?(?:那套)?房|^(?!.*买(?!家)).*卖(?!家)/s, selling],
  [[MONEY, 10, 0, OTHER], /彩票|中奖|赌(?!气)|打牌|麻将|博彩/, gambling],
  [
    [MONEY],
    /^(?!.*(?:不还|能还|要回|讨|欠|担保|跑路)).*(?:贷款|贷[^，。]{0,4}批|[借贷]得?到|[跟向找问和](?!我借)[^，。]{1,8}借)/s,
    borrowing,
  ],
  // What was lost first is what they look for: a purse with an identity card in it is a purse.
  [
    [LOST],
    /^(?:(?!包|手机|钥匙|戒指|项链|现金).)*?(?:证(?!据)|户口本|护照|驾照|合同|文件|档案|病历|书(?!包)|卡)/s,
    lostPapers,
  ],
  [[LAWSUIT], /拘留|坐牢|判(?:几|多|刑|缓)|缓刑|取保|看守所|被抓|放出来/, charged],
  [[0, OTHER], /(?:比赛|球赛|决赛|队)[^。]*赢|赢[^。]*(?:比赛|球赛|决赛|队)/, match],
  [[OTHER], /想[^，。]{0,3}(?:养|买|接)[^，。]{0,4}(?:猫|狗|兔|宠物|鹦鹉|仓鼠|乌龟)/, newPet],
  [[0, OTHER], /(?:有没有|会不会有|有)(?:什么)?(?:毛病|问题)|靠谱吗|靠不靠谱|正品/, soundness],
  [[STUDY], /合适|合不合|值不值|好不好|要不要/, choice],
  [[0, OTHER], /^(?!.*(?:猫|狗|宠物)).*(?:最近|近来|近况|过得|现在)[^。]*(?:好不好|好吗|怎么?样|如何)/, wellbeing],
  [[OTHER], /(?<!该不该)(?:同意|答应)|肯不肯|愿不愿/, consent],
  [[CHILD], /欺负|霸凌|孤立|挨打|被[^，。]{0,14}打/, bullied],
];

/** Whatever it is, they want it to succeed. */
const HOPES =
  /^(?!.*(?:出事|影响|倒闭|分手|离婚|[逃躲]|坏|毛病)).*(?:能不能|能否|能[^，。]{1,10}吗|行不行|成不成|顺不顺|顺利吗|有戏|会成功)/;

function bySecondLevel(type1: number, type2: number, desc: string): Subject {
  const byWords = BY_WORDS.find(([types, words]) => types.includes(type1) && words.test(desc));
  if (byWords) return byWords[2];
  const known = subjects[type1] ?? [anything];
  const place = type2 > type1 * 100 ? type2 - type1 * 100 - 1 : 0;
  const subject = known[place] ?? known[0];
  if (subject === choice && hasTwoWays(desc)) return firstOfTwo;
  if (subject.isDealing && hasTwoWays(desc)) return {...firstOfTwo, line: subject.line, name: subject.name};
  if (type1 === MEN || type1 === WOMEN) return inLove(subject, desc);
  return subject === anything && HOPES.test(desc) ? undertaking : subject;
}
