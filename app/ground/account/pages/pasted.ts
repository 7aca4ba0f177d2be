import {CommonUtil, verifyConfig} from '../formats.ts';
import {HOME, numberIn, partsOf} from '../phoneNumber.ts';

// People paste whole messages, and numbers as their address book writes them. A field that only cut the text short would lose
// the end of a number that has spaces in it.

export const withoutSpace = (text: string) => text.replace(/\s/g, '');
export const digitsOf = (text: string, most: number) => text.replace(/\D/g, '').slice(0, most);

/** No number is longer, even with the code of its country. */
const LONGEST = 15;

/** A number of the chosen country, unless it names another one. */
export function phoneOf(text: string, chosen = HOME) {
  const {areaCode = chosen, local} = partsOf(text.replace(/[^\d+]/g, '').replace(/^00/, '+'));
  const digits = local.replace(/\D/g, '');
  if (areaCode !== HOME) return numberIn(areaCode, digits.slice(0, LONGEST - areaCode.length));
  return (digits.length > verifyConfig.phoneLen ? digits.replace(/^86/, '') : digits).slice(0, verifyConfig.phoneLen);
}

/**
 * The account in a text. Among names and addresses only a whole phone number is taken for one, but for digits after the code of a
 * country.
 */
export function accountOf(text: string, chosen = HOME) {
  const account = withoutSpace(text);
  if (chosen !== HOME && /^\d+$/.test(account)) return phoneOf(account, chosen);
  const {areaCode = HOME, local} = partsOf(account.replace(/^00/, '+').replaceAll('-', ''));
  const number = numberIn(areaCode, local);
  return CommonUtil.isPhone(number) ? number : account;
}

/** The first number of this length in a message, else its digits. */
export function codeOf(text: string) {
  const {codeLen} = verifyConfig;
  return text.match(new RegExp(`(?<!\\d)\\d{${codeLen}}(?!\\d)`))?.[0] ?? digitsOf(text, codeLen);
}
