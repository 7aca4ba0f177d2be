import type {ReactNode} from 'react';
import {Platform, Text} from 'react-native';
import {currentLocale} from '../shell/I18n.ts';

const HAN = /\p{Script=Han}/gu;
const KANA = /[\p{Script=Hiragana}\p{Script=Katakana}]/u;
const LATIN = /\p{Script=Latin}/gu;
/** Chinese words with what stands between them. */
const CHINESE = /(\p{Script=Han}(?:[^\p{Script=Latin}]*\p{Script=Han})?)/u;
/** A sign is a word, or half of one. */
const LETTERS = 3;
/** Fewer signs without kana may as well be a Japanese word. */
const SURE = 8;

// The direction is set because it would follow from the language, and our fonts hang on "auto".
const CHINESE_VOICE: object = Platform.select({
  web: {lang: 'zh-CN', dir: 'auto'},
  default: {accessibilityLanguage: 'zh-CN'},
});

const count = (text: string, signs: RegExp) => text.match(signs)?.length ?? 0;

/**
 * The props of what is Chinese on a page in another language, such as people's words and names: a screen reader would spell them,
 * or say nothing.
 */
export function voiceOf(words: ReactNode): object | undefined {
  const locale = currentLocale();
  const text = Array.isArray(words) && words.length === 1 ? words[0] : words;
  if (typeof text !== 'string' || locale.startsWith('zh')) return undefined;
  const signs = count(text, HAN);
  const isChinese = locale === 'ja_JP' ? signs > SURE && !KANA.test(text) : signs * LETTERS > count(text, LATIN);
  return isChinese ? CHINESE_VOICE : undefined;
}

/** A few Chinese words within an English text get a voice of their own. */
export function withVoices(words: ReactNode): ReactNode {
  if (currentLocale() !== 'en_US') return words;
  if (Array.isArray(words)) return words.map(withVoices);
  if (typeof words !== 'string' || !CHINESE.test(words)) return words;
  return words.split(CHINESE).map((part, index) =>
    index % 2 ? (
      <Text key={index} {...CHINESE_VOICE}>
        {part}
      </Text>
    ) : (
      part
    ),
  );
}
