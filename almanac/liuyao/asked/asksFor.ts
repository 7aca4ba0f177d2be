import {askingIn, gistOf} from './plainWords.ts';
import {FORTUNE_OF_DAYS, FORTUNE_OF_YEARS, LOST, MEN, STUDY, WOMEN} from '../categories.ts';
import type {Subject} from './Subject.ts';

const [WHERE, WHEN, TAKINGS, CHOICES] = [[1302], [802, 1502], [401, 402], 2802];
/** Where to go is a choice between schools or offers, not a direction. */
const NOWHERE = new Set([FORTUNE_OF_YEARS, FORTUNE_OF_DAYS]);
/** Elsewhere "哪里" may ask for much: "哪里做错了". */
const WHERE_TO = /[在往去到从朝]哪(?:[里儿边]|$)(?![放搁好])|哪里[人开找遇]|什么地方|哪个?方[向位]|何方/;

/** Their own words tell whether somebody thinks in days or in months, and of which week, month or year. */
const DAYS =
  /快递|包裹|网购|停[电水]|断网|送到|送货|(?<![送跑])外卖|[到发]货|送修|拿去修|修[好完]|取回|拿回来|救[得不]?活|今晚|明[天晚早]|(?<!以)后天|周末/;
const MONTHS =
  /[上下后]半年|[几哪]个?月|[拖欠压][^，。]{0,6}[月年]|跑路|劳动(?:局|仲裁|监察)|能不能怀|怀得?上|备孕|(?:[能会才]|可以)(?:结婚|成家|买[得上起到成]*房)/;
const ONE_DAY =
  /[上下中]午|傍晚|说(?:好了?)?晚上|(?<![明今去后前每])年会(?!不)|评优|国庆|中秋|那天|过年(?![前后了])|(?<!过完)春节(?![前后])|五一|端午|元旦|清明|除夕|情人节|七夕|几点|[早晚]饭|下班|放学|晚自习|按[时期]|准时|如期|及时|今[天晚早]|明[天晚早]|(?<!以)后天|(?:周|星期|礼拜)[一二三四五六日天末]|初[四五六七八九十]|年初[一二三]|[正腊冬]月[初十廿二]|(?:\d|[二三]?十[一二三四五六七八九]?|[一二三四五六七八九])[号日](?![楼线店桌位院门栋房])/;

type Spans = Pick<Subject, 'within' | 'notBefore'>;

const SPANS: readonly [Spans, RegExp][] = [
  [{notBefore: 'week'}, /下个?(?:周|星期|礼拜)/],
  [{notBefore: 'month'}, /下个?月/],
  [{notBefore: 'newYear'}, /开春|(?<![\d一二两三四五六七八九十几多数半今去明前每])年后|(?:过完年|过了年|[春过]节后)/],
  [{notBefore: 'year'}, /明年/],
  [{within: 'week'}, /[这本]个?(?:周|星期|礼拜)/],
  [{within: 'month'}, /[这本]个?月|月[底末]/],
  [{within: 'newYear'}, /(?<![\d一二两三四五六七八九十几多数半小前])年前|(?:过年|春节|除夕|年关|年三十)[之以]?前/],
  [{within: 'year'}, /今年(?!都?(?:\d\d|[二三四五六七八]十)(?!月))|年[底内末]/],
];

/** The weeks, months and years that are spoken of. */
export const spansIn = (text: string): Spans[] => SPANS.flatMap(([span, words]) => (words.test(text) ? span : []));

const ASKS_WHEN =
  /何[时日年月]|(?:什么|啥)时候?|几时|几耐|几[号月]|(?<![这后面前过头好下])几[天日年][能才会]|还要几|哪一?[天年日]|哪个月|多会儿|还要等多|(?:[要等过得再才]|要拖|还有)多(?:久|长时间)|多(?:久|长时间|少天)(?:[能会才有]|可以)/;

const NEAR_OR_FAR: readonly [types: number[], words: RegExp, says: Subject['nearOrFar']][] = [
  [[LOST], /[家屋]里?[^，。]{0,3}还是|还是[^，。]{0,4}[家屋]/, ['多半在家里', '多半在外面']],
  [[MEN, WOMEN], /(?:本地|外地|同城|异地)[^，。]{0,3}还是/, ['多在本地', '多在外地']],
];
/** On the way, or with others: nobody finds it by searching their rooms. */
const LEFT_AT =
  /快递|包裹|(?:地铁|公交|车站|机场|高铁|(?<!电)动车|火车|飞机|的士|出租车|网约车|滴滴)(?![卡票])|(?:商场|超市|酒店|宾馆|餐厅|饭店|网吧|医院|公园|路上)[里上]?(?:[掉落忘]|弄?丢|不见)|(?:[掉落丢忘拉漏]|遗失)在(?![哪家房床]|什么)|偷|[抢骑开顺拿拎]走/;

type Asks = Pick<
  Subject,
  'nearOrFar' | 'isPlaceKnown' | 'asks' | 'isQuick' | 'within' | 'notBefore' | 'isToday' | 'isState'
>;

/** What its own words ask for beyond a verdict: a date or a direction, and how soon. */
export function asksFor(type2: number, desc: string): Asks {
  const type1 = Math.floor(type2 / 100);
  const gist = gistOf(desc);
  // Of lovers people tell when something happened, and ask for no date in days.
  const told = type1 === MEN || type1 === WOMEN ? askingIn(desc) : gist;
  const isWhen =
    !/最[差坏背]|最[好旺]的|倒霉(?=[^，]*$)|[劫灾]|坎(?!坷)|留意|注意|小心/.test(gist) &&
    (ASKS_WHEN.test(gist) || (WHEN.includes(type2) && !ONE_DAY.test(gist) && !/[吗不]$/.test(gist)));
  const [span = {}] = spansIn(told);
  const named = span.within ?? span.notBefore;
  const isOfDays = DAYS.test(told) || named === 'week' || named === 'month';
  const isSought = type1 === LOST;
  const near = NEAR_OR_FAR.find(([types, words]) => types.includes(type1) && words.test(gist));
  const asked = {
    ...(near && {nearOrFar: near[2]}),
    ...(isSought && LEFT_AT.test(desc) && {isPlaceKnown: true}),
    ...((isOfDays || named === 'year' || MONTHS.test(desc)) && {isQuick: isOfDays && !MONTHS.test(desc)}),
    ...span,
    ...(/^今[天晚]/.test(desc) && {isToday: true}),
    // Somebody who asks about a certain day, or how a week will be for money, wants to hear of no other time.
    ...((ONE_DAY.test(gist) || (TAKINGS.includes(type2) && named)) && !isWhen && {isState: true}),
  };
  const isChosen =
    (NOWHERE.has(type1) && !/往哪|方[向位]|何方/.test(gist)) ||
    type2 === CHOICES ||
    type1 === STUDY ||
    /还是/.test(gist);
  if (
    WHERE.includes(type2) ||
    ((isSought || !isChosen) &&
      (isSought ? /哪里|哪儿|哪[边头]|什么地方|哪个方向|往[^，。]+还是/ : WHERE_TO).test(gist))
  )
    return {...asked, asks: 'where'};
  return isWhen ? {...asked, asks: 'when'} : asked;
}
