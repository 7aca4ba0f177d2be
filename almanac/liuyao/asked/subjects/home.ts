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
    isQuick: true,
    other: '房东',
    answers: ['租得成，房子也合适', '租得成，条件要先谈清楚', '不太顺，租下来会有麻烦', '这处房子不合适'],
  },
  {...house, isDealing: false, answers: ['顺利，住得也安稳', '大体顺利，要费些工夫', '琐事多，容易拖', '眼下不宜动']},
];

/** How something stands or hangs in a home: it is asked before it is moved. */
export const placing: Subject = {
  ...ofHouses[0],
  answers: ['没有妨碍，这样合适', '没有大妨碍，稍微调一调更好', '不太合适，换个位置更好', '不合适，早些改过来'],
};

/** What a house, a harvest or a stock of goods will fetch. */
export const price: Subject = {
  name: '价钱',
  line: '妻财',
  isOutOfHand: true,
  answers: ['价钱会往上走', '价钱稳得住，涨得不多', '价钱偏软，一时难涨', '价钱还要往下走'],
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
  isQuick: true,
  other: '租客',
  answers: ['租得出去，租金也合适', '租得出去，租金要让一点', '租得慢，问的人少', '眼下租不出去'],
};

export const sellingGoods: Subject = {...selling, name: '货款', isQuick: true, needsOther: false};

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
