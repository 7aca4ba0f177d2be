import {awaited, mishap} from '../subjects/anything.ts';
import {consent, favour, trust} from '../subjects/others.ts';
import {charged, settledAlone} from '../subjects/law.ts';
import {owed} from '../subjects/money.ts';
import * as shared from './shared.ts';
import type {Rules} from './Rule.ts';

export const aboutLawsuits: Rules = [
  // Nobody sues for what they would have to pay.
  [
    /^(?=.*(?:被[^，。]{0,8}(?:告|起诉|索赔)|告我|起诉我)).*(?:会|要)(?:不会|不要)?[^，。]{0,3}赔|我(?:会|要|得)(?:不会|不要)?[^，。]{0,3}赔/,
    mishap,
  ],
  [
    /(?:开庭|判决|宣判|立案)[^，。]{0,4}(?:什么时候|几时|何时|哪天|多久)|(?:什么时候|几时|何时|哪天|多久)[^，。]{0,4}(?:开庭|判决|宣判|立案|出结果|下来)/,
    awaited,
  ],
  [/[肯会愿]意?(?:不[肯会愿]意?)?[^，。]{0,3}(?:[赔锯剪拆]|让步?|退钱)|答应/, consent],
  shared.toDoOrNot,
  shared.workmen,
  [/律师[^，。]*(?:尽[心力]|负责|靠谱|靠得住|可靠|行不行)|证人[^，。]*(?:变卦|翻供|反水)/, trust],
  [/^(?!.*[赢戏]).*证人[^，。]*[会肯能来]/, favour],
  shared.punished,
  [/私了|追尾|[剐刮]蹭/, settledAlone],
  [/钱[^，。]*(?:到手|到账|拿)|执行[^，。]*[钱款到]/, owed],
  shared.honesty,
  [
    /[没无]罪|拘留|批捕|坐牢|牢狱|收押|交保|脱罪|关(?:多久|几)|(?<!改)判[不得]|判[几多刑缓]|缓刑|取保|看守所|被抓|放出来/,
    charged,
  ],
];
