import {BRANCHES, type Day} from '../../calendar/index.ts';
import {ANIMALS} from '../../calendar/names.ts';
import {clashOf, ELEMENTS, friendsOf, LIUQING, type Liuqing} from '../branches.ts';
import type {Wuxing} from '../guaxiang.ts';
import type {Matter} from '../interpretation/matter.ts';
import {HARM, HELP} from '../interpretation/meanings.ts';
import {daysFrom, type Stretch} from './course.ts';

/** Something that the asker can do. */
export type Remedy = {
  title: string;
  reason: string;
  location?: string;
  useTime?: string;
  /** The element that a thing is to be made of, where a thing is meant. */
  element?: Wuxing;
};

/** How each element comes into somebody's day. */
const WAYS: Record<Wuxing, {side: string; colours: string; hours: string; things: string}> = {
  水: {side: '北面', colours: '黑色、深蓝', hours: '21 点到 1 点', things: '一壶茶、一杯清水'},
  木: {side: '东面', colours: '青色、绿色', hours: '3 点到 7 点', things: '纸笔、书本、绿植'},
  火: {side: '南面', colours: '红色、紫色', hours: '9 点到 13 点', things: '一盏灯、一支香'},
  土: {side: '中间', colours: '黄色、棕色', hours: '7 点到 9 点', things: '陶瓷、石头的小物'},
  金: {side: '西面', colours: '白色、金色', hours: '15 点到 19 点', things: '铜、银的小物'},
};

const isStrong = ({grade}: Matter) => grade < 2;

/** Each brings forth the next, and holds down the one after that. */
const before = (relation: Liuqing, steps: number) => LIUQING[(LIUQING.indexOf(relation) + 5 - steps) % 5];

/** An element that feeds the use god also makes peace between it and its enemy. */
function needOf({useGod}: Matter) {
  const {element, liuqing} = useGod.bearing;
  return {
    own: ELEMENTS[element],
    feeds: ELEMENTS[(element + 4) % 5],
    harms: ELEMENTS[(element + 3) % 5],
    helper: HELP[before(liuqing, 1)],
    enemy: HARM[before(liuqing, 2)],
  };
}

/** How the outcome can be bettered; nothing where nobody can do anything about it. */
export function changeOf(matter: Matter): string {
  if (matter.subject.isOutOfHand) return '';
  const {own, feeds, harms, helper, enemy} = needOf(matter);
  if (isStrong(matter))
    return `用神属${own}，力量已经够了，不必再添，顺着做就好。能坏事的只有克它的${harms}：${enemy.says}。${enemy.advice}。`;
  return `用神属${own}，眼下缺的是${feeds}。${feeds}生${own}，是给它添力；${harms}来克的时候，${harms}先去生${feeds}，${feeds}再生${own}，阻力就转成了助力。落到事情上：${helper.advice}；${enemy.advice}。`;
}

const AHEAD = 30;
const GOOD = 3;
const BAD = 2;

export function remediesOf(matter: Matter, today: Day): Remedy[] {
  const {subject, useGod} = matter;
  if (subject.isOutOfHand) return [];
  const days = daysFrom(matter, today, AHEAD).slice(1);
  const good = chosen(days, GOOD, (a, b) => b.weight - a.weight);
  const bad = chosen(days, BAD, (a, b) => a.weight - b.weight);
  const choice: Remedy = {
    title: '挑对日子',
    reason: `要紧的话、要紧的事，放在用神得力的日子：${good[0].says}`,
    useTime: `${good.map(dayText).join('、')}；避开 ${bad.map(dayText).join('、')}`,
  };
  // Nobody rearranges their room for a key that they have lost.
  if (subject.isQuick) return [choice];
  const {branch} = useGod.bearing;
  const friends = friendsOf(branch).map(each => `属${ANIMALS[each]}`);
  const people: Remedy = {
    title: '找对人',
    reason: `${friends.join('、')}的人与用神${BRANCHES[branch]}相合，请他们牵线、同行都合适；属${ANIMALS[clashOf(branch)]}的人与它相冲，事情没定之前先不细说`,
  };
  if (isStrong(matter)) return [choice, people];
  const {feeds, own} = needOf(matter);
  const {side, colours, hours, things} = WAYS[feeds];
  return [
    choice,
    people,
    {
      title: `添一点${feeds}`,
      reason: `${feeds}生${own}。${things}都属${feeds}，穿戴用${colours}`,
      location: `房间或书桌的${side}`,
      useTime: hours,
      element: feeds,
    },
  ];
}

/** The best few, in the order in which they come. */
const chosen = (days: Stretch[], count: number, order: (a: Stretch, b: Stretch) => number) =>
  days
    .toSorted(order)
    .slice(0, count)
    .toSorted((a, b) => days.indexOf(a) - days.indexOf(b));

const dayText = ({name, from}: Stretch) => `${from.month} 月 ${from.day} 日（${name}）`;
