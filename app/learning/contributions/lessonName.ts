const DIGITS = '零一二三四五六七八九';
const PLACES = ['', '十', '百'];

/** Up to 100, as lessons are counted; nothing for 0 and beyond. */
export function toChinese(number: number) {
  if (number > 100 || number < 0) return '';
  if (number === 10) return '十';
  const digits = [...String(number)];
  return digits
    .map((digit, index) => (digit === '0' ? '' : DIGITS[Number(digit)] + PLACES[digits.length - 1 - index]))
    .join('');
}

/** The name of a lesson until its author gives another one. */
export const partToChinese = (place: number) => `P${place}.第${toChinese(place)}讲`;

/** Without its place, which comes back by itself. */
export const bareName = (name: string) => name.replace(/^P\d+\./, '');
