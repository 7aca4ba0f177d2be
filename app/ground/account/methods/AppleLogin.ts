/*
 * Signs users in with an Apple ID, and binds that ID to an account or unbinds it. Login and bind
 * both start in `authorize`, which checks the device, gets an authorization record from Apple and
 * has the service verify it; only a confirmed record goes on to LoginModel. Unbinding skips all
 * that and is a single request. The exported `bind` and `unbind` change the shared login info
 * after the service call has resolved, so a rejection at any step leaves it untouched.
 */
import {Platform} from 'react-native';
import {HttpConnection} from '../../network/HttpConnection.ts';
import {type AppleAuthorization, SignInApple} from '../../platform/apple.ts';
import {Toast} from '../../shell/Toast.ts';
import {asOwner} from '../asOwner.ts';
import {LoginContext} from '../LoginContext.ts';
import {LoginModel} from '../LoginModel.ts';
import {loginModule, VerifyResult} from '../LoginType.ts';

export {VerifyResult} from '../LoginType.ts';

const BUSY = '服务器繁忙，请稍后重试';
/**
 * FAIL_ILLEGAL_REQ reads the same as the fallback in `outPutErrorMsg`, which also covers numbers
 * that are missing here and failures that are no number at all.
 */
const verdicts: Record<number, string> = {
  [VerifyResult.FAIL_GET_PUBLIC_KEY]: '获取认证公钥失败',
  [VerifyResult.FAIL_ILLEGAL_REQ]: BUSY,
  [VerifyResult.THIRD_AUTH_CODE_INVALID]: '授权信息已过期',
};

export const AppleLogin = {
  // `isIos13` answers with a text, hence the comparison with 'true'. On other platforms the &&
  // stops before the native module is asked.
  async appleLoginUsable() {
    return Platform.OS === 'ios' && (await SignInApple.isIos13()) === 'true';
  },

  // Login sends the whole authorization record, while binding sends just its `user`.
  login: async () => AppleLogin.appleIdLoging(await authorize()),
  bindAppleId: async () => AppleLogin.sendBindApple((await authorize()).user),
  unbindAppleId: () => HttpConnection.create().post(loginModule, 'unbindApple'),
  sendBindApple: (user: string) => asOwner(() => LoginModel.doRequest('bindApple', {user})),

  // Apple's failure arrives as `errorMsg` in a record that has resolved, so it is turned into a
  // rejection here, after the user has seen it.
  async authorizationAppleID() {
    const record = await SignInApple.authorization();
    if (!record.errorMsg) return record;
    Toast.show(record.errorMsg);
    return Promise.reject(record.errorMsg);
  },

  // Rejects with the bare verdict number, which `outPutErrorMsg` then looks up in `verdicts`. A
  // failed request rejects with its own failure instead and ends at the BUSY text.
  async verifyAuthoInfo(record: AppleAuthorization) {
    const {code} = await HttpConnection.create().setRequireLogin(false).post('accountValidation', 'verify', record);
    return code === VerifyResult.SUCCESS ? true : Promise.reject(code);
  },

  appleIdLoging: (record: AppleAuthorization) =>
    LoginModel.doRequest('appleLogin', {needBindPhone: 'needBindPhone', ...record}),

  /** Says why an authorization was not accepted: a verdict's number, or the failure of asking for one. */
  outPutErrorMsg: (failure: unknown) => Toast.show(verdicts[failure as number] ?? BUSY),
};

/** Tells who the user is at Apple, once the service has confirmed it. */
async function authorize() {
  if (!(await AppleLogin.appleLoginUsable())) return Promise.reject(false);
  const record = await AppleLogin.authorizationAppleID();
  // The failure must be thrown again after the toast: if the handler just returned, `authorize`
  // would go on and hand out a record that the service has not confirmed.
  await AppleLogin.verifyAuthoInfo(record).catch(failure => {
    AppleLogin.outPutErrorMsg(failure);
    throw failure;
  });
  return record;
}

export const login = () => AppleLogin.login();

export async function bind() {
  await AppleLogin.bindAppleId();
  LoginContext.updateLoginInfo({userInfo: {bindApple: 1}});
}

export async function unbind() {
  await AppleLogin.unbindAppleId();
  LoginContext.updateLoginInfo({userInfo: {bindApple: 0}});
}
