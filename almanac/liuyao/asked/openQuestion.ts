import {CAREER, CHILD, ILLNESS, JOBS, MEN, MONEY, OF_PETS, STUDY, WOMEN} from '../categories.ts';
import type {Subject} from './Subject.ts';
import {askingIn, clausesIn, gistOf} from './plainWords.ts';
import {SURE} from './understand.ts';
import {counted, identity, method, reason, unnamed} from './subjects/care.ts';

/** What people ask for that no chart holds: it tells how a thing goes, when and where. */
const FORMS: readonly [RegExp, Subject][] = [
  [/谁说了算|[叫取起]个?(?:什么|啥)名|该[让由]?谁/, unnamed],
  [/叫(?:什么|啥)|(?<![该选去])是哪[个家]|是干(?:什么|啥)的/, identity],
  [/多少|几[回次个](?!月)/, counted],
  [/(?:怎么|怎样|如何|咋)(?:[跟和]|说|回[答复]|告诉)/, method],
];
const WAYS_AND_REASONS: typeof FORMS = [
  [/为什么|为啥|为何/, reason],
  [/是谁|谁(?:给|把|在)/, identity],
  [/(?:怎么|怎样|如何|咋)(?:才能?|样才能?|[把让对])/, method],
];
/** Whoever asks there how to get something, or why it fails, wants to hear whether it will come. */
const HOPED_FOR = new Set([CAREER, MEN, WOMEN, MONEY, CHILD, STUDY, JOBS]);

/** "为什么不理我，还会回来吗" asks whether, in the end. */
const WHETHER = /[吗么没不]$|(.)不\1|[会能]|成不成|该不该|什么时候/;

/** "Why does my hamster not move": nobody who may ask for a patient is put off. */
const mayBePatient = ({type2, share}: Matter) =>
  share > FAINT && (type2 === OF_PETS || [ILLNESS, CHILD].includes(firstOf(type2)));
const SOUGHT = /在哪|哪里|[掉丢]/;
const FAINT = 0.02;
const HALF = 0.5;

type Matter = {type2: number; share: number};
const firstOf = (type2: number) => Math.floor(type2 / 100);

/** What is said to a question that no verdict answers: why, who, how, or how many. `found` is what it would be answered with. */
export function openQuestion(desc: string, matters: readonly Matter[], found: Subject): Subject | undefined {
  const [{type2, share}] = matters;
  if (found.asks === 'when' || found.note || (share <= SURE && matters.some(mayBePatient))) return undefined;
  const forms = share > HALF && HOPED_FOR.has(firstOf(type2)) ? FORMS : [...FORMS, ...WAYS_AND_REASONS];
  const clauses = clausesIn(gistOf(desc));
  const formOf = (clause: string) => forms.find(([words]) => words.test(clause))?.[1];
  const at = clauses.findLastIndex(formOf);
  if (at < 0 || (at < clauses.length - 1 && WHETHER.test(askingIn(desc)))) return undefined;
  const said = formOf(clauses[at]);
  // The line of money tells whether it is much or little. What is lost has a direction; a radio that plays isn't.
  const isAnswered = said === counted ? found.line === '妻财' : found.asks && (said !== identity || SOUGHT.test(desc));
  return isAnswered ? undefined : said;
}
