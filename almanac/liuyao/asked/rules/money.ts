import {price, sellingGoods} from '../subjects/home.ts';
import {choice, undertaking} from '../subjects/anything.ts';
import {
  bargain,
  bid,
  bonus,
  borrowing,
  debts,
  handover,
  harvest,
  holdingOut,
  lending,
  recovery,
  swindled,
} from '../subjects/money.ts';
import {SWINDLED} from '../warningFor.ts';
import {consent} from '../subjects/others.ts';
import * as shared from './shared.ts';
import type {Rules} from './Rule.ts';

export const aboutMoney: Rules = [
  shared.telling,
  shared.leaving,
  shared.firmFails,
  [/(?<!涨)价[钱格]?[^，。]{0,8}(?:[高低涨跌]|上得?去)|卖得?上价|多少钱一|几块钱?一?[斤个]?$|什么价|行情/, price],
  shared.howMany,
  shared.lentThing,
  [
    /(?:担保|作保)[^。]*(?:答应|该不该|要不要|能不能|签不签)|(?:房子?|车|场地)[^，。]{0,4}[，。]?(?:借不借|借给[他她])/,
    choice,
  ],
  shared.worthMoney,
  [SWINDLED, swindled],
  shared.keepsWord,
  [/赶得[上及]|来得及/, undertaking],
  [/预支|^(?!.*补).*(?:批得|批下来|[会能]批|批不批|审批|放款)/, borrowing],
  [
    /^(?!.*贷).*(?:借不借|把钱借给|(?:[能敢]|该不该|要不要|能不能|可以|肯不肯|愿不愿)借给?(?:[他她人]|朋友)|借给?[他她](?:[吗不么]|好吗|行吗)?$)/,
    lending,
  ],
  [/^(?!.*[债贷欠]).*(?:[撑熬扛][得不]?(?:[住过]|下去)|[撑熬扛]不[撑熬扛]得|缓[得不]?过[来去]|活得?下去)/, holdingOut],
  [/留得?住[他她人]/, consent],
  shared.whichDay,
  [/费[^。]*能降|砍价|(?<!老)压价|便宜点/, consent],
  shared.cheatsMe,
  [
    /^(?!.*(?:[他她](?!们)[^，。]{0,5}还|不还|能贷)).*(?:[能会得]还掉|债主|展期|花呗|借呗|按揭|月供|断供|(?<!打了?)白条|欠(?:了?人家|别人|亲戚)|信用卡|卡债|网贷|催收|逾期|分期|还[得不]?清|还得?[上完起]|债务协商|负债|上岸|窟窿|无债|来要账|要账的|欠(?!我|[^，。]{0,6}薪)[^，。]*[还债])/,
    debts,
  ],
  [/年终奖(?![^，。]*[拖欠扣买还])|奖金[^，。]*(?:多少|几)/, bonus],
  shared.owedMoney,
  shared.gettingOn,
  [/收成|产量|庄稼/, harvest],
  [
    /^(?!.*被坑).*(?:签[下单约]|签不签$|续约|成交|[大订]单(?![^，。]*[爆掉多少])|这一?单|谈得?(?:[拢成]|下来|进去))/,
    bargain,
  ],
  [/[竞中投招]标|标[^，。]{0,4}中/, bid],
  [/卖[得不]?(?:[掉动完光]|出去)|脱手|出手|清仓|有人买|砸[^，。]{0,2}手|压货|滞销/, sellingGoods],
  [/^(?!.*(?:接手|接不接|转让[^。]*[卖开做])).*(?:转让|顶让|[转盘]得?出去)/s, handover],
  shared.draws,
  shared.games,
  [
    /^(?!.*(?:欠|[拿借]了[^。]*周转|[给替][^，。]{0,4}担保)).*(?:贷款|贷[^，。]{0,4}[万千]|过审|流水(?=[不够])|征信|额度|贷[^。]*批|[借贷]得?到|借高利贷|周转|[跟向找问和](?!我借)[^，。]{1,8}借|[会肯][^，。]{0,4}借[^，。]{0,3}给?我)/s,
    borrowing,
  ],
  shared.omens,
];

export const aboutShares: Rules = [shared.draws, [/回本|解套|翻本/, recovery]];
