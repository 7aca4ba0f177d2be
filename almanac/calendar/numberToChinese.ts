const DIGITS = '零一二三四五六七八九';
const PLACES = ['千', '百', '十', ''];
/** Names of groups of four digits, the highest first. */
const GROUPS = ['亿亿', '万亿', '亿', '万', ''];

/** Parts of a number, the highest first, with their units. One 零 stands for everything that is missing between two of them. */
const joined = (parts: {text: string; followsGap?: boolean}[]) =>
  parts.reduce(
    ({all, isGap}, {text, followsGap}) =>
      text ? {all: all + (all && (isGap || followsGap) ? '零' : '') + text, isGap: false} : {all, isGap: true},
    {all: '', isGap: false},
  ).all;

/** 105 as 一百零五: of whole numbers from 0 on. */
export function numberToChinese(value: number) {
  const digits = value.toFixed(0).padStart(GROUPS.length * PLACES.length, '0');
  const groups = GROUPS.map((unit, index) => {
    const group = Array.from(digits.slice(index * 4, index * 4 + 4));
    const text = joined(group.map((digit, place) => ({text: digit === '0' ? '' : DIGITS[+digit] + PLACES[place]})));
    return {text: text && text + unit, followsGap: group[0] === '0'};
  });
  return joined(groups) || DIGITS[0];
}
