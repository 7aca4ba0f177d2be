import type {Subject} from '../Subject.ts';

/** Words that ask for something else than the category alone, and what that is. */
export type Rule = readonly [words: RegExp, subject: Subject];

/** The first that fits is taken. */
export type Rules = readonly Rule[];
