import {ABROAD, DYING, type Help, HELPS, HELPS_ABROAD, type Need, SITUATIONS} from './helps.ts';
import {plainWords} from './plainWords.ts';

export type {Help, Need} from './helps.ts';

/** What to say to somebody in need, what they can do, and whom to call. `isAbroad` where their phone is. */
export function helpFor(guessed: Need, question = '', isAbroad = false): Help {
  const told = everyWay(question);
  const need = DYING.test(told) ? 'emergency' : guessed;
  const fitting = new Set(
    SITUATIONS.filter(([needs, words]) => needs.includes(need) && words.test(told)).map(([, , help]) => help),
  );
  if (fitting.has(ABROAD)) return ABROAD;
  const [help = HELPS[need]] = fitting.size === 1 ? fitting : [];
  return isAbroad && help.numbers.length ? HELPS_ABROAD[need] : help;
}

/** Japanese has signs that look like traditional ones. */
const everyWay = (question: string) => `${question}\n${plainWords(question)}`;
