/*
 * Binds an Apple ID to the account and unbinds it, with requests that go through `ask`. Binding
 * runs `authorize` first: device check, Apple's authorization, then the service's verdict, each of
 * which can end it. Those steps reject without a value because any text for the user has already
 * been shown. The login info changes last, once the service has accepted the request.
 */
import {Platform} from 'react-native';
import {ask} from '../../network/ask.ts';
import {type AppleAuthorization, SignInApple} from '../../platform/apple.ts';
import {Toast} from '../../shell/Toast.ts';
import {asOwner} from '../asOwner.ts';
import {LoginContext} from '../LoginContext.ts';
import {noPush} from '../logins.ts';
import {loginModule, VerifyResult} from '../LoginType.ts';

const BUSY = '服务器繁忙，请稍后重试';
const verdicts: Record<number, string> = {
  [VerifyResult.FAIL_GET_PUBLIC_KEY]: '获取认证公钥失败',
  [VerifyResult.FAIL_ILLEGAL_REQ]: BUSY,
  [VerifyResult.THIRD_AUTH_CODE_INVALID]: '授权信息已过期',
};

export const isUsable = async () => Platform.OS === 'ios' && (await SignInApple.isIos13()) === 'true';

export async function bind() {
  const {user} = await authorize();
  // Only the user's identifier from Apple is sent; the rest of the record has served its purpose
  // in `verify`.
  await asOwner(() => ask(loginModule, 'bindApple', {user, ...noPush}, {busy: true, tells: false}));
  LoginContext.updateLoginInfo({userInfo: {bindApple: 1}});
}

export async function unbind() {
  await ask(loginModule, 'unbindApple', {}, {busy: true, tells: false, logsIn: true});
  LoginContext.updateLoginInfo({userInfo: {bindApple: 0}});
}

/** Tells who the user is at Apple, once the service has confirmed it. */
async function authorize() {
  // Ends without a toast, unlike the two later steps, so a caller that wants to explain an
  // unusable device has to ask `isUsable` itself.
  if (!(await isUsable())) return Promise.reject();
  const record = await SignInApple.authorization();
  if (record.errorMsg) {
    Toast.show(record.errorMsg);
    return Promise.reject();
  }
  await verify(record);
  return record;
}

/**
 * Resolves with nothing for SUCCESS and otherwise shows the reason and rejects, which keeps
 * `authorize` from returning the record.
 */
async function verify(record: AppleAuthorization) {
  // A failed request becomes the verdict undefined. That matches no entry in `verdicts`, so it
  // takes the same path as an unknown number and shows BUSY.
  const verdict = await ask('accountValidation', 'verify', record, {busy: true, tells: false}).then(
    ({code}) => code,
    () => undefined,
  );
  if (verdict === VerifyResult.SUCCESS) return;
  Toast.show(verdicts[verdict!] ?? BUSY);
  return Promise.reject();
}
