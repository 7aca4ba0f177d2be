import {CommonUtil, verifyConfig} from '../formats.ts';

// People paste whole messages, and numbers as their address book writes them. A field that only cut the text short would lose
// the end of a number that has spaces in it.

export const withoutSpace = (text: string) => text.replace(/\s/g, '');
export const digitsOf = (text: string, most: number) => text.replace(/\D/g, '').slice(0, most);

export function phoneOf(text: string) {
  const digits = text.replace(/\D/g, '');
  const own = digits.length > verifyConfig.phoneLen ? digits.replace(/^(00)?86/, '') : digits;
  return own.slice(0, verifyConfig.phoneLen);
}

/** Among names and addresses only a whole phone number is taken for one. */
export function accountOf(text: string) {
  const account = withoutSpace(text);
  const number = account.replace(/^(\+|00)86|-/g, '');
  return CommonUtil.isPhone(number) ? number : account;
}

/** The first number of this length in a message, else its digits. */
export function codeOf(text: string) {
  const {codeLen} = verifyConfig;
  return text.match(new RegExp(`(?<!\\d)\\d{${codeLen}}(?!\\d)`))?.[0] ?? digitsOf(text, codeLen);
}
