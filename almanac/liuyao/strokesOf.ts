import {FIRST_CHARACTER, STROKE_DIGITS, STROKES} from './tables/strokes.ts';

/** As the character is written in mainland China; 0 for anything that is no Chinese character. */
export function strokesOf(character: string): number {
  const digit = STROKES[character.codePointAt(0)! - FIRST_CHARACTER] ?? '0';
  return STROKE_DIGITS.indexOf(digit);
}
