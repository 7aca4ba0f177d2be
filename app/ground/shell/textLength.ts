const CHINESE = /[\u4e00-\u9fa5]/;
const ORDINARY = /[^\u4e00-\u9fa5A-Za-z\d]/g;

const containChinese = (text: string) => CHINESE.test(text);

type Counting = {
  /** A Chinese character counts 2 and any other 1, instead of 1 and a half. */
  isWide?: boolean;
  /** Counts only digits, Latin letters and Chinese characters. */
  isExcludePunctuation?: boolean;
};

/** How much room a text takes in a row. */
export function getLength(text: string | null | undefined, counting: boolean | Counting = false) {
  const {isWide = false, isExcludePunctuation = false} = typeof counting === 'boolean' ? {isWide: counting} : counting;
  const counted = isExcludePunctuation ? text?.replace(ORDINARY, '') : text;
  let halves = 0;
  for (let at = 0; at < (counted?.length ?? 0); at++) halves += containChinese(counted![at]) ? 2 : 1;
  return isWide ? halves : halves / 2;
}

export function getStrLength(text: string, exact = false) {
  const length = getLength(text, {isExcludePunctuation: true});
  return exact ? length : Math.floor(length);
}
