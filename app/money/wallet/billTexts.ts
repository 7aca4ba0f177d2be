import type {BillKind} from '../../../service/ground/ledger/billKinds.ts';
import type {Reply} from '../../ground/network/contract.ts';
import {coinsOf, coinText, yuanText} from '../../ground/kit/money.ts';

export type BillEntry = Reply<'bill', 'getMyBill'>['bills'][number];
export type Gift = Reply<'giftReward', 'loadList'>['giftArray'][number];

/** Entries that have words or a sign of their own. */
export const TYPE = {
  RECHARGE: 1,
  WITHDRAW: 2,
  REWARD: 3,
  EXCHANGE: 4,
  BEREWARD: 5,
  SHOP: 6,
  BBSBEREWARD: 11,
} as const satisfies Partial<typeof BillKind>;

const LONG = 16;
const CUT = 8;
/** Names of the other movements, if the service says no more. */
const names: {[Kind in BillKind]?: string} = {
  7: '系统奖励',
  8: '活动奖励',
  9: '邀请奖励',
  10: '签到奖励',
  12: '解锁解读',
  13: '等级考核',
  14: '购买推理过程',
  15: '入账',
  16: '购买付费主题',
  17: '购买付费内容',
  18: '付费内容收入',
  19: '评卷收入',
  20: '修改昵称',
};

/** The gifts that an entry speaks of, and how many. They become coins only when their receiver turns them in. */
export function giftsOf({exchangeDesc, money}: BillEntry, gifts: readonly Gift[]) {
  const gift = gifts.find(({id}) => id === Number(exchangeDesc));
  return gift && `${coinsOf(money) / gift.price} 个${gift.prop.name}`;
}

export function getTypeDesc(entry: BillEntry, gifts: readonly Gift[]): string {
  const {type, money, userName, exchangeDesc, goodsName} = entry;
  switch (type) {
    case TYPE.RECHARGE:
      return `充值 ${coinText(money)}`;
    case TYPE.WITHDRAW:
      return `提现 ${yuanText(coinsOf(entry.actualMoney))}`;
    case TYPE.REWARD: {
      if (!userName) return goodsName || '打赏';
      const given = giftsOf(entry, gifts);
      return given ? `打赏给 ${userName}，${given}` : `打赏给 ${userName}`;
    }
    case TYPE.BEREWARD:
    case TYPE.BBSBEREWARD:
      return userName ? `收到 ${userName} 的打赏` : goodsName || '收到打赏';
    case TYPE.EXCHANGE:
      return '礼物换易币';
    case TYPE.SHOP: {
      const name = goodsName.length > LONG ? `${goodsName.slice(0, CUT)}..` : goodsName;
      return entry.pieces > 1 ? `购买${name} ×${entry.pieces}` : `购买${name}`;
    }
    default:
      return (typeof exchangeDesc === 'string' && exchangeDesc) || (names[type as BillKind] ?? '其他');
  }
}
