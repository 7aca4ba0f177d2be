import {dangerIn} from './dangers.ts';
import type {Need} from './helpFor.ts';
import {kindIn} from './kindIn.ts';
import {plainWords} from './plainWords.ts';

/** What somebody has told besides the question. */
export type Known = {type2?: number; sex?: '男' | '女'};

export type Meaning = {
  /** What it may be about, the likeliest first: three at least, unless its category was chosen. */
  matters: {type2: number; share: number}[];
  /** The first of them can be read without asking. */
  isSure: boolean;
  /** Somebody needs help more than a verdict: surely, or it has to be asked. */
  danger: 'clear' | 'maybe' | undefined;
  /** Which help that is, as far as the words tell. */
  need?: Need;
};

const NEEDS = {
  emergency: 'emergency',
  harm: 'harm',
  despair: 'despair',
  violence: 'violence',
  swindle: 'swindle',
  gambling: 'gambling',
  pregnancyDecision: undefined,
  maybePregnant: undefined,
} as const;

const OFTEN = [2803, 101, 401];

/** What a question means. */
export function understand(question: string, {type2}: Known = {}): Meaning {
  const plain = plainWords(question);
  const told = dangerIn(plain, Boolean(type2));
  const need = told && told !== 'unknown' && told !== 'unlikely' ? NEEDS[told] : undefined;
  const danger = need ? 'clear' : told === 'unknown' && !type2 ? 'maybe' : undefined;
  if (type2) return {matters: [{type2, share: 1}], isSure: true, danger, need};
  const kind = kindIn(plain);
  const others = OFTEN.filter(each => each !== kind).map(each => ({type2: each, share: 0.1}));
  return {matters: kind ? [{type2: kind, share: 0.8}, ...others] : others, isSure: Boolean(kind), danger, need};
}
