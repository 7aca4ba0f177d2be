import type {Subject} from '../Subject.ts';

/** Words that ask for something else than the category alone, and what that is. Some are for one kind of the category alone. */
export type Rule = readonly [words: RegExp, subject: Subject, kind?: Subject];

/** The first that fits is taken. */
export type Rules = readonly Rule[];
