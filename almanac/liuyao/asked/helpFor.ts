import {ABROAD, type Help, HELPS, type Need, SITUATIONS} from './helps.ts';
import {plainWords} from './plainWords.ts';

export type {Help, Need} from './helps.ts';

/** What to say to somebody in need, what they can do, and the one number that helps. */
export function helpFor(need: Need, question = ''): Help {
  const told = everyWay(question);
  const fitting = new Set(
    SITUATIONS.filter(([needs, words]) => needs.includes(need) && words.test(told)).map(([, , help]) => help),
  );
  if (fitting.has(ABROAD)) return ABROAD;
  const [help] = fitting;
  return fitting.size === 1 ? help : HELPS[need];
}

/** Japanese has signs that look like traditional ones. */
const everyWay = (question: string) => `${question}\n${plainWords(question)}`;
