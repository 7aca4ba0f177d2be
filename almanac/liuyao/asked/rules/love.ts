/*
 * Sorts questions about love by what is at stake: a choice between people, somebody's feelings, a
 * return, a wedding, a divorce or a parting. Narrow wordings stand above the wide ones, and the
 * general question whether to do something closes the list.
 */
import {awaited, choice, firstOfTwo} from '../subjects/anything.ts';
import {ownHeart} from '../subjects/care.ts';
import {divorce, free, heart, pursued, returning, wedding} from '../subjects/love.ts';
import {parting, trust} from '../subjects/others.ts';
import {anywhere, whether} from './anywhere.ts';
import type {Rules} from './Rule.ts';
import {LEAVES_PERSON} from '../wantsOut.ts';

/**
 * "我爱不爱他" asks about the asker's own heart and must be met before the later 爱不爱, which is about
 * the other's. Where a lie is feared, the copy of `heart` keeps all but its answers, which come
 * from `trust`.
 */
export const aboutLove: Rules = [
  ...anywhere,
  [/[选挑](?:谁|哪)|[跟和](?:谁|哪[个位])[^，。]*(?:更|合适|长久)/, {...firstOfTwo, line: '官鬼'}],
  [/单身[吗不]?$|有(?:没有)?(?:[男女]朋?友|对象|老[婆公])[吗不没]?$/, free, heart],
  [/骗我|离没离|真的?离|是真的?[吗不假]|是(?:不是)?[真本]人/, {...heart, answers: trust.answers}],
  [/^我(?:到底|究竟|还|是不是|真的)*(?:喜不喜欢|爱不爱|爱|喜欢)[他她][吗啊呢]*$/, ownHeart],
  [/(?:该|要不要)[^，。]{0,4}(?:[结再]婚|领证|嫁|娶|等[他她])|等不等|[再二结]婚好不好/, choice],
  [/走[得不]?出[来去]|放[得不]?下[他她吗]|忘[得不]?[掉了][^我]*$/, awaited],
  [/(?:肯|会|能)(?:不[会肯能])?[^，。追领挽要找]{0,3}回[家来](?!找)/, returning],
  [/离得[了掉成脱]|离婚协议|冷静期|(?:同意|肯|愿意|答应)[^，。]{0,3}离/, divorce],
  [
    /(?:我们|我俩|[和跟]).*(?:结婚|领证)(?!以?后|[了都]?[\d一二三四五六七八九十几多半]+年)|婚[事期]|婚礼[^，。]{0,4}[办顺成]|办婚礼|这婚[^，。]{0,3}[结成定办]|把婚结|喜事|提亲|求婚|娶我|^(?!.*(?:时候|几时|何时|哪年|几岁)).*[能会][^，。他她]{0,3}(?:结婚|领证)[吗不么]?$/,
    wedding,
  ],
  [/表白|追[得不]?到/, pursued],
  [LEAVES_PERSON, parting],
  [/和平(?:结束|分手)|[离分散断](?:还是)?不[离分散断]$/, parting],
  [/爱不爱|还爱|心里[^，。]{0,3}有(?:没有)?我|真心/, heart],
  whether,
];
