const SIGNS: Record<string, string> = {'<': '&lt;', '>': '&gt;', '&': '&amp;'};

/** What somebody has typed, as it stands in posts: those are markup, and would swallow a word in angle brackets. */
export const markupOf = (typed: string) => typed.replace(/[<>&]/g, sign => SIGNS[sign]);

/** The elements that a post may hold. Everything else in it lends its words alone. */
export const postElements: ReadonlySet<string> = new Set(['img', 'br', 'b', 'text', 'paipan']);

/** Writers end their lines as they type them. A tag may run over several. */
export const withBreaks = (markup: string) =>
  markup.replace(/<[a-z/!][^<>]*>|\r?\n/gi, part => (part.startsWith('<') ? part : '<br>'));
