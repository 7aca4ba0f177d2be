import {plainWords} from '../plainWords.ts';

const MARKS = /[，。？！；：、,.?!;:~～…·"“”‘()（）《》「」『』]+/;
const NUMBERS = /[\d零一二两三四五六七八九十百千万]{2,}|\d/g;
/** A sign of Chinese or Japanese, or a word in letters. */
const SIGN = /[a-z']+|[^\sa-z']/g;
const PIECE = 4;

/**
 * What a question is weighed by: its signs, alone and with those beside them, those of the last clause once more, because that is
 * where most people ask. Words in letters have many forms, so that their pieces count, too. All numbers are alike.
 */
export function signsOf(question: string): readonly string[] {
  const plain = plainWords(question).toLowerCase().replace(/’/g, "'").replace(NUMBERS, '0');
  const clauses = plain
    .split(MARKS)
    .map(clause => clause.match(SIGN) ?? [])
    .filter(({length}) => length);
  const signs = new Set<string>();
  for (const [place, clause] of clauses.entries()) {
    const isLast = place === clauses.length - 1;
    signs.add(`^ ${clause[0]} ${clause[1] ?? '$'}`);
    for (const [at, sign] of clause.entries()) {
      const [next, third] = [clause[at + 1] ?? '$', clause[at + 2]];
      signs.add(sign).add(`${sign} ${next}`);
      if (third) signs.add(`${sign} ${next} ${third}`);
      if (isLast) signs.add(`! ${sign}`).add(`! ${sign} ${next}`);
      const word = ` ${sign} `;
      if (sign.length > 1)
        for (let from = 0; from + PIECE <= word.length; from++) signs.add(`*${word.slice(from, from + PIECE)}`);
    }
  }
  return [...signs];
}
