/*
 * Sends the account requests of the login pages and turns their refusals into rejections. Each
 * exported call takes its address from the settings and hands `request` the fields, mostly with
 * the texts to check first. `request` posts nothing if a check fails, and `accepted` then rejects
 * replies that report a refusal. Malformed texts and refusals are told through `Log.warn` before
 * the promise rejects, without a value, so callers need not tell them again.
 */
import type {ActionName, Envelope, Params, Reply} from '../network/contract.ts';
import {HttpConnection2} from '../network/HttpConnection2.ts';
import {getiosDeviceToken} from '../platform/pushToken.ts';
import {Config} from './Config.ts';
import {Log} from '../shell/Log.ts';
import {CommonUtil, getLength, matches} from './formats.ts';
import {ThirdPlatform} from './LoginType.ts';

type Module = 'userLogin';
type Name = ActionName<Module>;
type Address<A extends Name> = {module: Module; action: A};

/**
 * Callers outside pass these numbers to `checkFormat` too, so they can't be renumbered here alone.
 */
const ACCOUNT = 1;
const PASSWORD = 2;
const NICKNAME = 3;
const PHONE = 4;
const MAIL = 6;
/**
 * Measured by `getLength`, not in characters: ten Chinese characters just fit, and so do twenty
 * Latin letters.
 */
const MOST_NICKNAME = 10;

/**
 * A function, so that each check and request reads the settings as they stand then, not as they
 * were when the module loaded.
 */
const settings = () => Config.login.userLogin;

const checks: Record<number, {passes(text: string): boolean; warning: string}> = {
  [ACCOUNT]: {
    // A phone number passes as an account as well, which is why calls that take either use this
    // kind.
    passes: text => matches(settings().regular.accountRegular, text) || CommonUtil.isPhone(text),
    warning: '账号格式错误',
  },
  [PASSWORD]: {passes: text => matches(settings().regular.passwordRegular, text), warning: '密码错误'},
  [NICKNAME]: {
    // The expression judges one sign at a time, and spreading keeps signs outside the basic plane
    // whole. `every` is true for no signs at all, so the empty text needs its own test.
    passes: text =>
      text !== '' &&
      [...text].every(sign => matches(settings().regular.nikeNameRegular, sign)) &&
      getLength(text) <= MOST_NICKNAME,
    warning: '昵称格式错误',
  },
  [PHONE]: {passes: CommonUtil.isPhone, warning: '手机号格式错误'},
  [MAIL]: {passes: CommonUtil.isEmail, warning: '邮箱格式错误'},
  7: {passes: text => matches(settings().regular.registerPwdRegular, text), warning: '密码错误'},
  8: {passes: CommonUtil.isCode, warning: '验证码格式错误'},
};

/** Tells the user what is wrong with a text of this kind. */
export function checkFormat(value: unknown, checkType: number) {
  // Looks at own keys only, so an inherited name is never taken for a check. An unknown kind fails
  // with the warning about checkType.
  const check = Object.hasOwn(checks, checkType) ? checks[checkType] : undefined;
  // Null and undefined are judged as the empty text, and the number 123456 as '123456'.
  if (check?.passes(String(value ?? ''))) return true;
  Log.warn(check?.warning ?? '请输入正确的checkType');
  return false;
}

/** Sends nothing, and fails without a value, when one of the texts is malformed. */
async function request<A extends Name>(
  {module, action}: Address<A>,
  fields: Params<Module, A>,
  texts: [value: string, checkType: number][] = [],
  isQuiet = false,
): Promise<Reply<Module, A>> {
  // `every` stops at the first malformed text, so the user gets one warning even if several are
  // wrong.
  if (!texts.every(([value, checkType]) => checkFormat(value, checkType))) return Promise.reject();
  const client = new HttpConnection2();
  client.setRequireLogin(false);
  // Refusals come back as replies, so that each is said once.
  client.autoGotoError = false;
  client.isShowState = !isQuiet;
  // The cast ties the reply's type to the action. It also detaches the method from its client, so
  // the call below has to pass the client as `this`.
  const post = client.syncPostAction as (module: Module, action: A, fields: object) => Promise<Reply<Module, A>>;
  return post.call(client, module, action, fields as object).catch(failure => {
    if (!isQuiet) Log.warn(failure);
    throw failure;
  });
}

async function accepted<R extends Envelope>(request: Promise<R>): Promise<R> {
  const reply = await request;
  // A reply without `isSucc` gives NaN, which is not below 0, and so counts as accepted. Testing
  // for `>= 0` instead would refuse it.
  if (!(Number(reply.isSucc) < 0)) return reply;
  Log.warn(reply.succText);
  return Promise.reject();
}

/**
 * Callers await this before `request` runs, so the device token is fetched even when a text then
 * proves malformed, and a failure here means that nothing is sent.
 */
const withToken = async <T extends object>(fields: T) => ({
  ...fields,
  token: await getiosDeviceToken(),
  tokenBrand: '',
});

/**
 * Doesn't pass through `accepted`: a negative `isSucc` reaches the caller as an ordinary reply.
 */
export const isAccount = (account: string) => request(settings().check, {account}, [[account, ACCOUNT]]);

export const codeLogin = async (phoneNumber: string, code: string) =>
  accepted(request(settings().login.codeLogin, await withToken({phoneNumber, code}), [[phoneNumber, ACCOUNT]]));

export const accountLogin = async (account: string, password: string) =>
  accepted(
    request(settings().login.passwordLogin, await withToken({account, password}), [
      [account, ACCOUNT],
      [password, PASSWORD],
    ]),
  );

/**
 * Quiet covers only a failed request. A reply with a negative `isSucc` is still told by
 * `accepted`.
 */
export const oneKeyLogin = async (oneKeyToken: string) =>
  accepted(request(settings().login.oneKeyLogin, await withToken({oneKeyToken}), [], true));

export const phoneRegister = async (phoneNumber: string, code: string, password: string, nikeName: string) =>
  accepted(
    request(settings().register, await withToken({phoneNumber, code, password, nikeName}), [
      [phoneNumber, PHONE],
      [password, PASSWORD],
      [nikeName, NICKNAME],
    ]),
  );

export const mailRegister = (userName: string, mail: string, nickName: string, password: string) =>
  accepted(
    request(settings().mailRegister, {userName, mail, password, nickName}, [
      [userName, ACCOUNT],
      [password, PASSWORD],
      [nickName, NICKNAME],
      [mail, MAIL],
    ]),
  );

export const passwordRetrieval = (phoneNumber: string, code: string, password: string) =>
  accepted(
    request(settings().passwordRetrieval, {phoneNumber, code, password}, [
      [phoneNumber, ACCOUNT],
      [password, PASSWORD],
    ]),
  );

export const passwordRetrievalByMail = (mail: string, code: string, password: string) =>
  accepted(
    request(settings().passwordResetByMail, {mail, code, password}, [
      [mail, MAIL],
      [password, PASSWORD],
    ]),
  );

/** `locationX` is where the piece of the slider puzzle was dropped. */
export const getDynamicCode = (phoneNumber: string, locationX?: number) =>
  accepted(request(settings().getDynamicCode, {locationX, phoneNumber, configType: Config.codeButton.configType}));

export async function getMailCode(mail: string) {
  const reply = await accepted(request(settings().getMailCode, {mail}, [[mail, MAIL]]));
  // A result above 0 has its text shown too; 0 stays silent, and a negative one has already been
  // rejected.
  if (Number(reply.isSucc) > 0) Log.warn(reply.succText);
  return reply;
}

/** Apple hides names: its users are told apart by the end of their phone number. */
const APPLE_NAME = '用户';

export async function thirdRegister(
  phoneNumber: string,
  code: string,
  password: string,
  nickName: string,
  avatar: string,
  uid: string,
  platform: number,
) {
  // Only the exact placeholder gets digits, so a name of the user's own is kept. With 13800000012
  // the placeholder becomes 用户0012.
  const isUnnamed = platform === ThirdPlatform.APPLE && nickName === APPLE_NAME;
  const nikeName = isUnnamed ? `${nickName}${phoneNumber.slice(-4)}` : nickName;
  const fields = await withToken({phoneNumber, code, password, nikeName, uid, avatar, platform});
  return accepted(request(settings().bindPhone, fields, [[phoneNumber, PHONE]]));
}
