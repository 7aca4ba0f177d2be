/*
 * Sorts questions about expecting and raising children, from early signs of pregnancy to a child's
 * feelings, troubles and growth.
 */
import {choice, mishap, undertaking} from '../subjects/anything.ts';
import {bullied, children, childsHeart, growing, maybePregnant, pregnancy} from '../subjects/care.ts';
import {HOPES} from './anything.ts';
import {honesty, whether} from './anywhere.ts';
import type {Rules} from './Rule.ts';

/**
 * The first rule holds for `pregnancy` alone, since "有了吗" may mean other things elsewhere. Spread
 * copies change the line to 子孙 and leave the shared subject as it was.
 */
export const aboutChildren: Rules = [
  // Only a test can tell what is so already.
  [
    /着床[了没]|白板(?!.*年)|迟了|会不会有了|真有了|[一两]条线|月经又?来|干呕|验孕|[一两二]条?杠|是(?:不是)?[有怀中][了上]|有了[吗没]|可能有了|怀没怀/,
    maybePregnant,
    pregnancy,
  ],
  [/会(?:不会)?[^，。]{0,6}(?:影响|耽误|[带学]坏)/, {...mishap, line: '子孙'}],
  [/([送去])(?:还是)?不\1/, choice],
  [/心里[^，。]*我|叫我?[爸妈]|孝[不顺]|[怪恨]我|不理我|跟我[亲好]/, childsHeart],
  [/[领收]养/, {...undertaking, line: '子孙'}],
  [/欺负|霸凌|孤立|挨打|被[^，。]{0,14}打/, bullied],
  [/会(?:不会)?(?:适应|习惯|合群|[变改]好|懂事|听话)|出息|收心|适合/, growing, children],
  honesty,
  [HOPES, growing, children],
  [whether[0], choice, children],
];
