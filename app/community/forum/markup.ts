import {typed} from '../../../markup/typed.ts';

/** A text of which the second part has to be paid for. Without one the whole text has. */
export const soldMarkup = (free: string, paid: string) => typed(free) + (paid.trim() && `<paid>${typed(paid)}</paid>`);

/** The elements that a post may hold. Everything else in it lends its words alone. */
export const postElements: ReadonlySet<string> = new Set(['img', 'br', 'b', 'a', 'text', 'paipan', 'paid']);

export const postMarks = ['src', 'href'];

/** What the editor of articles makes besides, with its marks. */
export const articleElements: ReadonlySet<string> = new Set([
  ...postElements,
  ...'i u s strike sub sup font div p ul ol li blockquote hr table tr td'.split(' '),
]);
export const articleMarks = [...postMarks, 'color', 'size', 'align'];

/** Writers end their lines as they type them. A tag may run over several. */
export const withBreaks = (markup: string) =>
  markup.replace(/<[a-z/!][^<>]*>|\r?\n/gi, part => (part.startsWith('<') ? part : '<br>'));
