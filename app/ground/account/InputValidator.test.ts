import {beforeEach, expect, test, vi} from 'vitest';
import {initI18n, t} from '../shell/I18n.ts';
import {provideToast} from '../shell/Toast.ts';
import {defaultPrincipal, InputValidator, validateCodeLoginAndPwd} from './InputValidator.ts';
import {AccountType, LoginErrorCode} from './LoginType.ts';
import {zh_CN} from './texts/zh_CN.ts';

const {PHONE, EMAIL, ACCOUNT, ID} = AccountType;
const said = vi.fn();
initI18n({zh_CN}, 'ModuleLogin');
provideToast(said);
beforeEach(() => void said.mockClear());

const phone = '13800000000';
const mail = 'a.b@example.com';
const name = '易友abc';

test.each([
  ['nothing', '', [EMAIL], 'BREAK', '请输入正确的账号'],
  ['a phone number where only e-mail counts', phone, [EMAIL], 'BREAK', '请输入正确的账号'],
  ['a name where only e-mail counts', name, [EMAIL], 'BREAK', '请输入正确的邮箱地址'],
  ['an e-mail address where only phones count', mail, [PHONE], 'BREAK', '请输入正确的手机号'],
  ['an address that ends like a sentence', `${mail}。`, [EMAIL], 'BREAK', '请输入正确的邮箱地址'],
  ['a name where both count', name, [EMAIL, PHONE], 'CONTINUE', '请输入正确的账号'],
  ['a phone number where both count', phone, [EMAIL, PHONE], 'OK', undefined],
])('a code login with %s', (_, account, accountTypes, state, text) => {
  const given = {account, accountTypes, code: '123456'};
  expect(InputValidator.validateCodeLogin({...given, tip: false}).state).toBe(state);
  expect(said).not.toHaveBeenCalled();
  InputValidator.validateCodeLogin(given);
  expect(said.mock.calls).toEqual(text ? [[text]] : []);
});

test.each([
  ['a name', name, [PHONE, ID], ACCOUNT],
  ['a number', '1012', [EMAIL, PHONE, ACCOUNT, ID], ID],
  ['a number where none counts', '1012', [PHONE, ACCOUNT], undefined],
  ['an e-mail address', mail, [EMAIL, PHONE], EMAIL],
])('a password login with %s', (_, account, accountTypes, accountType) => {
  const result = InputValidator.validatePasswordLogin({account, accountTypes, password: 'long-enough', tip: false});
  expect(result.accountType).toBe(accountType);
});

test('two different passwords enable the button, and the press says what is wrong', () => {
  const typed = {principal: mail, credential: '123456', firstPassword: 'password-1', secondPassword: 'password-2'};
  expect(validateCodeLoginAndPwd(typed)).toBe(true);
  expect(InputValidator.validatePassword(typed)).toBe(false);
  expect(said.mock.calls).toEqual([['输入的密码不一致']]);
});

test('a form starts only with a text that it would accept', () => {
  expect([defaultPrincipal(phone), defaultPrincipal(mail), defaultPrincipal(phone, [PHONE])]).toEqual([
    undefined,
    mail,
    phone,
  ]);
});

test('numbers lead back to their names, and placeholders are filled', () => {
  expect([LoginErrorCode[9], AccountType[3]]).toEqual(['THIRD_TO_REGISTER', 'ID']);
  expect(t('ModuleLogin.PasswordInput.Placeholder', {minLen: 8, maxLen: 32})).toBe('密码（8 - 32 字符）');
});
