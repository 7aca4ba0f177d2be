import type {Subject} from '../Subject.ts';
import {own} from './anything.ts';

const court = {...own, note: '怎么打、要不要打，以律师的意见为准', other: '对方当事人', isDealing: true} as const;

/** Somebody whom the police or a court holds. */
export const charged: Subject = {
  ...own,
  name: '当事人',
  isState: true,
  isOutOfHand: true,
  note: '怎么判由法院定，尽快请律师',
  answers: ['卦上压力不大，有从轻的迹象', '卦上有压力，还有转圜的余地', '卦上压力不小', '卦上压力很大'],
};

const settling: Subject = {
  ...court,
  name: '对方',
  line: '应',
  isAttitude: true,
  answers: ['对方愿意和解', '谈得下来，条件要磨', '对方一时不肯让步', '眼下和解不成'],
};

export const ofLawsuits: Subject[] = [
  {...court, isContest: true, answers: ['官司对您有利', '您不吃亏，证据要补齐', '您这边眼下不占优', '官司对您不利']},
  settling,
  {
    ...court,
    isContest: true,
    note: '证据先留好，谈不拢就问律师',
    answers: ['能解决，对您有利', '能解决，要花些时间', '一时解不开', '眼下解决不了'],
  },
];
