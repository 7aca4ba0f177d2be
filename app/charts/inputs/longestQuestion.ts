import {I18n} from '../../ground/shell/I18n.ts';

/** A question is short. The same one takes three times as many letters in English as signs in Chinese. */
const LETTERS: Record<string, number> = {en_US: 90, ja_JP: 45};

export const longestQuestion = () => LETTERS[I18n.getLanguage()] ?? 30;
