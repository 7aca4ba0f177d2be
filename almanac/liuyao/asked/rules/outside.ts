import {medicalTest} from '../subjects/care.ts';
import {awaited, mishap, soundPaper, soundThing} from '../subjects/anything.ts';
import {bargain, luck} from '../subjects/money.ts';
import {price} from '../subjects/home.ts';
import {fineDay, goodNews, ofJourneys, snow, storm} from '../subjects/outside.ts';
import * as shared from './shared.ts';
import type {Rules} from './Rule.ts';

export const aboutJourneys: Rules = [
  [/(?:民宿|酒店|旅馆|旅行社|导游)[^。]*(?:靠谱|靠不靠|可靠|干净)/, soundThing],
  [/^(?!.*坑人).*(?:[坑宰骗]|购物|忽悠|晚点|误点|延误|取消)|会(?:不会)?(?:晕[车船机]|堵)/, mishap],
  [/(?:单子?|合同|客户)[^，。]*[签谈拿]|谈[^，。]*(?:单子?|合同|客户)/, bargain],
  [/票[^，。]*(?:[降涨贵]|便宜)/, price],
  [/签[^。]*抽签|抽签[^。]*签/, {...ofJourneys[2], answers: luck.answers}],
  shared.draws,
];

export const aboutWeather: Rules = [
  [/^(?!.*[雨晴雪]).*(?:[降升回]温|变[冷热]|回暖|凉快)/, awaited],
  [/^(?!.*[停晴走]).*台风/, storm],
  [/^(?!.*停).*雪/, snow],
  [/天气|流星|看得[到见]/, fineDay],
];

export const aboutMessages: Rules = [
  [
    /(?:体检|活检|病理|化验|切片|核磁|彩超|[胃肠]镜)[^。]*(?:好不好|正常|问题|异常|[良恶]性|严重|[没有]事)/,
    medicalTest,
  ],
  shared.workmen,
  [/借条|签名|合同|证书|文件|印章/, soundPaper],
  [/好消息还是|是喜是忧|是好是坏|喜讯还是/, goodNews],
];
