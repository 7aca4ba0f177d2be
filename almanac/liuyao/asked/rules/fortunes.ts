import {goodDay, undertaking} from '../subjects/anything.ts';
import {fortuneIn} from '../subjects/fortunes.ts';
import {consent} from '../subjects/others.ts';
import * as shared from './shared.ts';
import type {Rules} from './Rule.ts';

export const aboutYears: Rules = [
  [/(?<!不[是看]{1,2})(?:财运|赚钱|偏财)(?!桃花|感情)/, fortuneIn.money],
  [/^(?!.*(?:婚姻|感情)).*(?:事业|工作[运顺怎])/s, fortuneIn.work],
];

export const aboutDays: Rules = [
  [/(?:哪[天日]|几号)[^，。]*(?:好|幸运)/, goodDay],
  ...aboutYears,
  shared.draws,
  shared.games,
];

export const aboutNames: Rules = [
  [/[肯会]签|肯不肯|(?<!我同不)同意|答应|说服/, consent],
  [
    /^(?!.*(?:[吉旺]|好不好)).*(?:批[吗不准]|[不肯]给改|注册|通过|过审|核准|办[得能]?成|办妥|办得?下来)/,
    {...undertaking, line: '父母'},
  ],
];
