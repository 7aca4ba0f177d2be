import type {Subject} from './Subject.ts';

const [WHERE, WHEN] = [[1302], [802, 1502]];

/** Their own words tell whether somebody thinks in days or in months. */
const DAYS = /今晚|明[天晚早]|后天|[这本下](?:个)?(?:周|星期|礼拜)|周末|[这本]个?月|月[底末]/;
const MONTHS = /今年|明年|[上下后]半年|下个月/;

/** What its own words ask for beyond a verdict: a date or a direction, and how soon. */
export function asksFor(type2: number, desc: string): Pick<Subject, 'asks' | 'isQuick' | 'isThisYear' | 'isToday'> {
  const span = {
    ...(DAYS.test(desc) ? {isQuick: true} : MONTHS.test(desc) ? {isQuick: false} : {}),
    ...(/今年|年[底前内末]/.test(desc) && {isThisYear: true}),
    ...(/^今[天晚]/.test(desc) && {isToday: true}),
  };
  if (WHERE.includes(type2) || /哪里|哪儿|什么地方|哪个方向/.test(desc)) return {...span, asks: 'where'};
  return WHEN.includes(type2) || /何时|什么时候|几时|哪天|多久|几月/.test(desc) ? {...span, asks: 'when'} : span;
}
