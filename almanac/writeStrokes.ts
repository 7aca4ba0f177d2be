/*
 * Turns a run of code points up to U+9FFF into a generated TypeScript module that holds one digit
 * per character, cut into short rows.
 */
import {writeFileSync} from 'node:fs';

const LAST = 0x9fff;
const ROW = 96;
const DIGITS = '0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz';

/** Writes how many strokes the characters from `first` on have. 0 is for what nobody knows. */
export function writeStrokes(table: URL, maker: string, first: number, count: (character: string) => number) {
  // `count` must give whole numbers from 0 to 61: another value finds no digit, joins as nothing
  // and shifts every later character.
  const digits = Array.from(
    {length: LAST - first + 1},
    (_, index) => DIGITS[count(String.fromCodePoint(first + index))],
  );
  const rows = digits.join('').match(new RegExp(`.{1,${ROW}}`, 'g'))!;
  writeFileSync(
    table,
    `// Written by ${maker} from the Unihan database.
export const FIRST_CHARACTER = 0x${first.toString(16)};
export const STROKE_DIGITS = '${DIGITS}';

/** One digit a character, 0 where the count is unknown. */
const ROWS = [
${rows.map(row => `  '${row}',`).join('\n')}
];
export const STROKES = ROWS.join('');
`,
  );
}
