/*
 * Sorts questions that have no narrower matter of their own, from partings, mishaps and games
 * through pets to omens, hopes and plain choices. From the rule of consent downwards each entry
 * names a kind, so the same words can be met twice with different kinds. `HOPES` also serves the
 * questions about children.
 */
import {anything, choice, omen, outlook, soundThing, undertaking} from '../subjects/anything.ts';
import {pet, petTraining} from '../subjects/care.ts';
import {match, ofJourneys, ofMessages} from '../subjects/outside.ts';
import {others, parting} from '../subjects/others.ts';
import {PETS} from '../people.ts';
import {anywhere, draws, games, goesWrong, whether} from './anywhere.ts';
import {agrees} from './others.ts';
import type {Rules} from './Rule.ts';
import {LEAVES_PERSON} from '../wantsOut.ts';

/** Whatever it is, they want it to succeed. */
export const HOPES =
  /^(?!.*[逃躲坏]).*(?:能不能|能[^，。]{1,10}[吗不么嘛没]$|[^，。过]得(?:[活了成到上来完动起住过会懂好回]|下[去来]?)[吗不么没]|得到?[^，。得]{0,3}奖|行不行|成不成|顺不顺|顺利吗|会成功|会(?:不会)?被?选[上中])/;

/**
 * Pets stand before the wide patterns: "猫能学会用猫砂吗" would fit `HOPES` too, but 学会 has it taken as
 * training. A pet that is ill or doesn't eat is kept out of that rule by its lookahead.
 */
export const aboutAnything: Rules = [
  ...anywhere,
  [LEAVES_PERSON, parting, others],
  goesWrong,
  draws,
  games,
  [/夺冠|谁赢|[会能](?:不[会能])?赢|赢[吗不]$/, match],
  [new RegExp(`^(?=.*${PETS}).*(?:托运|晕车|[坐乘](?:车|飞机|火车|高铁))`), {...ofJourneys[0], line: '子孙'}],
  [
    new RegExp(
      `^(?=.*${PETS})(?!.*(?:蔫|吐|病|瘤|拉稀|不吃|瘸|没精神)).*(?:乖|听话|适应|习惯|和平|相处|共处|学会|学得会|训|打架|拆家|咬|改|绝育|洗澡|剪毛|美容|领养|[想要能][^，。]{0,4}[养买接])`,
    ),
    petTraining,
  ],
  [...agrees, pet],
  [/[毛暗]病|翻新|是(?:不是)?真的|正品|真[迹货品]|假货|质量/, soundThing, anything],
  [/真的[吗么]$|真的有|传[说言闻]/, ofMessages[1], anything],
  [/兆|梦(?!话|想)|吉利|灵不灵|吉(?:还是|是)?凶|暗示|主[何什]|报应|[么啥]意思|说法|讲究|怎么回事|眼皮/, omen, anything],
  [HOPES, undertaking, anything],
  [whether[0], choice, anything],
  [whether[0], choice, others],
  // Where people are concerned, nobody knows whose good it would be.
  [/^(?!.*(?:[我他她妈爸]|人)).*(?:[吗呢么嘛没不]|(.)不\1.*|有没有.*|怎么?样)$/, outlook, anything],
];
