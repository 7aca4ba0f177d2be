/** From the first mark of a paid section to the end of the last one: what lies between two of them is sold as well. */
const PAID = /<paid\b[^<>]*>([^]*<\/paid\s*>|[^]*)/i;

/**
 * The part of a text with a price that everybody may read, with an empty mark where the rest stands. A text without marks is sold
 * whole.
 */
export const freePartOf = (markup: string) => (PAID.test(markup) ? markup.replace(PAID, '<paid></paid>') : '');
