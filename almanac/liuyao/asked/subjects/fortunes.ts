import type {Subject} from '../Subject.ts';
import {own} from './anything.ts';

const fortune: Subject = {
  ...own,
  isState: true,
  answers: ['精神足，想办的事办得动', '平顺，小事能成', '起伏多，容易白忙', '诸事不顺手，能推的先推'],
};

export const ofDays: Subject[] = [fortune, {...fortune, isToday: true}];

/** Fortunes in one thing alone are those of its own line. */
export const fortuneIn: Record<'money' | 'work', Subject> = {
  money: {
    ...fortune,
    name: '财运',
    line: '妻财',
    answers: ['财运有力，钱进得来', '财运平稳，越积越厚', '财运起伏，守比攻好', '财运弱，少冒险'],
  },
  work: {
    ...fortune,
    name: '事业',
    line: '官鬼',
    answers: ['事业有力，可以进取', '事业平稳，一步步来', '事业起伏，守比攻好', '事业吃力，先稳住手上的'],
  },
};

const year: Subject = {
  ...own,
  isState: true,
  answers: ['运势有力，可以进取', '平稳向上，贵在持续', '起伏较多，守比攻好', '耗力的时候，少开新局'],
};

export const ofYears: Subject[] = [
  year,
  year,
  {
    ...year,
    isLifelong: true,
    answers: ['根基厚，一生多得助力', '一生平稳，越积越厚', '一生起伏较多，靠手艺立身', '一生多费力气，越稳越好'],
  },
];

const called: Subject = {
  ...own,
  isState: true,
  answers: ['这个名字合适', '这个名字平稳，没有妨碍', '这个名字助力不大', '这个名字不太合适'],
};

export const ofNames: Subject[] = [
  called,
  {...called, answers: ['改名有帮助', '改了也平稳，变化不大', '改名帮助不大', '不如不改']},
  called,
];

export const ofNumbers: Subject[] = [
  {
    ...own,
    isState: true,
    answers: ['这个号码与您相合', '这个号码平稳，没有妨碍', '这个号码助力不大', '这个号码与您不太相合'],
  },
];
