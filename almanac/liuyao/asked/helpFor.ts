import {elsewhere} from './elsewhere.ts';
import {ABROAD, DYING, type Help, HELPS, type Need, SITUATIONS} from './helps.ts';
import type {Numbers} from './numbersIn.ts';
import {plainWords} from './plainWords.ts';

export type {Help, Need} from './helps.ts';

/** What to say to somebody in need, what they can do, and whom to call. `here` are the numbers of where their phone is. */
export function helpFor(guessed: Need, question = '', here?: Numbers): Help {
  const told = everyWay(question);
  const need = DYING.test(told) ? 'emergency' : guessed;
  const fitting = new Set(
    SITUATIONS.filter(([needs, words]) => needs.includes(need) && words.test(told)).map(([, , help]) => help),
  );
  const [only = HELPS[need]] = fitting.size === 1 ? fitting : [];
  const help = fitting.has(ABROAD) ? ABROAD : only;
  return here ? elsewhere(help, here) : help;
}

/** Japanese has signs that look like traditional ones. */
const everyWay = (question: string) => `${question}\n${plainWords(question)}`;
