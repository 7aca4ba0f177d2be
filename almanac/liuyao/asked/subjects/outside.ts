import type {Subject} from '../Subject.ts';
import {own} from './anything.ts';

const journey: Subject = {
  ...own,
  name: '行程',
  isQuick: true,
  isState: true,
  note: '天气和安全以当地的通知为准',
  answers: ['行程顺利', '大体顺利，有一两处耽搁', '变数多，行程要留余地', '阻碍多，改期更省心'],
};

export const ofJourneys: Subject[] = [
  journey,
  journey,
  {
    name: '签证',
    line: '父母',
    isQuick: true,
    isDealing: true,
    answers: ['签证批得下来', '批得下来，要等或补材料', '材料上有阻碍', '这次不容易批'],
  },
];

/** Somebody away from home of whom there is news. */
export const faring: Subject = {
  name: '在外的人',
  line: '应',
  isState: true,
  isOutOfHand: true,
  note: '要是联系不上，请马上报警（110）',
  answers: ['卦上看在外大体安稳', '在外还安稳，有些辛苦', '在外有些吃力，多打电话问问', '在外很吃力，先联系上再说'],
};

const outside = {isQuick: true, isOutOfHand: true} as const;

export const ofWeather: Subject[] = [
  {
    ...outside,
    name: '雨',
    line: '父母',
    answers: ['会下雨，而且不小', '有雨，下不久', '多云为主，零星几点', '下不起来'],
  },
  {
    ...outside,
    name: '晴',
    line: '妻财',
    answers: ['会放晴', '会转晴，中间还有云', '一时晴不了', '近期难见太阳'],
  },
];

export const snow: Subject = {
  ...ofWeather[0],
  name: '雪',
  answers: ['会下雪，而且不小', '有雪，下不久', '多云为主，雪下不大', '下不起来'],
};

const message = {name: '消息', line: '父母', isQuick: true, isAwaited: true} as const;

export const ofMessages: Subject[] = [
  {...message, answers: ['会有消息', '有回音，比预想的晚', '消息少，要主动去问', '等不来，换个渠道去问']},
  {...message, isState: true, answers: ['消息是真的', '大体是真的，细节有出入', '消息虚，先核实', '消息靠不住']},
];

/** Customers and old friends, for whom nobody calls the police. */
export const reached: Subject = {
  ...message,
  name: '对方',
  line: '应',
  note: '担心对方安危就报警（110）',
  answers: ['联系得上', '联系得上，回得慢', '不容易联系上', '眼下联系不上'],
};

export const match: Subject = {
  ...own,
  name: '您支持的一方',
  isContest: true,
  isQuick: true,
  isDated: true,
  isOutOfHand: true,
  answers: ['您支持的一方能赢', '您支持的一方赢面大一些', '您支持的一方赢面小一些', '您支持的一方很难赢'],
};
