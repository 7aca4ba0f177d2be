import {consent, others} from '../subjects/others.ts';
import {telling, firmFails, whichDay} from './shared.ts';
import type {Rules} from './Rule.ts';

/** Where love depends on others than the two. */
const FAMILY_AGREES = /(?:[爸妈]|父母|家里人?|长辈)[^，。]{0,6}(?:同意|反对|答应|接受)[^，。]*$/;

export const aboutLove: Rules = [
  telling,
  firmFails,
  [/(?:父母|家长|爸妈)[^，。]{0,4}见面[^。]*(?:顺|愉快|谈得|好[吗不])/, others],
  whichDay,
  [FAMILY_AGREES, consent],
  [/彩礼[^，。]*(?:谈得|答应|同意|肯|能少|能降)[^，。]*$/, consent],
  [
    /^(?:[他她]|老[公婆]|[男女]朋?友|对象)的?(?:[爸妈]|父母|家里?人?)[^，。]{0,6}(?:喜欢|看得?上|满意|嫌)[^，。]*$/,
    {...others, line: '父母', isOfOther: true},
  ],
];
