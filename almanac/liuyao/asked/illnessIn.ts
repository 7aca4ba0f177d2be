import type {Liuqing} from '../branches.ts';
import {CHILDREN, FAMILY, ILLNESS, SURGERY} from '../categories.ts';
import type {Asked} from './Asked.ts';
import type {Subject} from './Subject.ts';
import {asksFor} from './asksFor.ts';
import {chosenSubject} from './chosenSubject.ts';
import {isTreated, personIn} from './people.ts';
import {askingIn} from './plainWords.ts';
import {illness, treated} from './subjects/care.ts';

/** Whose health it is, and how it is answered. */
export function illnessIn({type1, type2 = 0, desc = ''}: Asked, person?: Liuqing): [Subject, Liuqing | undefined] {
  const named = person ?? (type2 === FAMILY ? personIn(desc) : undefined);
  const chosen = type1 === ILLNESS ? chosenSubject(type1, type2, desc) : illness;
  const isInSurgery = type2 === SURGERY;
  const {notBefore, isQuick, isState} = asksFor(type2, desc);
  const health = {
    ...chosen,
    ...((isInSurgery || isTreated(desc)) && {answers: treated, note: isInSurgery ? chosen.note : illness.note}),
    // Who fears for a certain day or season, or for the year to come, has none of the next days to look out for.
    ...(notBefore === 'year' && {notBefore, isQuick}),
    ...((isState || /[春夏秋冬]天/.test(askingIn(desc))) && {isState: true}),
  };
  if (!named && /老伴|爱人|另一半/.test(desc))
    return [{...health, line: '应', meant: '您问的是伴侣，看应爻'}, undefined];
  if (type2 === FAMILY && !named)
    return [{...health, line: '父母', meant: '没有写明是哪位家人，先看父母爻'}, undefined];
  return [health, named ?? (type2 === CHILDREN ? '子孙' : undefined)];
}
