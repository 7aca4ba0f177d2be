import {mishap, undertaking} from '../subjects/anything.ts';
import {bullied, childsHeart} from '../subjects/care.ts';
import * as shared from './shared.ts';
import type {Rules} from './Rule.ts';

export const aboutChildren: Rules = [
  [/会(?:不会)?[^，。]{0,6}(?:耽误|影响|带坏|学坏)/, {...mishap, line: '子孙'}],
  shared.toDoOrNot,
  [
    /^(?!.*做母亲).*(?:心里[^，。]*我|认不?认我|叫我?[爸妈]|亲不亲|接受我|孝[不顺]|怪我|恨我|不理我|原谅我|[亲贴走]近[我他她]|[跟和]我(?:处得)?(?:[亲好]|生分|没话)|处得[亲来好])/,
    childsHeart,
  ],
  [/领养|收养/, {...undertaking, line: '子孙'}],
  [/欺负|霸凌|孤立|挨打|被[^，。]{0,14}打/, bullied],
];
