/** Numbers of the mainland stand alone, all others begin with the code of their country: "13800138000", "+85251234567". */
export const HOME = '86';

/** No code begins like another one: those of three digits fill the gaps that the shorter ones leave. */
const WITH_COUNTRY = /^\+(1|7|2[07]|3[0-469]|4[013-9]|5[1-8]|6[0-6]|8[1246]|9[0-58]|\d{3})(\d+)$/;

/** The country that a number names, if it does, and the number as people there write it. */
export function partsOf(number: string) {
  const [, areaCode, local = number] = WITH_COUNTRY.exec(number) ?? [];
  return {areaCode, local};
}

/** In Italy, San Marino, Ivory Coast and Congo the first zero belongs to the number. */
const KEEPS_ZERO = /^(39|378|225|242)$/;

export function numberIn(areaCode: string, local: string) {
  if (areaCode === HOME) return local;
  // At home people write a zero before it, which nobody may dial from abroad.
  const number = KEEPS_ZERO.test(areaCode) ? local : local.replace(/^0+/, '');
  return number && `+${areaCode}${number}`;
}
