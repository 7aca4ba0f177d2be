import {CONSUL, type Help} from './helps.ts';
import type {Numbers} from './numbersIn.ts';

type Called = '110' | '119' | '120' | '12356';

/** Who answers a number of another place, where that isn't the same for everything. */
export function whoAnswers(number: string, here: Numbers) {
  if (number === here[12356]) return '心理热线';
  if (here[110] === here[120]) return '';
  return number === here[110]
    ? '警察'
    : here[119] === here[120]
      ? '急救、火警'
      : number === here[120]
        ? '急救'
        : '火警';
}

/** Its words name who is called, and the buttons below them the numbers. */
const WORDS: [RegExp, string][] = [
  [/；不能出声，就发短信到 12110|，国内打 110|（110）|中国公民在国外，[^。]*。/g, ''],
  [/发短信到 12110，或/g, ''],
  [/打 110/g, '报警'],
  [/打 119/g, '叫消防'],
  [/打 120/g, '叫救护车'],
  [/公安/g, '警察'],
  [/12356(?= 有人) /g, '心理热线'],
  [/打 12356/g, '打心理热线'],
];

/** Where nobody is known who listens at all hours, somebody close may. */
const ALONE: [RegExp, string][] = [
  [/12356 有人听您慢慢说/g, '也告诉一个信得过的人'],
  [/，撑不住就打 12356|；想找人说说话，打 12356|(?<=信得过的人)，为亲友担心也能打/g, ''],
];

/** The same help for whoever is outside of mainland China. */
export function elsewhere({says, todo, numbers}: Help, here: Numbers): Help {
  const words = here[12356] ? WORDS : [...ALONE, ...WORDS];
  const told = (text: string) => words.reduce((said, [known, word]) => said.replace(known, word), text);
  // Mainland China has that number only in the words, beside others that don't exist here.
  const named = todo.includes('12356') ? [...numbers, '12356'] : numbers;
  const called = named.flatMap(number => (isKnown(number) && here[number]) || []);
  const consul = called.length && here.hasConsul ? [CONSUL] : [];
  return {says: told(says), todo: told(todo), numbers: [...new Set([...called, ...consul])].slice(0, MOST)};
}

const isKnown = (number: string): number is Called => /^1(?:10|19|20|2356)$/.test(number);
/** They stand side by side. */
const MOST = 3;
