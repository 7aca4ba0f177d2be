/**
 * Writes strokes.ts from the Unihan database (kTotalStrokes), which Debian ships in its package unicode-data:
 *   bzcat /usr/share/unicode/Unihan_IRGSources.txt.bz2 | node almanac/liuyao/tables/makeStrokes.ts
 * Where a character has two counts, the first is the one of mainland China.
 */
import {readFileSync} from 'node:fs';
import {writeStrokes} from '../../writeStrokes.ts';

const strokes = new Map<string, number>();
for (const [, code, count] of readFileSync(0, 'utf8').matchAll(/^U\+([0-9A-F]+)\tkTotalStrokes\t(\d+)/gm))
  strokes.set(String.fromCodePoint(Number.parseInt(code, 16)), Number(count));
const table = new URL('strokes.ts', import.meta.url);
writeStrokes(table, 'makeStrokes.ts', 0x3400, character => strokes.get(character) ?? 0);
