import {asksFor} from './asksFor.ts';
import {
  CAREER,
  CHILD,
  FORTUNE_OF_DAYS,
  FORTUNE_OF_YEARS,
  HOUSE,
  ILLNESS,
  JOBS,
  JOURNEY,
  AWAY,
  LAWSUIT,
  LOST,
  MEN,
  MESSAGES,
  MONEY,
  NAMES,
  NUMBERS,
  OTHER,
  SHARES,
  STUDY,
  WEATHER,
  WOMEN,
} from '../categories.ts';
import {personIn} from './people.ts';
import {askingIn, gistOf} from './plainWords.ts';
import type {Rules} from './rules/Rule.ts';
import {aboutCareer, aboutJobs, aboutStudy} from './rules/work.ts';
import {aboutLove} from './rules/love.ts';
import {aboutMoney, aboutShares} from './rules/money.ts';
import {aboutHouses, aboutLostThings} from './rules/home.ts';
import {aboutJourneys, aboutWeather, aboutMessages} from './rules/outside.ts';
import {aboutLawsuits} from './rules/law.ts';
import {aboutChildren} from './rules/children.ts';
import {aboutDays, aboutNames, aboutYears} from './rules/fortunes.ts';
import {aboutAnything} from './rules/anything.ts';
import {ofKinds} from './rules/ofKinds.ts';
import type {Subject} from './Subject.ts';
import {away, children, growing, maybePregnant, missing, ofHealth, pet, pregnancy, unborn} from './subjects/care.ts';
import {anything, awaited, choice, firstOfTwo, mishap, omen, outlook, undertaking} from './subjects/anything.ts';
import {ofDays, ofNames, ofNumbers, ofYears} from './subjects/fortunes.ts';
import {ofHouses, ofLostThings} from './subjects/home.ts';
import {ofLawsuits} from './subjects/law.ts';
import {ofJourneys, ofMessages, ofWeather} from './subjects/outside.ts';
import {inLove, ofMen, ofWomen} from './subjects/love.ts';
import {ofMoney, ofShares} from './subjects/money.ts';
import {deedIn, others} from './subjects/others.ts';
import {atWork, ofCareer, ofJobs, ofStudy} from './subjects/work.ts';
import {hasTwoWays} from './twoWays.ts';

type Category = {
  /** In the order of the second level. A question without one is taken for the first of them. */
  kinds: readonly Subject[];
  /** What else the question's words may ask for. */
  rules?: Rules;
};

/** By the first level. */
const categories: Record<number, Category> = {
  0: {kinds: [anything], rules: aboutAnything},
  [CAREER]: {kinds: ofCareer, rules: aboutCareer},
  [MEN]: {kinds: ofMen, rules: aboutLove},
  [WOMEN]: {kinds: ofWomen, rules: aboutLove},
  [MONEY]: {kinds: ofMoney, rules: aboutMoney},
  [CHILD]: {kinds: [pregnancy, unborn, children], rules: aboutChildren},
  [STUDY]: {kinds: ofStudy, rules: aboutStudy},
  [ILLNESS]: {kinds: ofHealth},
  [WEATHER]: {kinds: ofWeather, rules: aboutWeather},
  [FORTUNE_OF_YEARS]: {kinds: ofYears, rules: aboutYears},
  [FORTUNE_OF_DAYS]: {kinds: ofDays, rules: aboutDays},
  [LAWSUIT]: {kinds: ofLawsuits, rules: aboutLawsuits},
  [JOURNEY]: {kinds: ofJourneys, rules: aboutJourneys},
  [LOST]: {kinds: ofLostThings, rules: aboutLostThings},
  [JOBS]: {kinds: ofJobs, rules: aboutJobs},
  [AWAY]: {kinds: [away, missing]},
  [MESSAGES]: {kinds: [...ofMessages, missing], rules: aboutMessages},
  [HOUSE]: {kinds: ofHouses, rules: aboutHouses},
  [NUMBERS]: {kinds: ofNumbers},
  [SHARES]: {kinds: ofShares, rules: aboutShares},
  [NAMES]: {kinds: ofNames, rules: aboutNames},
  [OTHER]: {kinds: [anything, choice, others, pet], rules: aboutAnything},
};

/** Whatever it is, they want it to succeed. */
const HOPES =
  /^(?!.*(?:[逃躲坏]|分手|毛病)).*(?:能不能|能否|能[^，。]{1,10}[吗不么嘛没](?:$|[，。？?])|[^，。过]得(?:[活了成到上来完动起住过会懂好回]|下[去来]?)[吗不么没]|过得[了去][吗不么没]|会(?:不会)?(?:大?火|红|被?选[上中])|通过[吗不没]|得到?[^，。得]{0,3}奖|会(?:不会)?(?:登|发表)|管用|行不行|成不成|顺不顺|顺利吗|有戏|会成功)/;

/** What others do has its day; what they think of the asker hasn't. */
const HAPPENS = /^(?:对方|孩子)?(?:[会能]|离得|谈得|气已)/;

/** The subject of a category, or of what else the question's words ask for within it. */
export function chosenSubject(type1: number, type2: number, desc: string): Subject {
  const subject = subjectWithin(type1, type2, desc);
  // Who asks when a state will change doesn't ask for the state. What others do is told as something that happens.
  const isEvent =
    !subject.isState ||
    subject.answers === firstOfTwo.answers ||
    (subject.isAttitude && HAPPENS.test(subject.answers[0])) ||
    subject.isChance ||
    subject.isSoughtFor ||
    subject.care;
  return isEvent || asksFor(type2, desc).asks !== 'when' ? subject : {...subject, answers: awaited.answers};
}

function subjectWithin(type1: number, type2: number, desc: string): Subject {
  const gist = gistOf(desc);
  // What was lost, or dreamt of, is named before all the rest.
  const named = type1 === LOST || DREAM.test(desc) ? desc : gist;
  // Whether to sell a house or to let it isn't asked by who only wants it sold.
  if (type1 === HOUSE && hasTwoWays(gist)) return {...firstOfTwo, line: '父母', name: '房屋'};
  const {kinds, rules = []} = categories[type1] ?? categories[0];
  const rule = rules.find(([words]) => words.test(named));
  if (rule) return rule[1];
  const place = type2 > type1 * 100 ? type2 - type1 * 100 - 1 : 0;
  const subject = kinds[place] ?? kinds[0];
  if (subject === pregnancy && IS_PREGNANT.test(gist)) return maybePregnant;
  if ([choice, ...ofNames, ...ofNumbers].includes(subject) && hasTwoWays(desc)) return firstOfTwo;
  const within = ofKinds.get(subject)?.find(([words]) => words.test(gist));
  if (within) return within[1];
  // A market that rises speaks for keeping, not for the sale that is named first.
  if (type1 === SHARES && SELLS_FIRST.test(gist)) return subject;
  // Whether to go or to stay is one question.
  if ((subject.isDealing || [HOUSE, STUDY, SHARES].includes(type1)) && subject !== ofCareer[3] && hasTwoWays(gist))
    return {...firstOfTwo, line: subject.line, name: subject.name, ...(type1 === SHARES && {note: subject.note})};
  if (type1 === MEN || type1 === WOMEN) return inLove(subject, desc);
  const asking = askingIn(desc);
  if (subject === others || subject === atWork) return deedIn(asking) ?? deedIn(gist) ?? subject;
  if (subject === anything && !WEARY.test(desc) && asksFor(0, desc).asks === 'when') return awaited;
  if (subject === children) return HOPES.test(asking) || GROWS.test(asking) ? growing : subject;
  if (subject !== anything) return subject;
  if (MISHAPS.test(asking)) return mishap;
  if (OMENS.test(gist)) return omen;
  if (HOPES.test(asking)) return {...undertaking, line: LINES.find(([words]) => words.test(desc))?.[1] ?? '世'};
  return QUESTION.test(asking) && !personIn(desc) && !/[我他她]|(?<!机器)人/.test(desc) ? outlook : anything;
}

const SELLS_FIRST = /(?:[卖抛割赎]|清仓|止损|减仓|平仓|落袋|[出走]掉?)[^，。]{0,6}还是|甲还是乙卖/;
/** Only a test can tell what is so already. */
const IS_PREGNANT =
  /着床[了没]|干呕|验孕|迟了|会不会有了|[一两二]条?杠|[一两]条线|是(?:不是)?[有怀中][了上]|有了[吗没]|到底有没有|怀没怀|可能有了|月经又?来|白板(?!.*年)|真有了/;

/** "Soon" is no answer to who may long for an end. */
const WEARY = /[熬忍]|结束|[个到尽]头|解脱|放过/;
const GROWS =
  /会(?:不会)?(?:和好|适应|习惯|好起来|合群|孝顺|[变改]好|懂事|听话)|走上?正|回心转意|改好|出息|自理|收心|适合/;
const QUESTION = /[吗呢么嘛没不]$|(.)不\1|有没有|怎么?样|如何/;
const OMENS =
  /兆|(?<!方向)吉利|签王|[灵应]验|灵不灵|想说什么|[圣笑]杯|(?<!之事，)吉(?:还是|是)?凶|凶[耶乎]?吉|主[何什]|何故|报应|什么意思|说法|讲究|暗示|预示|怎么回事|究竟|啥意思|(?:什么|啥)(?:讲法|名堂|预兆)|到底是(?:什么|啥)|是啥情况|见鬼|撞邪|被鬼|晦气|冲撞|显灵|不干净|眼皮/;

const DREAM = /梦[见到]|做了?个?[^，。]{0,4}梦/;

/** Nothing that could hurt anybody. */
const MISHAPS =
  /会(?:不会)?[^，。]{0,8}(?:[忘堵]|笑话|掉链子|影响|尴尬|后悔|跳票|反弹|腿抖|坏掉|坏了|褪色|调包|白[跑忙费]|扑空|翻车|出丑|社死|丢[脸人]|冷场|踩雷|露馅|败露|被发现|穿帮|迟到|挂掉|过期|发霉)/;

/** What an undertaking turns on, where it isn't the asker alone. */
const LINES: readonly [RegExp, Subject['line']][] = [
  [/[稿批房]|论文|发表|手续|户口|申请|合同|公证/, '父母'],
  [/比赛|前[三五十]|冠军|[竞中投招]标|选[得上中]|当上|当得上|评上|评得上|职称|名次|获奖/, '官鬼'],
  [/[钱款货卖]|工资|[买订]的|[拍抢][得不]?[到下]/, '妻财'],
  [/^(?:[他她]|对方)|保姆|钟点工|师傅|新来的|店员|员工/, '应'],
];
