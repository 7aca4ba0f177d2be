import {awaited, choice, undertaking} from '../subjects/anything.ts';
import {consent} from '../subjects/others.ts';
import {owed} from '../subjects/money.ts';
import {
  auction,
  houseValue,
  landlord,
  letting,
  lostPapers,
  ofHouses,
  ofLostThings,
  selling,
  tenants,
  unbuilt,
  vacancy,
} from '../subjects/home.ts';
import {fortuneIn} from '../subjects/fortunes.ts';
import {PETS} from '../people.ts';
import * as shared from './shared.ts';
import type {Rules} from './Rule.ts';

export const aboutHouses: Rules = [
  shared.regret,
  shared.leaving,
  [
    /完工|竣工|收尾|[装弄做贴刷铺盖搞][得不]?(?:完|好(?=$|[，。了]))|赶得上|用得上|动得了工/,
    {...undertaking, line: '父母'},
  ],
  [
    /(?:[能会肯愿]意?|答不)(?:不[能会肯愿]意?)?[^，。]{0,3}(?:答应|同意|松口|让步|便宜|[减降]|少[一点收])[^，。]{0,6}$|修不修|管不管/,
    consent,
  ],
  [/([买卖租换搬签续])(?:还是)?不\1[？?]?$/, choice],
  [/租[^。]*[要讨收追][得不]?[到回]/, owed],
  shared.keepsWord,
  [/排队|排得?到|轮候/, {...awaited, line: '父母'}],
  [/法拍|拍卖|拍[得不]?[到下]/, auction],
  shared.whichDay,
  shared.cheatsMe,
  [/财位|招财|旺财/, fortuneIn.money],
  [/租[得不]?出去/, letting],
  [
    /[卖买租搬换]得[对值]|(?:该不该|要不要|值不值得)(?:把[^，。]{0,6})?(?:[卖换搬迁拆改]|[重翻]?修)|卖给(?!我)[^，。]*(?:[值亏]|划算|合适|好不好)/,
    choice,
  ],
  [/[房租]客|赁主|租给(?!我)|租户/, tenants],
  [/[给会能肯]批|批[不准]|准不准|让不让|物业[^，。]*(?:同意|答应|给)|说服|[劝说]得?动|会赔|肯赔/, consent],
  [/房价|升值|保值|回得?了?本|会[涨跌](?!租)|站岗|套牢|[高山]顶|高位/, houseValue],
  shared.owedMoney,
  [
    /^(?!.*找得到).*房东[^，。]*(?:[涨赶卖续免减肯修]|收[回房]|反悔|毁约|同意|答应|商量|人好|怎么?样)|[涨加]房?租|房租[^，。]*(?:缓|宽限)|愿不愿[^，。]{0,4}租给我|赶我[走出]|不让我租|租约[^，。]*算数|让我[^，。]{0,5}搬/,
    landlord,
  ],
  [
    /^(?!.*(?:[买卖]|重做|装修)).*(?:退租|搬走|住[得不](?:[住长惯]|下去)|[搬住][^，。]{0,5}(?:以后|之后|后)[^，。选]{0,6}[顺好安]|漏水|蟑螂)/,
    ofHouses[0],
  ],
  [
    /转让|开价|会?有人出|卖给(?!我)|买(?:主|家(?![具电]))|挂[了中][^，。]*没[^，。]*[看问]|没人要|变现|(?<!预)售屋|(?<!买房[^，。]{0,4})接盘|出让|带人[^，。]{0,3}看房/,
    selling,
  ],
  shared.gettingOn,
  [/找得?[到着]|[碰遇]得?[上到]|有没有[^，。]{0,4}房/, vacancy],
  [/^(?!.*出手).*(?:谈[^，。]{0,4}价|[砍压降让]价(?!卖))/, consent],
  [/期房|烂尾|交房|停工|开发商|房产证[^，。]*拿/, unbuilt],
  [/租[得不]?出去|有人来?租|挂出去|出租(?!屋)|招租/, letting],
  [/买我的?(?:那套)?房|^(?!.*(?:买|装修|急卖)).*(?:卖(?![家的主])|出手|脱手)/s, selling],
];

export const aboutLostThings: Rules = [
  shared.lentThing,
  shared.worthMoney,
  [new RegExp(`^(?!.*(?:叼|拖走)).*(?:${PETS}|[驴牛羊马猪鸡鸭鹅鸽](?![皮毛奶肉年上路桶仔]))`), ofLostThings[2]],
  // What was lost first is what they look for: a purse with an identity card in it is a purse.
  [
    /^(?:(?![包钱]|手机).)*?(?:车(?![票站上里把筐]|钥匙)|证|户口|护照|驾照|合同|文件|档案|病历|书(?!包)|卡(?![在住车]))/s,
    lostPapers,
  ],
];
