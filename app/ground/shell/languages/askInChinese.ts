import {inChinese} from './phrases.ts';

/**
 * For searches: asks for the words as they were typed, and if nothing has them, for the same in simplified Chinese, which most
 * people here write. "Peace" then finds 地天泰, and 復合 finds 复合.
 */
export function askInChinese(words: string) {
  let sent = words;
  return async <Row>(ask: (words: string) => Promise<Row[]>, isFirst: boolean): Promise<Row[]> => {
    const found = await ask(sent);
    if (found.length || !isFirst || sent !== words) return found;
    sent = inChinese(words);
    return sent === words ? found : ask(sent);
  };
}
