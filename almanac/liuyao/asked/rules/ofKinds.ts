import type {Subject} from '../Subject.ts';
import {pregnancy} from '../subjects/care.ts';
import {anything, choice, firstOfTwo, goodDay, undertaking} from '../subjects/anything.ts';
import {ofHouses, placing, surroundings} from '../subjects/home.ts';
import {others} from '../subjects/others.ts';
import {ofJourneys} from '../subjects/outside.ts';
import {atWork, ofCareer, ofStudy, quitting} from '../subjects/work.ts';
import type {Rule, Rules} from './Rule.ts';

/** They can't be moved. */
const BUILT_NEARBY = /(?:对面|旁边|隔壁|附近|楼下|门口|门前)[^，。]{0,4}(?:[开建修盖]|有[个家座])/;
/** A bed to the west, a mirror by the door. */
const PLACED =
  /[摆放栽种砍拆挪镜灶]|挂(?!科)|朝[东南西北]|正?对着?|靠墙|犯冲|犯忌|鱼缸|神[位像]|床[头底]|风水[^，。]*[坏破]/;
const QUITS =
  /^(?!.*(?:还是|后悔|挽留|放人)).*(?:辞[职工掉了]|离职|[裸请]辞|不想?[干做上](?:了|班)|跳槽|换工作|该不该辞|要不要辞|能辞)/;
const CHOOSES_SIDE: Rule = [/站[哪那谁]|站队/, firstOfTwo];
const CHOOSES_DAY: Rule = [
  /[定选挑择][^，。]{0,4}(?:哪[天日]|日子|几号|[吉佳]日)|择日|吉日|哪[天日]好|什么日子好|[何哪][天日]为佳/,
  goodDay,
];

/** What else may be asked within one kind of a category, by what stands for that kind. */
export const ofKinds: ReadonlyMap<Subject, Rules> = new Map<Subject, Rules>([
  [
    ofHouses[0],
    [
      [BUILT_NEARBY, surroundings],
      [PLACED, placing],
    ],
  ],
  [ofHouses[3], [CHOOSES_DAY]],
  [ofJourneys[1], [CHOOSES_DAY]],
  [anything, [CHOOSES_DAY]],
  [others, [CHOOSES_SIDE]],
  [atWork, [CHOOSES_SIDE]],
  [ofStudy[0], [[/能(?:不能)?过[吗不么]?$/, ofStudy[3]]]],
  [ofCareer[3], [[QUITS, quitting]]],
  // Who expects a child already asks whether something else can be done.
  [
    pregnancy,
    [
      [/(?:要不要|该不该)[^，。]{0,2}(?:生|要)?[吗不么]?$/, choice],
      [/(?:怀孕|怀上|怀)了(?![吗没不])[^。]*[能可](?:不[能可])?以?/, undertaking],
    ],
  ],
]);
