const CHINESE = /[\u4e00-\u9fa5]/;
const ORDINARY = /[^\u4e00-\u9fa5A-Za-z\d]/g;

export const containChinese = (text: string) => CHINESE.test(text);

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

export const strToArr = (text: string) => [...text];

/** The first `room` units of a text. */
export function cutStr(text: string, room: number) {
  let cut = '';
  // By character, so that no emoji is cut in half.
  for (const character of text) {
    room -= getLength(character);
    if (room < 0) break;
    cut += character;
  }
  return cut;
}

/** A text for a label of `room` units; a longer one ends in an ellipsis. */
export const getLengthText = (text: string, room: number) =>
  getLength(text) > room ? `${cutStr(text, room - getLength('…'))}…` : text;

export const nickNameResolve = (name: string) => (getLength(name, true) > 14 ? cutStr(name, 7) : name);

/** A number with spaces up to the width that a format such as "%5d" or "%-5d" names. */
export function justifyNumber(format: string, number: number) {
  const width = Number(/%-?([1-9]\d*)d/.exec(format)?.[1] ?? 0);
  return format.includes('%-') ? String(number).padEnd(width) : String(number).padStart(width);
}
