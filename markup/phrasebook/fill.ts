const MONTHS = 'January February March April May June July August September October November December'.split(' ');

/** Marks for a moment where a part begins and ends. */
const EDGE = '\0';
/** Phrases set blanks beside figures. Beside a word, Japanese has none. */
const NEEDLESS = /(?<=[\u3040-\u9fff]\0) (?=[\u3040-\u9fff])|(?<=[\u3040-\u9fff]) (?=\0[\u3040-\u9fff])/g;

/** Phones lack `Intl.PluralRules`, and nobody else here has two numbers: Japanese has one, Chinese as well. */
const isOne = (count: string | undefined) => count === '1';

/**
 * Puts the changing parts into a phrase. `{}` takes the next part, `{2}` the second one wherever it stands, and `{1 month}` says
 * its number as the name of a month. `[has/have]` counts the part before it, or the first part if none stands there: it says
 * "has" for one, and "have" for more.
 */
export function fill(phrase: string, parts: readonly string[]) {
  let next = 0;
  let count = parts[0];
  const filled = phrase.replace(/\{(\d?)( month)?\}|\[([^\]/]*)\/([^\]]*)\]/g, (_, number, isMonth, one, many) => {
    if (many !== undefined) return isOne(count) ? one : many;
    count = parts[number ? number - 1 : next++] ?? '';
    return `${EDGE}${isMonth ? (MONTHS[Number(count) - 1] ?? count) : count}${EDGE}`;
  });
  // English has one answer and two answers, one reply and two replies. Line 1 moves.
  return filled
    .replace(NEEDLESS, '')
    .replaceAll(EDGE, '')
    .replace(
      /(?<![\d.,/–-]|\b(?:[Ll]ine|[Ll]evel|[Dd]ay|[Nn]o\.|[Ll]esson|[Pp]age) )1 ([a-z]{2,}[^s\W])s\b/g,
      (_, one: string) => `1 ${one.replace(/ie$/, 'y')}`,
    );
}
