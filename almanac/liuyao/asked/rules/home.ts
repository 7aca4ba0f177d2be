import {choice, undertaking} from '../subjects/anything.ts';
import {
  landlord,
  letting,
  lostPapers,
  ofHouses,
  ofLostThings,
  placing,
  price,
  selling,
  unbuilt,
} from '../subjects/home.ts';
import {trust} from '../subjects/others.ts';
import {PETS} from '../people.ts';
import {anywhere, draws, goesWrong, honesty, owedMoney, whether} from './anywhere.ts';
import {agrees, favours} from './others.ts';
import type {Rules} from './Rule.ts';

export const aboutHouses: Rules = [
  ...anywhere,
  goesWrong,
  [/完工|[装弄做贴刷铺盖搞][得不]?完|排得?到/, {...undertaking, line: '父母'}],
  [/划算|([买卖租换搬签续])(?:还是)?不\1(?![得租])|(?:要不要|该不该)(?:把[^，。]{0,6})?[卖换搬迁拆改]/, choice],
  draws,
  honesty,
  [/租[得不]?出去|出租(?!屋)|招租/, letting],
  owedMoney,
  [/[房租]客|租户/, trust],
  agrees,
  [/房价|升值|保值|站岗|高位/, price],
  [/房东[^，。]*(?:[涨赶卖续免减肯修]|收[回房])|[涨加]房?租|赶我/, landlord],
  [/期房|烂尾|交房|停工|开发商/, unbuilt],
  [/住[得不][住长惯]|漏水/, ofHouses[0]],
  [/转让|买[家主]|没人[要看]|^(?!.*买).*(?:卖(?![家的主])|出手|脱手)/, selling],
  // A bed to the west, a mirror by the door.
  [/[摆放栽种砍拆挪镜灶]|挂|朝[东南西北]|正?对着?|床[头底]|神[位像]|鱼缸|风水[^，。]*[坏破]/, placing, ofHouses[0]],
  favours,
  whether,
];

export const aboutLostThings: Rules = [
  [new RegExp(`^(?!.*(?:叼|拖走)).*(?:${PETS}|[驴牛羊马猪鸡鸭鹅鸽](?![皮毛奶肉年上路桶仔]))`), ofLostThings[2]],
  // What was lost first is what they look for: a purse with an identity card in it is a purse.
  [/^(?:(?![包钱]|手机).)*?(?:车(?![票站上里把筐]|钥匙)|证|户口|护照|合同|文件|书(?!包)|卡(?![在住车]))/s, lostPapers],
];
