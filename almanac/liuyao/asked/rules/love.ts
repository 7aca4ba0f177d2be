import {consent, others} from '../subjects/others.ts';
import * as shared from './shared.ts';
import type {Rules} from './Rule.ts';

/** Where love depends on others than the two. */
const FAMILY_AGREES = /(?:[爸妈]|父母|家里人?|长辈)[^，。]{0,6}(?:同意|反对|答应|接受)[^，。]*$|彩礼[^，。]*谈得/;

export const aboutLove: Rules = [
  shared.telling,
  shared.whichDay,
  [FAMILY_AGREES, consent],
  [
    /^(?:[他她]|老[公婆]|[男女]朋?友|对象)的?(?:[爸妈]|父母|家里?人?)[^，。]{0,6}(?:喜欢|看得?上|满意|嫌)[^，。]*$/,
    {...others, line: '父母', isOfOther: true},
  ],
];
