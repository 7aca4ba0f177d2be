/**
 * What people write is kept as markup: a few HTML tags, with signs that stand for themselves written as `&lt;`, `&gt;` and `&amp;`.
 * The phone draws it from parsed nodes. Here only its words and pictures are needed, for lists, messages and the search.
 */
const SIGNS: Record<string, string> = {lt: '<', gt: '>', amp: '&', quot: '"', nbsp: ' '};

/** Articles come from an editor, which marks them in square brackets. */
const EDITED =
  /\[\/?(?:p|b|i|u|strike|sub|sup|pre|blockquote|size|color|backcolor|font|align|list|li|hr|img|url|email|attachment)(?:=[^\]]*)?\]/gi;

export const wordsOf = (markup: string) =>
  markup
    .replace(EDITED, '')
    .replace(/<(script|style|paipan)\b[^]*?<\/\1\s*>/gi, '')
    .replace(/<br\b[^<>]*>/gi, '\n')
    .replace(/<[a-z/!][^<>]*>/gi, '')
    .replace(/&(lt|gt|amp|quot|nbsp);/g, (_, name: string) => SIGNS[name]);

export const picturesIn = (markup: string) =>
  [...markup.matchAll(/<img\b[^<>]*?\ssrc\s*=\s*["']?([^"'<>\s]+)/gi)].map(([, address]) => address);

/** From the first mark of a paid section to the end of the last one: what lies between two of them is sold as well. */
const PAID = /<paid\b[^<>]*>([^]*<\/paid\s*>|[^]*)/i;

/** What everybody may read of a text that has a price, with an empty mark where the rest stands. A text without marks is sold whole. */
export const freePartOf = (markup: string) => (PAID.test(markup) ? markup.replace(PAID, '<paid></paid>') : '');
