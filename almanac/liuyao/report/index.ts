import type {Day} from '../../calendar/index.ts';
import type {LyGuaxiang} from '../guaxiang.ts';
import {sideOf} from '../interpretation/condition.ts';
import {answerOf, type Question, standsFor} from '../interpretation/interpret.ts';
import {type Matter, matterOf} from '../interpretation/matter.ts';
import {hasCure} from '../interpretation/readIllness.ts';
import {dueAt} from '../interpretation/timing.ts';
import {findUseGod} from '../interpretation/useGod.ts';
import {courseOf} from './course.ts';
import {findingsOf} from './findingsOf.ts';
import {opinionsOf} from './opinions.ts';
import {changeOf, remediesOf} from './remedies.ts';

export type {Opinion} from './opinions.ts';
export type {Remedy} from './remedies.ts';

/** Against an illness it is the cure that time has to favour, whatever line stands for the patient. */
function followed(matter: Matter): {matter: Matter; name: string} {
  if (!hasCure(matter.subject)) return {matter, name: matter.subject.name};
  return {matter: {...matter, useGod: findUseGod(matter.board, '子孙')}, name: '医药'};
}

/** All that can be told of a question from its chart and from those who have answered it, each of them with one text. */
export function reportOn(guaxiang: LyGuaxiang, question: Question, answers: readonly string[], today: Day) {
  const matter = matterOf(guaxiang, question);
  const {subject, useGod, facts} = matter;
  const follows = followed(matter);
  const course = courseOf(follows.matter, today);
  const viewPoints = opinionsOf(matter, answers);
  const told = (sign: 1 | -1) => sideOf(facts, sign).map(({says, weight}) => ({says, weight: Math.abs(weight)}));
  return {
    conclusion: answerOf(matter, question.theTime),
    findings: findingsOf({matter, course, opinions: viewPoints, answers: answers.length}),
    useGod: `${subject.name}看${standsFor(useGod)}`,
    helps: told(1),
    harms: told(-1),
    yingQi: dueAt(matter, question.theTime),
    course,
    /** The matter whose course it is. */
    follows: `${follows.name}看${standsFor(follows.matter.useGod)}`,
    viewPoints,
    change: changeOf(matter),
    improves: remediesOf(matter, today),
  };
}
