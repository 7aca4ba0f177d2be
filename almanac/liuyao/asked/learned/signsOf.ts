import {plainWords} from '../plainWords.ts';

const MARKS = /[，。？！；：、,.?!;:~～…·"“”‘()（）《》「」『』]+/;
const NUMBERS = /[\d零一二两三四五六七八九十百千万]{2,}|\d/g;
/** A sign of Chinese or Japanese, or a word in letters. */
const SIGN = /[a-z']+|[^\sa-z']/g;
const PIECE = 4;

/**
 * What a question is weighed by: its signs, alone and with the next one, and how its clauses begin. More would only say the same again.
 * Words in letters have many forms, so that their pieces count, too. All numbers are alike.
 */
export function signsOf(question: string): readonly string[] {
  const plain = plainWords(question).toLowerCase().replace(/’/g, "'").replace(NUMBERS, '0');
  const signs = new Set<string>();
  for (const clause of plain.split(MARKS).map(clause => clause.match(SIGN) ?? [])) {
    if (clause.length) signs.add(`^ ${clause[0]} ${clause[1] ?? '$'}`);
    for (const [at, sign] of clause.entries()) {
      signs.add(sign).add(`${sign} ${clause[at + 1] ?? '$'}`);
      const word = ` ${sign} `;
      if (sign.length > 1)
        for (let from = 0; from + PIECE <= word.length; from++) signs.add(`*${word.slice(from, from + PIECE)}`);
    }
  }
  return [...signs];
}
