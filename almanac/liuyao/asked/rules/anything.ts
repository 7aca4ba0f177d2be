import {choice, mishap, soundPaper, soundPeople, soundThing, undertaking} from '../subjects/anything.ts';
import {match, ofJourneys, ownMatch} from '../subjects/outside.ts';
import {arrives, consent} from '../subjects/others.ts';
import {PETS} from '../people.ts';
import {newPet} from '../subjects/home.ts';
import {ofJobs} from '../subjects/work.ts';
import {wellbeing} from '../subjects/fortunes.ts';
import {petTraining} from '../subjects/care.ts';
import * as shared from './shared.ts';
import type {Rules} from './Rule.ts';

const SOUND =
  '刹车灵|二手[^。]*安全|(?:有没有|会不会有|有)(?:什么)?(?:毛病|问题|暗病)|品[行性]|靠谱|靠不靠谱|靠得住|(?:有没有|是不是)[^，。]{0,4}(?:大修|修过|撞过|泡水|翻新|调表|事故)|是(?:不是)?真的|正品|真[迹货]|假货|赝品|真品|新不新鲜|质量|正宗|耐用|人品|可靠|可信|会不会(?:跑路|倒闭|关门|黄)';
/** Whether something is sound, by what it is. */
const soundOf = (what: string) => new RegExp(`^(?=.*(?:${what})).*(?:${SOUND})`, 's');

export const aboutAnything: Rules = [
  shared.telling,
  shared.regret,
  shared.howMany,
  shared.lentThing,
  [/会(?:不会)?[^，。]{0,4}(?:抢[^，。]{0,4}风头|出丑|丢[脸人]|冷场|尴尬|迟到)/, mishap],
  [
    /(?:快递|包裹|外卖|[订买]的[^，。]{1,4})[^，。]*(?:[会能](?:不[会能])?|[得不])[^，。]{0,3}[到来](?:[吗不么货]|$)/,
    arrives,
  ],
  shared.worthMoney,
  shared.goesWrong,
  shared.workmen,
  shared.helper,
  [/([修买换扔留卖搬退])不\1[？?]?$/, choice],
  shared.cheatsMe,
  shared.draws,
  shared.games,
  [/(?:我(?!们?支持|买|押)|下棋|打球|单挑)[^。队]{0,8}赢(?!我)/, ownMatch],
  [
    /谁[会能]?赢|夺冠|[会能](?:不[会能])?赢|赢[得的]?[了下]?[吗不么]$|(?:比赛|球赛|决赛|队)[^。]*赢|赢[^。]*(?:比赛|球赛|决赛|队)/,
    match,
  ],
  [/(?:比赛|名次|评选)[^。]*[吗不没]$/, {...undertaking, line: '官鬼'}],
  [/会不会同意|[会肯]同意/, consent],
  shared.omens,
  [
    new RegExp(
      `养[条只][^，。]{0,4}鱼|带(?:它|牠)回家|领养[^，。]{0,4}${PETS}|(?:想|要不要|能不能|可以)[^，。]{0,3}(?:养|买|接)[^，。]{0,4}${PETS}|(?:买|领养|抱|养)[一这那]?[只条个][^，。]{0,3}${PETS}|${PETS}[^，。]{0,3}找[^，。]{0,3}伴`,
    ),
    newPet,
  ],
  [new RegExp(`^(?=.*${PETS}).*(?:托运|晕车|[坐乘](?:车|飞机|火车|高铁))`), {...ofJourneys[0], line: '子孙'}],
  [soundOf('工作|单位|岗位'), ofJobs[2]],
  [soundOf('合同|协议|证书|文件|车|(?<!健身)房'), soundPaper],
  [soundOf('店|健身房|机构|公司|中介|师[傅父]|保姆|阿姨|教练|平台|人|友|他|她'), soundPeople],
  [soundOf(''), soundThing],
  [new RegExp(`^(?!.*${PETS}).*(?:最近|近来|近况|过得|现在)[^。]*(?:好不好|好吗|怎么?样|如何)`), wellbeing],
  [/[噩做]梦|梦[见到]|眼皮|心神不宁|有[^，。]{0,4}事[要会]?发生|预兆/, wellbeing],
  [
    new RegExp(
      `^(?=.*${PETS})(?!.*(?:蔫|吐|病|拉稀|不吃|瘸|没精神)).*(?:乖|听话|适应|习惯|和平|相处|共处|学会|学得会|训|打架|拆家|咬|改|绝育|洗澡|剪毛|美容)`,
      's',
    ),
    petTraining,
  ],
];
