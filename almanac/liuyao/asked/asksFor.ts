import type {Subject} from './Subject.ts';

const [WHERE, WHEN, PURSE] = [[1302], [802, 1502], 401];

/** Their own words tell whether somebody thinks in days or in months, and of which week, month or year. */
const DAYS = /快递|包裹|网购|送到|送货|外卖|[到发]货|救[得不]?活|今晚|明[天晚早]|后天|周末/;
const MONTHS = /[上下后]半年|过年/;
const ONE_DAY =
  /[上下中]午|傍晚|年会|评优|国庆|中秋|五一|端午|元旦|清明|除夕|情人节|七夕|几点|[早晚]饭|下班|放学|晚自习|按[时期]|准时|如期|及时|今[天晚早]|明[天晚早]|后天|(?:周|星期|礼拜)[一二三四五六日天末]|\d+[号日]/;

const SPANS: readonly [Pick<Subject, 'within' | 'notBefore'>, RegExp][] = [
  [{notBefore: 'week'}, /下(?:个)?(?:周|星期|礼拜)/],
  [{notBefore: 'month'}, /下个?月/],
  [{notBefore: 'year'}, /明年/],
  [{within: 'week'}, /[这本](?:个)?(?:周|星期|礼拜)/],
  [{within: 'month'}, /[这本]个?月|月[底末]/],
  [{within: 'year'}, /今年|年[底前内末]/],
];

const ASKS_WHEN = /何时|(?:什么|啥)时候?|几时|几[号月]|哪[天年]|哪个月|多久|多长时间|多会儿|还要等多/;

type Asks = Pick<Subject, 'asks' | 'isQuick' | 'within' | 'notBefore' | 'isToday' | 'isState'>;

/** What its own words ask for beyond a verdict: a date or a direction, and how soon. */
export function asksFor(type2: number, desc: string): Asks {
  const isWhen = ASKS_WHEN.test(desc) || (WHEN.includes(type2) && !ONE_DAY.test(desc) && !/[吗不]$/.test(desc));
  const spans = SPANS.filter(([, words]) => words.test(desc)).map(([each]) => each);
  const isOfDays = DAYS.test(desc) || spans.some(({within, notBefore}) => (within ?? notBefore) !== 'year');
  const span = {
    ...((isOfDays || spans[0] || MONTHS.test(desc)) && {isQuick: isOfDays}),
    ...spans[0],
    ...(/^今[天晚]/.test(desc) && {isToday: true}),
    // Somebody who asks about a certain day, or how a week will be for money, wants to hear of no other time.
    ...((ONE_DAY.test(desc) || (type2 === PURSE && spans[0])) && !isWhen && {isState: true}),
  };
  if (WHERE.includes(type2) || /哪里|哪儿|什么地方|哪个方向/.test(desc)) return {...span, asks: 'where'};
  return isWhen ? {...span, asks: 'when'} : span;
}
