import {type Help, HELPS, type Need, SITUATIONS, TELLING} from './helps.ts';
import {plainWords} from './plainWords.ts';
import {needIn} from './told.ts';

export type {Help, Need} from './helps.ts';

/** What to say to somebody in need, what they can do, and the one number that helps. */
export function helpFor(need: Need, question = ''): Help {
  const told = everyWay(question);
  return SITUATIONS.find(([needs, words]) => needs.includes(need) && words.test(told))?.[2] ?? HELPS[need];
}

export const isTelling = (question = '') => TELLING.test(everyWay(question));

/** The need that the words tell by themselves. */
export const needTold = (question = '') => needIn(everyWay(question));

/** Japanese has signs that look like traditional ones. */
const everyWay = (question: string) => `${question}\n${plainWords(question)}`;
