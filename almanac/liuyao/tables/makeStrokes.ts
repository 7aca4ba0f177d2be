/**
 * Writes strokes.ts from the Unihan database (kTotalStrokes), which Debian ships in its package unicode-data:
 *   bzcat /usr/share/unicode/Unihan_IRGSources.txt.bz2 | node almanac/liuyao/tables/makeStrokes.ts
 * Where a character has two counts, the first is the one of mainland China.
 */
import {readFileSync, writeFileSync} from 'node:fs';

const FIRST = 0x3400;
const LAST = 0x9fff;
const ROW = 96;
const DIGITS = '0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz';

const digits = Array.from({length: LAST - FIRST + 1}, () => DIGITS[0]);
for (const [, code, strokes] of readFileSync(0, 'utf8').matchAll(/^U\+([0-9A-F]+)\tkTotalStrokes\t(\d+)/gm)) {
  const place = Number.parseInt(code, 16) - FIRST;
  if (place in digits) digits[place] = DIGITS[Number(strokes)];
}

const rows = digits.join('').match(new RegExp(`.{1,${ROW}}`, 'g'))!;
writeFileSync(
  new URL('strokes.ts', import.meta.url),
  `// Written by makeStrokes.ts from the Unihan database.
export const FIRST_CHARACTER = 0x${FIRST.toString(16)};
export const STROKE_DIGITS = '${DIGITS}';

/** One digit a character, 0 where the count is unknown. */
const ROWS = [
${rows.map(row => `  '${row}',`).join('\n')}
];
export const STROKES = ROWS.join('');
`,
);
