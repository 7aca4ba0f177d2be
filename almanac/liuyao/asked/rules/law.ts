/*
 * Sorts questions about lawsuits: who pays, who agrees, and what the accused must expect.
 */
import {charged, ofLawsuits} from '../subjects/law.ts';
import {consent} from '../subjects/others.ts';
import {anywhere, goesWrong, honesty, owedMoney} from './anywhere.ts';
import {agrees} from './others.ts';
import type {Rules} from './Rule.ts';

/**
 * "我会赔吗" also fits the later rule of 赔, which would take it for the other side's consent.
 */
export const aboutLawsuits: Rules = [
  ...anywhere,
  // Nobody sues for what they would have to pay.
  [/(?:告|起诉)我.*赔|我[会要得][^，。]{0,4}赔/, goesWrong[1]],
  [agrees[0], consent, ofLawsuits[2]],
  [/[肯会愿]意?(?:不[肯会愿]意?)?赔[^，。]*$/, consent],
  goesWrong,
  [/执行/, owedMoney[1]],
  honesty,
  [/[没无]罪|拘留|批捕|坐牢|牢狱|收押|交保|脱罪|关(?:多久|几)|判[不得几多刑缓]|缓刑|取保|看守所|被抓|放出来/, charged],
];
