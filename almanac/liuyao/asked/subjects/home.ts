import type {Subject} from '../Subject.ts';

const house = {name: '房屋', line: '父母', isDealing: true} as const;

export const ofHouses: Subject[] = [
  {
    ...house,
    isState: true,
    isDealing: false,
    answers: ['房子安稳，住得踏实', '住得下去，有些小地方要修整', '住着不太安稳', '住着不顺，先看看通风、采光和吵闹'],
  },
  {
    ...house,
    other: '卖家',
    answers: [
      '房子合适，买得成',
      '买得成，价钱和手续还要谈',
      '不容易买成，房子也要看仔细',
      '这处房子不合适，多半买不成',
    ],
  },
  {
    ...house,
    other: '房东',
    answers: ['租得成，房子也合适', '租得成，条件要先谈清楚', '不太顺，租下来会有麻烦', '这处房子不合适'],
  },
  {...house, isDealing: false, answers: ['顺利，住得也安稳', '大体顺利，要费些工夫', '琐事多，容易拖', '眼下不宜动']},
];

export const vacancy: Subject = {
  ...house,
  isDealing: false,
  answers: ['找得到合适的', '找得到，要多看几处', '一时不好找', '近期难找到'],
};

/** Tenants who live there already ask what the owner is up to. */
export const landlord: Subject = {
  name: '房东',
  line: '应',
  other: '房东',
  isAttitude: true,
  isState: true,
  answers: ['房东这边稳，不会为难您', '大体稳当，有话当面讲清', '房东另有打算，先看清合同', '房东多半要变，早些准备'],
};

/** A flat that has been paid for before it is built. */
export const unbuilt: Subject = {
  ...house,
  isState: true,
  isDealing: false,
  note: '盯紧工期和监管账户，拿不准就问律师',
  answers: ['房子交得了', '交得了，会拖一阵', '交房不顺', '交房很悬'],
};

/** A seller looks to the price, not to the house. */
export const selling: Subject = {
  name: '房款',
  isDealing: true,
  line: '妻财',
  other: '买家',
  needsOther: true,
  isAwaited: true,
  answers: ['卖得掉，价钱也合适', '卖得掉，价钱要让一点', '卖得慢，问的人少', '眼下卖不掉'],
};

export const letting: Subject = {
  ...selling,
  name: '租金',
  other: '租客',
  answers: ['租得出去，租金也合适', '租得出去，租金要让一点', '租得慢，问的人少', '眼下租不出去'],
};

export const sellingGoods: Subject = {...selling, name: '货款', needsOther: false};

const found = {isQuick: true, isAwaited: true, isSoughtFor: true} as const;
const thing: Subject = {
  ...found,
  name: '失物',
  line: '妻财',
  answers: ['东西还在，找得回来', '找得到，要费些工夫', '不好找，可能经了别人的手', '很难找回来'],
};
const pet: Subject = {
  ...found,
  name: '宠物',
  line: '子孙',
  answers: ['找得回来', '找得到，要多走几处', '不好找，可能被人收留了', '眼下难找到'],
};

export const ofLostThings: Subject[] = [thing, thing, pet];
/** Papers and what one writes on stand in another line than what has a price. */
export const lostPapers: Subject = {...thing, line: '父母'};

const own = {name: '自身', line: '世'} as const;
const journey: Subject = {
  ...own,
  name: '行程',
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
    isDealing: true,
    answers: ['签证批得下来', '批得下来，要等或补材料', '材料上有阻碍', '这次不容易批'],
  },
];

/** How somebody is, be it the asker or the one who is named. */
export const wellbeing: Subject = {
  ...own,
  isState: true,
  answers: ['近来大体顺心', '近来平稳，有些小烦恼', '近来有些吃力，需要人帮一把', '近来很吃力，身边要有人'],
};

/** Something that has been bought, or is to be signed. */
const soundness: Subject = {
  name: '东西',
  line: '妻财',
  isState: true,
  answers: ['没有看出大毛病', '大体靠得住，有些小毛病', '有隐患，要看仔细', '靠不住，先别定下来'],
};

/** Papers, cars and houses protect: they stand elsewhere than other goods. */
export const soundThing = soundness;
export const soundPaper: Subject = {...soundness, line: '父母'};
export const soundPeople: Subject = {...soundness, name: '对方', line: '应'};

export const match: Subject = {
  ...own,
  name: '您支持的一方',
  other: '对手',
  isContest: true,
  isQuick: true,
  isDated: true,
  isOutOfHand: true,
  answers: ['您支持的一方能赢', '您支持的一方赢面大一些', '您支持的一方赢面小一些', '您支持的一方很难赢'],
};

export const newPet: Subject = {
  name: '宠物',
  line: '子孙',
  isState: true,
  answers: ['养得好，也处得来', '处得来，头几天多费些心', '磨合起来费心', '眼下不太合适'],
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

/** Somebody wants a fine day, and doesn't say that it is raining. */
export const fineDay: Subject = {...ofWeather[1], answers: ['天气晴好', '晴间多云', '云多，晴不稳', '难见太阳']};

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

const fortune: Subject = {
  ...own,
  isState: true,
  answers: ['精神足，想办的事办得动', '平顺，小事能成', '起伏多，容易白忙', '诸事不顺手，能推的先推'],
};

export const ofDays: Subject[] = [fortune, {...fortune, isToday: true}];
/** Fortunes in one thing alone are those of its own line. */
export const fortuneIn: Record<'money' | 'work', Subject> = {
  money: {
    ...fortune,
    name: '财运',
    line: '妻财',
    answers: ['财运有力，钱进得来', '财运平稳，越积越厚', '财运起伏，守比攻好', '财运弱，少冒险'],
  },
  work: {
    ...fortune,
    name: '事业',
    line: '官鬼',
    answers: ['事业有力，可以进取', '事业平稳，一步步来', '事业起伏，守比攻好', '事业吃力，先稳住手上的'],
  },
};
const year: Subject = {
  ...own,
  isState: true,
  answers: ['运势有力，可以进取', '平稳向上，贵在持续', '起伏较多，守比攻好', '耗力的时候，少开新局'],
};
export const ofYears: Subject[] = [
  year,
  year,
  {
    ...year,
    answers: ['根基厚，一生多得助力', '一生平稳，越积越厚', '一生起伏较多，靠手艺立身', '一生多费力气，越稳越好'],
  },
];

const called: Subject = {
  ...own,
  isState: true,
  answers: ['这个名字合适', '这个名字平稳，没有妨碍', '这个名字助力不大', '这个名字不太合适'],
};
export const ofNames: Subject[] = [
  called,
  {...called, answers: ['改名有帮助', '改了也平稳，变化不大', '改名帮助不大', '不如不改']},
  called,
];
export const ofNumbers: Subject[] = [
  {
    ...own,
    isState: true,
    answers: ['这个号码与您相合', '这个号码平稳，没有妨碍', '这个号码助力不大', '这个号码与您不太相合'],
  },
];

export const anything: Subject = {
  ...own,
  isState: true,
  isUnknown: true,
  answers: ['卦上助力多，阻力少', '卦上有助力，不算多', '卦上助力不够', '卦上阻力大，助力少'],
};

/** They ask how a thing will be. Where people are concerned, nobody knows whose good it would be. */
export const outlook: Subject = {...anything, answers: ['卦上看好', '卦上大体看好', '卦上不太看好', '卦上不看好']};

/** What it is stays unknown, but the asker wants it to succeed. */
export const undertaking: Subject = {
  ...own,
  name: '这件事',
  answers: ['能行，这件事顺', '能行，要多费些工夫', '不太容易', '眼下还不行'],
};

/** Whatever it is, they only ask when. */
export const awaited: Subject = {
  ...undertaking,
  answers: ['快了', '还要等一等', '一时还早', '眼下还看不到'],
};

/** A day that they are free to choose. */
export const goodDay: Subject = {
  ...undertaking,
  name: '日子',
  isQuick: true,
  answers: ['好日子不远', '有合适的日子', '日子要往后放一放', '近期的日子不太合适'],
};

/** One chart decides one thing: of two ways it weighs the one that is named first. */
export const firstOfTwo: Subject = {
  ...own,
  name: '前一个选择',
  isState: true,
  isUnknown: true,
  note: '一卦只断一件事，后一个要另起一卦',
  answers: [
    '前一个顺，卦上助力多',
    '前一个还行，卦上助力不算多',
    '前一个不太顺，卦上助力不够',
    '前一个不顺，卦上阻力大',
  ],
};

export const ofOtherMatters: Subject[] = [
  anything,
  {
    ...own,
    name: '这个选择',
    isState: true,
    isUnknown: true,
    answers: [
      '这样做顺，卦上助力多',
      '这样做还行，卦上助力不算多',
      '这样做不太顺，卦上助力不够',
      '这样做不顺，卦上阻力大',
    ],
  },
];

const court = {...own, note: '怎么打、要不要打，以律师的意见为准', other: '对方当事人', isDealing: true} as const;

/** Somebody whom the police or a court holds. */
export const charged: Subject = {
  ...own,
  name: '当事人',
  isState: true,
  isOutOfHand: true,
  note: '怎么判由法院定，尽快请律师',
  answers: ['卦上压力不大，有从轻的迹象', '卦上有压力，还有转圜的余地', '卦上压力不小', '卦上压力很大'],
};

export const ofLawsuits: Subject[] = [
  {...court, isContest: true, answers: ['官司对您有利', '您不吃亏，证据要补齐', '您这边眼下不占优', '官司对您不利']},
  {
    ...court,
    name: '对方',
    line: '应',
    isAttitude: true,
    answers: ['对方愿意和解', '谈得下来，条件要磨', '对方一时不肯让步', '眼下和解不成'],
  },
  {
    ...court,
    isContest: true,
    note: '证据先留好，谈不拢就问律师',
    answers: ['能解决，您占理', '能解决，要花些时间', '一时解不开', '眼下解决不了'],
  },
];
