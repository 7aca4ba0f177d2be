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
import {consent, trust} from '../subjects/others.ts';
import {
  telling,
  firmFails,
  howMany,
  lentThing,
  worthMoney,
  keepsWord,
  whichDay,
  cheatsMe,
  owedMoney,
  gettingOn,
  draws,
  games,
  omens,
} from './shared.ts';
import type {Rules} from './Rule.ts';

export const aboutMoney: Rules = [
  telling,
  firmFails,
  [/(?<!涨)价[钱格]?[^，。]{0,8}(?:[高低涨跌]|上得?去)|卖得?上价|多少钱一|几块钱?一?[斤个]?$|什么价|行情/, price],
  howMany,
  lentThing,
  [
    /(?:担保|作保)[^。]*(?:答应|该不该|要不要|能不能|签不签)|(?:房子?|车|场地)[^，。]{0,4}[，。]?(?:借不借|借给[他她])/,
    choice,
  ],
  [/成交|买单/, bargain],
  worthMoney,
  [SWINDLED, swindled],
  keepsWord,
  [/赶得[上及]|来得及/, undertaking],
  [/预支/, borrowing],
  [/^(?!.*(?:补|低保|报销|地皮)).*(?:批得|批下来|[会能]批|批不批|审批|放款)/, borrowing],
  [
    /^(?!.*(?:贷|银行|信用卡)).*(?:借不借|把钱借给|(?:该不该|要不要|能不能|能|敢|可以|肯不肯|愿不愿)借给?(?:[他她]|人|朋友)|借给?[他她](?:吗|不|么|好吗|行吗)?$)/,
    lending,
  ],
  [/^(?!.*(?:贷|跑)).*[替给帮][^，。]{1,6}(?:担保|作保)/, trust],
  [
    /^(?!.*[债贷欠]).*(?:[撑熬扛](?:得|不)?(?:住|下去|过)|[撑熬扛]不[撑熬扛]得|缓(?:得|不)?过[来去]|活得?下去)/,
    holdingOut,
  ],
  [/留得?住[他她人]/, consent],
  whichDay,
  [/费[^。]*能降|砍价|(?<!老)压价|便宜点/, consent],
  cheatsMe,
  [
    /^(?!.*(?:[他她](?!们)[^，。]{0,5}还|不还|能贷|贷[到得])).*(?:[能会得]还掉|债主|展期|花呗|借呗|按揭|月供|断供|(?<!打了?)白条|欠(?:了?人家|别人|亲戚)|信用卡|卡债|网贷|催收|逾期|分期|还[得不]?清|还得?[上完起]|债务协商|负债|上岸|窟窿|无债|来要账|要账的|欠(?!我|[^，。]{0,6}(?:工钱|工资|货款|薪|款))[^，。]*(?:还|债))/,
    debts,
  ],
  [/年终奖(?![^，。]*[拖欠扣买还])|奖金[^，。]*(?:多少|几)/, bonus],
  owedMoney,
  gettingOn,
  [/收成|产量|庄稼/, harvest],
  [
    /^(?!.*(?:划算|被坑|值不值)).*(?:签(?:下|单|约)|签不签$|[大订]单(?![^，。]*(?:爆|掉|多|少|增))|这一?单|谈得?(?:下来|拢|成|进去))/,
    bargain,
  ],
  [/[竞中投招]标|标[^，。]{0,4}中/, bid],
  [/卖(?:得|不)?(?:出去|掉|动|完|光)|脱手|出手|清仓|有人买/, sellingGoods],
  [
    /^(?!.*(?:接手|接不接|盘[得不]?下|接过来|转让费[^。]*(?:降|便宜|砍)|(?:转让|出租(?!屋)|空着)[^。]*[卖开做])).*(?:转让|顶让|[转盘]得?出去)/s,
    handover,
  ],
  draws,
  games,
  [
    /^(?!.*(?:不还|能还|要回|讨|欠|[拿借]了[^。]*周转|[给替][^，。]{0,4}担保|跑路)).*(?:贷款|贷[^，。]{0,4}[万千]|过审|流水(?=不|够)|征信|额度|贷[^。]*批|[借贷]得?到|借高利贷|周转|[跟向找问和](?!我借)[^，。]{1,8}借|[会肯][^，。]{0,4}借[^，。]{0,3}给?我)/s,
    borrowing,
  ],
  omens,
];

export const aboutShares: Rules = [draws, [/回本|解套|翻本/, recovery]];
