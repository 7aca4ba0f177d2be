/** People's texts can hold signs that move the cursor or turn the direction, and a terminal would show another text than theirs. */
const printable = (text: string) => text.replace(/[\p{Cc}\p{Cf}\p{Zl}\p{Zp}]+/gu, ' ');

/**
 * The lines of a text as they were written. All but the first bear a mark, so that nobody's second line looks like one of the
 * desk's own.
 */
export const printed = (text: string) =>
  text
    .trim()
    .split(/\s*\n\s*/)
    .map(printable)
    .join('\n      │ ');
