import type {Reply} from '../../ground/network/contract.ts';
import {coinText, yuanText} from '../../ground/kit/money.ts';

export type BillEntry = Reply<'bill', 'getMyBill'>['bills'][number];
export type Gift = Reply<'giftReward', 'loadList'>['giftArray'][number];

/** What an entry of the bill is about. */
export const TYPE = {
  MONTH: 0,
  RECHARGE: 1,
  WITHDRAW: 2,
  REWARD: 3,
  EXCHANGE: 4,
  BEREWARD: 5,
  SHOP: 6,
  AWARD: 7,
  YBACTIVITY: 8,
  INTIVATION: 9,
  SIGNIN: 10,
  BBSBEREWARD: 11,
  BIG_DATA_UNLOCK: 12,
  LEVEL_EXAM: 13,
  INFERENTIAL_PROCESS: 14,
  LEDGER_HISTORY: 15,
  TOPIC_BUY_HISTORY: 16,
  POST_BUY_HISTORY: 17,
  POST_LEDGER_HISTORY: 18,
  LEVEL_COMMENT: 19,
  PAY_UPDATE_NICKNAME: 20,
} as const;

const LONG = 16;
const CUT = 8;
/** Beside the service's own words, which say more. */
const names: Record<number, string> = {
  [TYPE.AWARD]: '系统奖励',
  [TYPE.YBACTIVITY]: '活动奖励',
  [TYPE.INTIVATION]: '邀请奖励',
  [TYPE.SIGNIN]: '签到奖励',
  [TYPE.BIG_DATA_UNLOCK]: '解锁解读',
  [TYPE.LEVEL_EXAM]: '等级考核',
  [TYPE.INFERENTIAL_PROCESS]: '购买推理过程',
  [TYPE.LEDGER_HISTORY]: '入账',
  [TYPE.TOPIC_BUY_HISTORY]: '购买付费主题',
  [TYPE.POST_BUY_HISTORY]: '购买付费内容',
  [TYPE.POST_LEDGER_HISTORY]: '付费内容收入',
  [TYPE.LEVEL_COMMENT]: '评卷收入',
  [TYPE.PAY_UPDATE_NICKNAME]: '修改昵称',
};

/** How many of which gift an entry speaks of. */
function giftsOf({exchangeDesc, money}: BillEntry, gifts: readonly Gift[]) {
  const gift = gifts.find(({id}) => id === Number(exchangeDesc));
  return gift && `${money / 10 / gift.price} 个${gift.prop.name}`;
}

export function getTypeDesc(entry: BillEntry, gifts: readonly Gift[]): string {
  const {type, money, userName, exchangeDesc, goodsName} = entry;
  switch (type) {
    case TYPE.RECHARGE:
      return `充值 ${coinText(money)}`;
    case TYPE.WITHDRAW:
      return `提现 ${yuanText(entry.actualMoney / 10)}`;
    case TYPE.REWARD:
      return userName ? `打赏给 ${userName}` : goodsName || '打赏';
    case TYPE.BEREWARD:
    case TYPE.BBSBEREWARD:
      return userName ? `收到 ${userName} 的${giftsOf(entry, gifts) ?? '打赏'}` : goodsName || '收到打赏';
    case TYPE.EXCHANGE:
      return '礼物换易币';
    case TYPE.SHOP:
      return goodsName.length > LONG ? `购买${goodsName.slice(0, CUT)}..` : `购买${goodsName}`;
    default:
      return (typeof exchangeDesc === 'string' && exchangeDesc) || (names[type] ?? '其他');
  }
}
