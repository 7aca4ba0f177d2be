import {readable} from '../shell/I18n.ts';
import {adapterSize} from '../shell/scaling.ts';
import {type} from '../skins/look.ts';

const HAN = /[\p{Script=Han}\p{Script=Hiragana}\p{Script=Katakana}ー]/u;
/** What a letter takes of the height of its line. Words of narrow letters leave some air. */
const LETTER = 0.55;
const AIR = 14;

const lengthOf = (word: string) => Array.from(word).reduce((sum, sign) => sum + (HAN.test(sign) ? 1 : LETTER), 0);

/** The room for names that stand below one another: as wide as their longest word in the reader's language, and some air. */
export function labelWidth(names: readonly string[], size: number = type.text) {
  const words = names.flatMap(name => readable(name, true).split(' '));
  return Math.ceil(Math.max(...words.map(lengthOf)) * adapterSize(size)) + AIR;
}
