/** Stands on both sides of a record's name in our texts, in whose place its words are read (`messages/quoting.ts`). */
export const QUOTE_MARK = '\uFFFC';

/** Also as JSON writes it: many texts that come in are read as JSON later. */
const MARKS = /\uFFFC|\\ufffc/gi;

/** A text that somebody has sent, whoever they are: only our own texts quote records. */
export const fromOutside = (text: string) => text.replace(MARKS, mark => (mark === QUOTE_MARK ? ' ' : '\\u0020'));
