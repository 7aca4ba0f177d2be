/*
 * Holds who belongs to the members' boards and what is said there. seed.ts admits people by
 * masterCircle and births, then writes the topics. Those who write in a board here are also among
 * its members in these lists, and a new entry should keep to that.
 */
import type {MemberName} from '../../ground/account/index.ts';
import {fateOf} from './fate.ts';
import type {SeededTopic} from './seededTopics.ts';

/**
 * A forum within a board, not the board: seed.ts has a constant of the same name for the board's
 * own number, to which it admits the members.
 */
const MASTERS = 1251;

/** The members of the board for people who read charts for others. */
export const masterCircle: MemberName[] = ['沈知微', '周慎之', '顾南乔', '陆怀舟', '温如许'];

/** Births of those who have joined the people that share theirs. */
export const births: Partial<Record<MemberName, string>> = {
  许清川: '1985-09-12 06:20',
  程砚秋: '1990-05-03 07:20',
  何以宁: '1990-08-17 14:10',
  苏晚晴: '1995-11-21 21:10',
};

/**
 * seed.ts admits a person to every board that fateOf gives for their birth, so the first of them
 * is one where they belong. The name must have an entry in births, which the type alone doesn't
 * ensure.
 */
const ofYear = (name: keyof typeof births) => fateOf(births[name]!)[0];

/** Talk for members alone. */
export const seededCircles: SeededTopic[] = [
  {
    forum: MASTERS,
    by: '沈知微',
    days: 26,
    subject: '有人来问寿数，你们怎么回',
    text: `这个月第三位了，都是替父母问。

我不断。第一，断得准又怎样；第二，人听了一个数字，往后的日子就绕着那个数字过。

我会反过来问：您担心的是哪一件事？多半是“手术该不该做”“要不要接来同住”。这些可以起卦，也应该先问医生。

各位有更好的说法吗？`,
    answers: [
      ['周慎之', '我说“这一问没有用神”。话硬，但管用。'],
      ['顾南乔', '我会陪着多聊十分钟。问寿的人，其实是怕来不及。', ['沈知微', '记下了。']],
    ],
  },
  {
    forum: MASTERS,
    by: '顾南乔',
    days: 13,
    subject: '一天问六遍同一件事的人',
    text: `感情卦，同一个问题，从早上问到夜里。退了钱，换个号又来。

后来我不再断，只回了一句：“今天的卦已经在您手里了，明天这个时候，您告诉我您睡了几个小时。”

她真的回了。第三天，问的就不是那个人了。

不是每次都有用。遇到说自己不想活的，我会给热线电话，卦先放下。`,
    answers: [
      ['陆怀舟', '最后一句，建议置顶。'],
      ['温如许', '《周易》蒙卦说“再三渎，渎则不告”，不告不是不理，是换个法子帮。'],
    ],
  },
  {
    forum: MASTERS,
    by: '陆怀舟',
    days: 6,
    subject: '收费之前，我先说清三句话',
    text: `一、断错了，钱照收，但您可以写差评。
二、我只说卦里有的，卦里没有的不编。
三、结果出来，请回来告诉我一声，对错都要。

说完这三句，走掉的大概两成。留下来的，几乎没有纠纷。`,
    answers: [['周慎之', '第三句最难，也最值钱。']],
  },
  {
    forum: ofYear('许清川'),
    by: '许清川',
    days: 17,
    subject: '乙丑年的牛，四十不惑了吗',
    text: `去年关了一家店，今年开了一间茶馆。都说海中金藏得深，前半辈子的确像在水底下走路。

同年的朋友，你们四十岁上下，有没有哪一年忽然觉得“浮上来了”？`,
  },
  {
    forum: ofYear('程砚秋'),
    by: '程砚秋',
    days: 12,
    subject: '庚午年生的，这两年是不是都在换工作？',
    text: '身边同岁的七个人，五个换了工作，一个换了城市。来报个数，看看是柱的缘故，还是这个年纪的缘故。',
  },
  {
    forum: ofYear('苏晚晴'),
    by: '苏晚晴',
    days: 5,
    subject: '乙亥年的，你们家里催婚了吗',
    text: '山头火，脾气一点就着。过年回家前，先在这里练习一下怎么好好说话。',
  },
];
