import {t} from '../shell/I18n.ts';
import {Toast} from '../shell/Toast.ts';
import {CommonUtil} from './formats.ts';
import {AccountType} from './LoginType.ts';

const {PHONE, EMAIL, ACCOUNT, ID} = AccountType;

/** The kind of an accepted account text. "CONTINUE": neither a phone number nor an e-mail address. */
type Validation = {state: 'OK'; accountType: AccountType} | {state: 'BREAK' | 'CONTINUE'; accountType?: undefined};

type Account = {
  account?: string;
  accountTypes?: readonly AccountType[];
  /** Says what is wrong; false to ask silently. */
  tip?: boolean;
};

const ok = (accountType: AccountType): Validation => ({state: 'OK', accountType});

function refuse(key: string, tip?: boolean): Validation {
  InputValidator.showTip(`ModuleLogin.InputValidator.${key}`, tip);
  return {state: 'BREAK'};
}

const isOnly = (types: readonly AccountType[], type: AccountType) => types.length === 1 && types[0] === type;

/** Judges what people type into account, code and password fields. */
export const InputValidator = {
  showTip(key: string, tip = true) {
    if (tip) Toast.show(t(key));
  },

  validateCodeAccount(given: Account & {tipOnContinue?: boolean}): Validation {
    const {account, accountTypes = [EMAIL, PHONE], tip, tipOnContinue = true} = given;
    if (!account) return refuse('AccountError', tip);
    const isPhone = CommonUtil.isPhone(account);
    if (isOnly(accountTypes, PHONE) && !isPhone) return refuse('PhoneNumberError', tip);
    if (isPhone) return accountTypes.includes(PHONE) ? ok(PHONE) : refuse('AccountError', tip);
    const isEmail = CommonUtil.isEmail(account);
    if (isOnly(accountTypes, EMAIL) && !isEmail) return refuse('EmailError', tip);
    if (isEmail) return accountTypes.includes(EMAIL) ? ok(EMAIL) : refuse('AccountError', tip);
    if (tipOnContinue) refuse('AccountError', tip);
    return {state: 'CONTINUE'};
  },

  /** Any text that is nothing else counts as an account's name. */
  validateAccount({account, accountTypes = [EMAIL, PHONE, ACCOUNT, ID], tip}: Account): Validation {
    const result = InputValidator.validateCodeAccount({account, accountTypes, tip, tipOnContinue: false});
    if (result.state !== 'CONTINUE') return result;
    const isID = CommonUtil.isID(account);
    if (isOnly(accountTypes, ID) && !isID) return refuse('IDError', tip);
    if (!isID) return ok(ACCOUNT);
    return accountTypes.includes(ID) ? ok(ID) : refuse('AccountError', tip);
  },

  validatePasswordLogin({password, ...given}: Account & {password?: string}): Validation {
    const result = InputValidator.validateAccount(given);
    if (result.state !== 'OK' || CommonUtil.isPwd(password)) return result;
    return refuse('PwdError', given.tip);
  },

  validateCodeLogin({code, ...given}: Account & {code?: string}): Validation {
    const result = InputValidator.validateCodeAccount(given);
    if (result.state !== 'OK' || CommonUtil.isCode(code)) return result;
    return refuse('CodeError', given.tip);
  },

  validatePassword({
    firstPassword,
    secondPassword,
    tip,
  }: {
    firstPassword?: string;
    secondPassword?: string;
    tip?: boolean;
  }) {
    if (!CommonUtil.isPwd(firstPassword) || !CommonUtil.isPwd(secondPassword)) refuse('PwdError', tip);
    else if (firstPassword !== secondPassword) refuse('PwdDifferent', tip);
    else return true;
    return false;
  },
};

type Credentials = {
  principal: string;
  principalTypes?: readonly AccountType[];
  credential: string;
  firstPassword: string;
  secondPassword: string;
};

/** Whether a registration or reset may be sent, asked at every keystroke. That the passwords differ is said at the press. */
export const validateCodeLoginAndPwd = (given: Credentials) =>
  InputValidator.validateCodeLogin({
    account: given.principal,
    accountTypes: given.principalTypes,
    code: given.credential,
    tip: false,
  }).state === 'OK' &&
  CommonUtil.isPwd(given.firstPassword) &&
  CommonUtil.isPwd(given.secondPassword);

/** The account text that a form may start with: one that it would accept. */
export function defaultPrincipal(principal?: string, principalTypes: readonly AccountType[] = [EMAIL]) {
  const tests = [
    [EMAIL, CommonUtil.isEmail],
    [PHONE, CommonUtil.isPhone],
    [ID, CommonUtil.isID],
    [ACCOUNT, CommonUtil.isAccount],
  ] as const;
  return tests.some(([type, is]) => principalTypes.includes(type) && is(principal)) ? principal : undefined;
}
