import {Config} from './Config.ts';

/** Limits of the fields in which people type who they are. */
export const verifyConfig = {
  phoneLen: 11,
  codeLen: 6,
  maxIdLen: 10,
  minPwdLen: 8,
  maxPwdLen: 32,
  /** Seconds before another code may be asked for. */
  countDown: 60,
};

/** Patterns of the settings hold for the whole text. They may change at start, so they are read at each use. */
export const matches = (pattern: string, text: unknown) => new RegExp(`^(?:${pattern})$`, 'u').test(String(text ?? ''));

const {regular} = Config.login.userLogin;

export const CommonUtil = {
  isPhone: (text: unknown) => matches(Config.checkPhone.phoneNumReg, text),
  isEmail: (text: unknown) => matches(regular.mail, text),
  isID: (text: unknown) => matches(`\\d{1,${verifyConfig.maxIdLen}}`, text),
  isAccount: (text: unknown) => matches(regular.accountRegular, text),
  isPwd: (text: unknown) => matches(regular.passwordRegular, text),
  isCode: (text: unknown) => matches(regular.verificationCode, text),
};

/** Display length: a Chinese character counts 1, any other a half. */
export const getLength = (text = '') =>
  [...text].reduce((sum, sign) => sum + (/\p{Script=Han}/u.test(sign) ? 1 : 0.5), 0);
