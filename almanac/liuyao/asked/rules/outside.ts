/*
 * Sorts questions about journeys, weather and messages, each in a list of its own.
 */
import {awaited, mishap, soundThing} from '../subjects/anything.ts';
import {medicalTest} from '../subjects/care.ts';
import {comes, trust} from '../subjects/others.ts';
import {ofWeather, snow} from '../subjects/outside.ts';
import {anywhere, draws, owedMoney} from './anywhere.ts';
import type {Rules} from './Rule.ts';

/**
 * "取消了能退款吗" is about the refund, so 退款 is tried before the mishaps.
 */
export const aboutJourneys: Rules = [
  ...anywhere,
  [/退款/, owedMoney[1]],
  [/[坑宰骗]|购物|忽悠|晚点|延误|取消|会(?:不会)?[晕堵]/, mishap],
  draws,
];

/**
 * Snow comes before the general weather, but "雪会停吗" isn't taken for a question whether it will
 * snow.
 */
export const aboutWeather: Rules = [
  [/^(?!.*[停晴走过]).*台风/, {...ofWeather[0], note: '以气象台的预警为准'}],
  [/[降升回]温|变[冷热]/, awaited],
  [/^(?!.*停).*雪/, snow],
  [/天气|流星|看得[到见]/, ofWeather[1]],
];

export const aboutMessages: Rules = [
  ...anywhere,
  [/[链镯戒玉表包酒茶鞋画][^，。]{0,3}是(?:不是)?真/, soundThing],
  [/会(?:不会)?来[吗么不]?$/, comes],
  [/^(?!.*[话说讲]).*(?:信得过|骗我)/, trust],
  [/(?:体检|活检|病理|化验|切片|核磁|彩超|[胃肠]镜)[^。]*(?:正常|问题|异常|[良恶]性|严重|[没有]事)/, medicalTest],
];
