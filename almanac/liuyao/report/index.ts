import type {Day} from '../../calendar/index.ts';
import type {LyGuaxiang} from '../guaxiang.ts';
import {dueAt, type Matter, matterOf, type Question, standsFor} from '../interpretation/interpret.ts';
import {subjectOf} from '../interpretation/subjects.ts';
import {findUseGod} from '../interpretation/useGod.ts';
import {courseOf} from './course.ts';
import {findingsOf} from './findingsOf.ts';
import {opinionsOf} from './opinions.ts';
import {changeOf, remediesOf} from './remedies.ts';

export type {Opinion} from './opinions.ts';
export type {Remedy} from './remedies.ts';

const ILLNESS = 7;

/** Against an illness it is the cure that time has to favour, whatever line stands for who is ill. */
function followed(matter: Matter, type1: number): {matter: Matter; name: string} {
  if (type1 !== ILLNESS) return {matter, name: matter.subject.name};
  return {matter: {...matter, useGod: findUseGod(matter.board, type1, '子孙')}, name: '医药'};
}

/** Whether the asker can do anything about it. */
export const canBeChanged = (type1: number) => !subjectOf(type1).isOutOfHand;

/** All that can be told of a question from its chart and from those who have answered it, each of them with one text. */
export function reportOn(guaxiang: LyGuaxiang, question: Question, answers: readonly string[], today: Day) {
  const matter = matterOf(guaxiang, question.type1);
  const {subject, useGod, board, influences, grade} = matter;
  const follows = followed(matter, question.type1);
  const course = courseOf(follows.matter, today);
  const viewPoints = opinionsOf(matter, answers);
  // The strongest reasons first.
  const side = (sign: number) =>
    influences.filter(({weight}) => weight * sign > 0).toSorted((a, b) => (b.weight - a.weight) * sign);
  const told = (sign: number) => side(sign).map(({says, weight}) => ({says, weight: Math.abs(weight)}));
  return {
    conclusion: `${subject.outcomes[grade]}。`,
    findings: findingsOf({matter, course, opinions: viewPoints, answers: answers.length}),
    useGod: `${subject.name}看${standsFor(useGod)}`,
    helps: told(1),
    harms: told(-1),
    yingQi: dueAt(useGod, board, subject, question.theTime),
    course,
    /** Whose course it is. */
    follows: `${follows.name}看${standsFor(follows.matter.useGod)}`,
    viewPoints,
    change: changeOf(matter),
    improves: remediesOf(matter, today),
  };
}
