/*
 * Keeps the rules that several categories share. `anywhere` is spread as a block, while the single
 * rules are placed by each list where its order needs them. Some lists borrow only the words, at
 * [0], or only the subject, at [1], so the order within a rule matters. The patterns carry no `g`
 * flag: shared as they are, they would otherwise remember where the last match ended.
 */
import {awaited, choice, firstOfTwo, goodDay, mishap} from '../subjects/anything.ts';
import {gambling, luck, owed} from '../subjects/money.ts';
import {friends, patron, trust} from '../subjects/others.ts';
import type {Rule, Rules} from './Rule.ts';
import {LEAVES_THING} from '../wantsOut.ts';

/** What people ask in most categories. */
export const anywhere: Rules = [
  [
    /(?:要不要|该不该)[^，。]{0,8}(?:告诉|挑明|坦白|摊牌|举报|联系|主动|参加|发[^，。]{0,2}[消信]息|去[吗呢]?$)/,
    choice,
  ],
  [LEAVES_THING, choice],
  [/贵人/, patron],
  [/[头第]一单[^，。]*(?:时候|几时|多久)/, awaited],
  [/(?<!刚)交得?[到上][^，。男女]{0,3}朋友/, friends],
  [
    /[选挑定择][^，。]{0,4}(?:哪[天日]|日子)|择日|吉日|哪[天日][好搬开]|几月份?[^，。能]{0,6}好|几号[开搬签挂]/,
    goodDay,
  ],
  [/站[哪谁]|^(?!.*[留走]).+好还是[^，。]+好[啊呢]*$/, firstOfTwo],
  [
    /(?:通知书|结果|成绩|开庭|判决)[^，。]{0,3}(?:[什啥]么?时候|几时|哪天)|[要会]拖(?:几耐|多久|到)|[什啥]么?时候[^，。]{0,4}(?:开庭|判决|出结果|判?下来)/,
    {...awaited, name: '消息', line: '父母', isOutOfHand: true},
  ],
];

/** Whoever asks so wants to know how it goes if they do it, whatever it is about. */
export const whether: Rule = [
  /要不要(?![紧我])|该不该|值不值(?!得信)|(?<![俩姨个人们她他])(?:合适|妥当)[吗不]$|([去买换学养干接留见卖送退搬报投让])不\1(?![得受])/,
  choice,
];

/**
 * The harm must follow 会 within the same clause: "会不会迟到" fits, "会下雨，怕迟到" doesn't.
 */
export const goesWrong: Rule = [
  /会(?:不会)?[^，。]{0,8}(?:忘|堵|笑话|影响|尴尬|坏[掉了]|翻车|丢[脸人]|被发现|迟到|后悔|崩|出[^，。]{0,2}(?:岔子|毛病|问题|错)|处分|罚|调剂|统筹|[滑退]档)/,
  mishap,
];

/**
 * "信不信我" is left out: there the asker is the one to be trusted, which `deeds` answers.
 */
export const honesty: Rule = [
  /兑现|画饼|敷衍|诚意|算数|反悔|变卦|[毁违]约|[能可]信|信不(?!信任?我)|信得过|靠谱|靠[得不]住|人品|忽悠|[宰坑骗]我[吗吧]?$/,
  trust,
];

/**
 * Among houses this comes before the tenants, so "租客的押金怎么退" is about the money.
 */
export const owedMoney: Rule = [
  /押金|退款|[退拿要]得?回来|拖欠|欠薪|报销|奖金|年终奖|补偿|赔款|理赔|拆迁|工资|工钱|货款|尾款|工程款/,
  owed,
];

/** Prizes and tickets that nobody can work for. */
export const draws: Rule = [/抽奖|抽[得不]?到|摇[号到得]|中签|抽签|抢[^，。]{0,5}(?:票|到(?!的))|候补/, luck];

/**
 * 对赌 and 麻将馆 are matters of business, hence the lookarounds.
 */
export const games: Rule = [
  /[彩中大刮]奖|摸两圈|斗地主|澳门|[体福]彩|彩票|刮刮|双色球|乐透|手气|(?<!对)赌|打牌|牌局|麻将(?!馆)/,
  gambling,
];
