import type {ActionName, Params, Reply} from '../network/contract.ts';
import {HttpConnection} from '../network/HttpConnection.ts';
import type {QQCredentials} from '../platform/qq.ts';
import {AccountType, loginModule} from './LoginType.ts';

type Name = ActionName<typeof loginModule>;
type Fields<A extends Name> = Params<typeof loginModule, A>;
type Answer<A extends Name> = Promise<Reply<typeof loginModule, A>>;
type Post = (module: string, action: string, fields: object) => Promise<any>;

/** What "bindPhone" takes: the `data` of the refused login, with the new account's address, code and password. */
export type ThirdRegistration = Fields<'bindPhone'>;

const needBindPhone = 'needBindPhone';
const WECHAT_TOKEN = 'https://api.weixin.qq.com/sns/oauth2/access_token';

/** Every login and binding says where pushed items would go; they come over our own socket, so both fields are empty. */
export async function postLogin<A extends Name>(client: HttpConnection, action: A, fields: Fields<A>): Answer<A> {
  const all = {...(fields as object), ...(await LoginModel.getLoginToken())};
  return (client.post as Post).call(client, loginModule, action, all);
}

/** The login requests that are nobody's own method. */
export const LoginModel = {
  getLoginToken: async () => ({token: '', tokenBrand: ''}),

  doRequest: <A extends Name>(action: A, fields: Fields<A>, isRequireLogin = false): Answer<A> =>
    postLogin(HttpConnection.create().setRequireLogin(isRequireLogin), action, fields),

  /** Asks WeChat itself, with nothing of ours in the request. */
  async withWxAccessToken<T>(appid: string, secret: string, code: string, send: (token: object) => Promise<T>) {
    const query = new URLSearchParams({appid, secret, code, grant_type: 'authorization_code'});
    const reply = await fetch(`${WECHAT_TOKEN}?${query}`);
    return send(await reply.json());
  },

  weChatLogin: (appid: string, secret: string, code: string) =>
    LoginModel.withWxAccessToken(appid, secret, code, token =>
      LoginModel.doRequest('wxLogin', {needBindPhone, ...token}),
    ),
  qqLogin: (credentials: QQCredentials) => LoginModel.doRequest('qqLogin', {needBindPhone, ...credentials}),
  oneClickLogin: (oneKeyToken: string) => LoginModel.doRequest('oneKeyLogin', {oneKeyToken}),
  thirdRegister: (registration: ThirdRegistration) => LoginModel.doRequest('bindPhone', registration),
  logout: () => HttpConnection.create().post(loginModule, 'logOut'),
  /** Our service asks WeChat whose code this is. */
  bindWx: (code: string) => LoginModel.doRequest('bindWX', {code}, true),
  bindQQ: (credentials: QQCredentials) => LoginModel.doRequest('bindQQ', credentials, true),
  getDeviceVerifyCode: (phone: string, email: string) =>
    HttpConnection.create().setRequireLogin(false).post(loginModule, 'getDeviceVerifyCode', {phone, email}),
  verifyDevice: (code: string, phone: string, email: string) =>
    HttpConnection.create().setRequireLogin(false).post(loginModule, 'verifyDevice', {code, phone, email}),
};

/** The password login. The login page shows that it waits and why it failed, so the client doesn't. */
export function login(principal: string, password: string, accountType: AccountType = AccountType.ACCOUNT) {
  const field =
    accountType === AccountType.PHONE ? 'phoneNumber' : accountType === AccountType.EMAIL ? 'email' : 'account';
  const client = HttpConnection.create().setRequireLogin(false).setShowState(false);
  return postLogin(client, 'passwordLogin', {[field]: principal, password});
}
