/**
 * Writes nameStrokes.ts from the Unihan database, which Debian ships in its package unicode-data:
 *   bzcat /usr/share/unicode/Unihan_{IRGSources,Variants}.txt.bz2 | node almanac/fortune/tables/makeNameStrokes.ts
 * Names are counted as the dictionary of Kangxi writes them: in their traditional form, with the whole radical.
 */
import {readFileSync} from 'node:fs';
import {writeStrokes} from '../../writeStrokes.ts';

/** The last radical with one stroke, with two and so on. */
const RADICALS = [6, 29, 60, 94, 117, 146, 166, 175, 186, 194, 200, 204, 208, 210, 211, 213, 214];
const radicalStrokes = (radical: number) => RADICALS.findIndex(last => radical <= last) + 1;

/** Words of their own, though others are written like them in the simplified script: people are called so. */
const THEMSELVES =
  '沈余于范谷姜胡朱涂卜曲郁松秋冬芸志家克才朴采乾千里向同合咸栗准征御表舍蒙系面致著折旋累制后斗干丑覆徵困回板借伙';
/** Figures count what they say. */
const FIGURES = '一二三四五六七八九十';

const data = readFileSync(0, 'utf8');
const characterOf = (code: string) => String.fromCodePoint(Number.parseInt(code, 16));
const strokes = new Map<string, number>();
for (const [, code, radical, rest] of data.matchAll(/^U\+([0-9A-F]+)\tkRSUnicode\t(\d+)'*\.(-?\d+)/gm))
  strokes.set(characterOf(code), radicalStrokes(Number(radical)) + Number(rest));
const traditional = new Map<string, string>();
for (const [, code, variants] of data.matchAll(/^U\+([0-9A-F]+)\tkTraditionalVariant\t(.*)$/gm)) {
  const character = characterOf(code);
  const others = variants.split(' ').map(variant => characterOf(variant.slice(2)));
  const other = others.find(each => each !== character);
  if (other && !THEMSELVES.includes(character)) traditional.set(character, other);
}

const table = new URL('nameStrokes.ts', import.meta.url);
writeStrokes(table, 'makeNameStrokes.ts', 0x4e00, character => {
  const figure = FIGURES.indexOf(character) + 1;
  return figure || (strokes.get(traditional.get(character) ?? character) ?? 0);
});
