import type {Subject} from '../Subject.ts';

const money = {name: '财', line: '妻财', isAwaited: true, isDealing: true} as const;

export const ofMoney: Subject[] = [
  {
    ...money,
    isQuick: true,
    answers: ['财运不错，钱进得来', '有进账，比预想的少', '钱进得慢，花得快', '财运弱，难有进账'],
  },
  {
    ...money,
    answers: ['生意好，能赚', '能赚一点，利不厚', '生意偏淡，弄不好要贴钱', '生意差，多半要亏'],
  },
  {
    ...money,
    other: '合作方',
    needsOther: true,
    isUnion: true,
    note: '投钱之前先看清合同和账目',
    answers: ['这次合作有利可图', '能合作，利润比预想的薄', '投入多，回报慢', '这次合作难有回报'],
  },
  {
    ...money,
    name: '这笔钱',
    isQuick: true,
    other: '欠钱的一方',
    needsOther: true,
    answers: ['这笔钱收得回来', '收得回来，要多催几次', '收得慢，可能只收回一部分', '眼下收不回来'],
  },
  {
    ...money,
    isState: true,
    answers: ['做得起来，能赚钱', '做得起来，客源要慢慢养', '生意偏淡，撑得吃力', '开起来难赚到钱'],
  },
];

/** Whether a business goes on, or gets over its losses. */
export const holdingOut: Subject = {
  ...money,
  isAwaited: false,
  answers: ['撑得住，生意会好起来', '撑得住，手头要紧一阵', '撑得吃力，早做打算', '很难撑下去，早做打算'],
};

/** Wages, deposits and damages: nobody has lent them. */
export const owed: Subject = {
  ...ofMoney[3],
  answers: ['这笔钱拿得到', '拿得到，要多催几次', '拿得慢，可能只给一部分', '眼下拿不到'],
};

/** What the asker owes, to banks above all. */
export const debts: Subject = {
  ...money,
  name: '还债的钱',
  isAwaited: false,
  answers: ['还得清，手头会松开', '还得清，要分几期慢慢来', '还得吃力，先去谈分期', '眼下还不清，先别再借新的'],
};

/** Somebody has to sign, or to agree to a price. */
export const bargain: Subject = {
  ...money,
  name: '这笔交易',
  other: '对方',
  isQuick: true,
  needsOther: true,
  answers: ['谈得成', '谈得成，条件要让一点', '不容易谈成，对方还在比较', '眼下谈不成'],
};

/** A borrower has nobody to press. */
export const borrowing: Subject = {
  ...money,
  name: '这笔钱',
  isQuick: true,
  answers: ['这笔钱借得到', '借得到，手续和条件要磨', '不容易借到，或者借不足', '眼下借不到'],
};

/** People who only hope for it call the police too late. */
export const swindled: Subject = {
  ...money,
  name: '这笔钱',
  isOutOfHand: true,
  isNoteFirst: true,
  isState: true,
  answers: ['卦上有追回的迹象', '卦上有追回一部分的迹象', '卦上追回不容易', '卦上看不到追回的迹象'],
};

/** Even a good chart mustn't send anybody to gamble. */
export const gambling: Subject = {
  ...money,
  isQuick: true,
  isState: true,
  isChance: true,
  isDealing: false,
  isOutOfHand: true,
  note: '输赢不由卦定，只用亏得起的钱',
  answers: ['财气不弱，但输赢靠的是运气', '财气平平', '财气偏弱，少花一点', '财气弱，这次算了吧'],
};

const market: Subject = {
  ...money,
  name: '行情',
  isDealing: false,
  isOutOfHand: true,
  note: '涨跌不由卦定，只用亏得起的钱',
  answers: ['行情有上涨的势头', '可能有小幅上涨', '行情偏弱，难有起色', '行情走弱'],
};
/** Shares and futures move within days, funds and currencies within months. */
const traded: Subject = {...market, isQuick: true};

export const ofShares: Subject[] = [traded, market, traded, market];
/** Prizes and tickets that nobody can work for. */
export const luck: Subject = {
  ...money,
  name: '手气',
  isQuick: true,
  isState: true,
  isChance: true,
  isDealing: false,
  isOutOfHand: true,
  answers: ['手气不错，有机会', '有点运气，别抱太大指望', '手气平平，多半轮不到', '这次轮不到'],
};
