import {hasCategory, type PaiPan} from './chart.ts';

const IGNORED = '忽略';

type Category = Pick<PaiPan, 'type1' | 'type2' | 'type1Name' | 'type2Name'>;

const namesOf = ({type1Name, type2Name, ...category}: Category) =>
  hasCategory(category) ? [type1Name, type2Name].filter(name => name !== IGNORED) : [];

/** The subject of a question; empty when nobody has said. */
export const categoryText = (category: Category) => joined(namesOf(category));

/** The finer of its two names alone, where room is short. */
export const shortCategory = (category: Category) => namesOf(category).at(-1) ?? '';

/** One line of notes from those that there are. */
export const joined = (notes: readonly (string | false | undefined)[]) => notes.filter(Boolean).join(' · ');
