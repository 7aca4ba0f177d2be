/*
 * Sorts questions about money: fraud and trust first, then loans, debts and dues, then trade, luck
 * and borrowing from others.
 */
import {choice, undertaking} from '../subjects/anything.ts';
import {price, sellingGoods} from '../subjects/home.ts';
import {bargain, borrowing, debts, holdingOut, ofMoney, swindled} from '../subjects/money.ts';
import {trust} from '../subjects/others.ts';
import {SWINDLED} from '../warningFor.ts';
import {anywhere, draws, games, honesty, owedMoney, whether} from './anywhere.ts';
import {agrees} from './others.ts';
import type {Rules} from './Rule.ts';

/**
 * `debts` is for what the asker owes: "他会还清吗" has 还清 in it, but 他 before 还 keeps it out. `whether`
 * comes twice, and the one for `ofMoney[2]` must be first, or the plain choice would take the
 * question and its note would be lost.
 */
export const aboutMoney: Rules = [
  ...anywhere,
  [SWINDLED, swindled],
  [/(?:担保|作保)[^。]*(?:答应|该不该|要不要|能不能)/, choice],
  [/借[^，。]{0,4}(?:车|相机|衣服|裙子|电钻)/, choice],
  [honesty[0], {...trust, note: '投钱之前先看清合同和账目'}],
  [/^(?!.*赔).*(?:预支|批[得不]|[会能]批|放款)/, borrowing],
  [/^(?!.*[债贷欠]).*(?:[撑熬扛][得不]?(?:[住过]|下去)|缓[得不]?过[来去]|翻身|倒闭(?!了))/, holdingOut],
  [
    /^(?!.*(?:[他她][^，。]{0,5}还)).*(?:[花借]呗|信用卡|网贷|按揭|房贷|月供|催收|逾期|分期|负债|还[得不]?清|还得?[上完起]|欠(?!我)[^，。]*[还债])/,
    debts,
  ],
  owedMoney,
  [/[竞中投招]标|赶得上/, undertaking],
  [/签[下单约得]|[会肯]签[^，。]*$|[大订]单(?![^，。]*[爆掉多少])|这一?单|谈得?(?:[拢成]|下来)/, bargain],
  [/价[钱格]?[^，。]{0,8}[高低涨跌]|卖得?上价|行情/, price],
  [/卖[得不]?(?:[掉动完光]|出去)|出手|有人买|清仓|滞销|^(?!.*接).*转让/, sellingGoods],
  draws,
  games,
  [
    /^(?!.*(?:[欠替]|担保)).*(?:贷款|[借贷]得?到|周转|[跟向找问和](?!我借)[^，。]{1,8}借|[会肯][^，。]{0,4}借[^，。]{0,3}给?我)/,
    borrowing,
  ],
  agrees,
  [whether[0], {...choice, note: ofMoney[2].note}, ofMoney[2]],
  whether,
];

/**
 * With shares only the luck of a draw is set apart, as in 中签.
 */
export const aboutShares: Rules = [draws];
