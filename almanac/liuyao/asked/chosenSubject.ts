import {
  CHILD,
  FORTUNE_OF_DAYS,
  HOUSE,
  ILLNESS,
  JOBS,
  JOURNEY,
  AWAY,
  LAWSUIT,
  LOST,
  MEN,
  MONEY,
  NAMES,
  NUMBERS,
  OTHER,
  STUDY,
  WOMEN,
} from './categories.ts';
import {FAMILY_AGREES, hasTwoWays} from './kindIn.ts';
import type {Subject} from './Subject.ts';
import {away, bullied, children, missing, ofHealth, pet, pregnancy, unborn} from './subjects/care.ts';
import {
  anything,
  charged,
  firstOfTwo,
  landlord,
  letting,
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
import {SWINDLED} from './warningFor.ts';

const debt = ofMoney[3];
const choice = ofOtherMatters[1];

/** By the first level, in the order of the second; a question without a second level is taken for the first of them. */
const subjects: Record<number, readonly Subject[]> = {
  1: ofCareer,
  [MEN]: ofMen,
  [WOMEN]: ofWomen,
  [MONEY]: ofMoney,
  [CHILD]: [pregnancy, unborn, children],
  [STUDY]: ofStudy,
  [ILLNESS]: ofHealth,
  8: ofWeather,
  9: ofYears,
  [FORTUNE_OF_DAYS]: ofDays,
  [LAWSUIT]: ofLawsuits,
  [JOURNEY]: ofJourneys,
  [LOST]: ofLostThings,
  [JOBS]: ofJobs,
  [AWAY]: [away, missing],
  17: [...ofMessages, missing],
  [HOUSE]: ofHouses,
  [NUMBERS]: ofNumbers,
  26: ofShares,
  [NAMES]: ofNames,
  [OTHER]: [...ofOtherMatters, others, pet],
};

/** Within a category, words that ask for something else than what was chosen. The first that fits is taken. */
const BY_WORDS: readonly [types: number[], words: RegExp, subject: Subject][] = [
  [[MONEY], SWINDLED, swindled],
  [[HOUSE, MONEY], /押金|退款|退钱|拖欠|欠薪|(?<!涨)(?:工资|工钱|货款|尾款|工程款)(?!.*涨)/, debt],
  [[HOUSE], /房东[^，。]*(?:涨|赶|收回|反悔|毁约|续|免|肯|同意|答应|商量)|涨房?租/, landlord],
  [[HOUSE, MONEY], /相处|[处合]得?[好来]/, others],
  [[HOUSE], /谈[^，。]{0,4}价|[砍压降让]价/, consent],
  [[JOBS], /叫我|通知|消息|回音|电话/, ofMessages[0]],
  [[HOUSE], /期房|烂尾|交房/, unbuilt],
  [[MONEY], /签(?:下|单|约)|[大订]单|这一?单|谈得?(?:下来|拢|成)/, bargain],
  [[MONEY], /卖(?:得|不)?(?:出去|掉|动)|脱手|清仓/, sellingGoods],
  [[HOUSE], /租(?:得|不)?出去|有人租|出租|招租/, letting],
  [[HOUSE], /买我的?(?:那套)?房|^(?!.*买(?!家)).*卖(?!家)/s, selling],
  [[MONEY, FORTUNE_OF_DAYS, 0, OTHER], /彩票|中奖|赌(?!气)|打牌|麻将|博彩/, gambling],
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
  [[0, OTHER], /(?:有没有|会不会有|有)(?:什么)?(?:毛病|问题)|靠谱吗|靠不靠谱|正品|真迹|真品/, soundness],
  [[STUDY], /合适|合不合|值不值|好不好|要不要/, choice],
  [[0, OTHER], /^(?!.*(?:猫|狗|宠物)).*(?:最近|近来|近况|过得|现在)[^。]*(?:好不好|好吗|怎么?样|如何)/, wellbeing],
  [[OTHER], /(?<!该不该)(?:同意|答应)|肯不肯|愿不愿|签字|松口/, consent],
  [[MEN, WOMEN], FAMILY_AGREES, consent],
  [[CHILD], /欺负|霸凌|孤立|挨打|被[^，。]{0,14}打/, bullied],
];

/** Whatever it is, they want it to succeed. */
const HOPES =
  /^(?!.*(?:出事|影响|倒闭|分手|离婚|[逃躲]|坏|毛病)).*(?:能不能|能否|能[^，。]{1,10}吗|行不行|成不成|顺不顺|顺利吗|有戏|会成功)/;

/** The subject of a category, or of what else the question's words ask for within it. */
export function chosenSubject(type1: number, type2: number, desc: string): Subject {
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
