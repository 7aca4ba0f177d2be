import {ask} from '../network/ask.ts';
import {onForegroundChange} from '../platform/foreground.ts';
import {onConnected} from '../platform/connection';
import {t} from '../shell/I18n.ts';
import {Log} from '../shell/Log.ts';
import * as api from './accountApi.ts';
import {LoginContext, readGroups} from './LoginContext.ts';
import {loginManager, tellOfEnd} from './loginCore.ts';
import type {UserInfo} from './loginStore.ts';
import {AccountType} from './LoginType.ts';
import type {CodeLoginFields} from './methods/code.ts';
import {withLogin} from './requireLogin.ts';

export {LoginEvent, LoginState} from './LoginContext.ts';
export {LoginType} from './LoginType.ts';

let isCheckYingQi = false;

/** What the rest of the app asks of the login. */
export const LoginManager = {
  addLoginStateCallback: loginManager.addLoginStateCallback,
  removeLoginStateCallback: loginManager.removeLoginStateCallback,

  phoneRegister: (phoneNumber: string, code: string, password: string, nickName: string) =>
    LoginManager.codeLogin(phoneNumber, code, {type: 'Register', nickName, password}),
  thirdRegister: (
    phoneNumber: string,
    code: string,
    password: string,
    nickName: string,
    avatar: string,
    uid: string,
    platform: number,
  ) =>
    LoginManager.handleLoginResult(
      loginManager.thirdRegister({phoneNumber, code, password, nickName, avatar, uid, platform}),
    ),
  autoLogin: () => LoginManager.handleLoginResult(loginManager.autoLogin()),
  accountLogin: (account: string, password: string) =>
    LoginManager.handleLoginResult(loginManager.accountLogin(account, password)),
  emailLogin: (email: string, password: string) =>
    LoginManager.handleLoginResult(loginManager.accountLogin(email, password, AccountType.EMAIL)),
  codeLogin: (principal: string, code: string, options?: CodeLoginFields & {accountType?: AccountType}) =>
    LoginManager.handleLoginResult(loginManager.codeLogin(principal, code, options)),
  qqLogin: () => LoginManager.handleLoginResult(loginManager.qqLogin()),
  wxLogin: () => LoginManager.handleLoginResult(loginManager.wxLogin()),
  appleLogin: () => LoginManager.handleLoginResult(loginManager.appleLogin()),

  passwordRetrieval: (phoneNumber: string, code: string, password: string) =>
    tellReset(api.passwordRetrieval(phoneNumber, code, password)),
  passwordRetrievalByMail: (mail: string, code: string, password: string) =>
    tellReset(api.passwordRetrievalByMail(mail, code, password)),

  toLogout(onOk?: () => void, onFail?: (failure: unknown) => void) {
    loginManager.logout().then(onOk, onFail ?? (() => {}));
  },

  /** The service has ended the session. A request to end it could only come late, and end the next one. */
  logoutHint(content?: string) {
    LoginContext.clearUser();
    tellOfEnd(content);
  },

  toLoginPage: (..._ignored: unknown[]) => LoginContext.toLoginPage(),
  toOneKeyLoginPage(closeCallback?: () => void, hidden: string[] = []) {
    loginManager.oneClickLogin(false, closeCallback, hidden).catch(() => {});
  },
  toOneKeyLoginDialog() {
    loginManager.oneClickLogin(true).catch(() => {});
  },

  manualUpdateUser: loginManager.manualUpdateUser,
  refreshUserInfo: (userInfo: Partial<UserInfo>) => LoginContext.updateLoginInfo({userInfo}),
  updateLocalUserInfo: (nickName: string) => loginManager.updateUser({nickName}),
  updateLocalUserInfoAvatar: (avatar: string) => loginManager.updateUser({avatar}),

  async handleLoginResult(request: Promise<unknown>) {
    await request;
    LoginManager.checkPrompt();
  },

  getLoginUser: LoginContext.getLoginInfo,
  getLoginState: LoginContext.getLoginState,

  /** Hands the login to web pages. */
  getCookie() {
    const {jsessionId, hash, uid} = LoginContext.getUserIdentity().loginData;
    return `JSESSIONID=${jsessionId};bbsUserHash=${hash};bbsUserId=${uid};bbsAutoLogin=1`;
  },

  async getGroups() {
    const stored = await LoginContext.getLocalInfo().catch(() => undefined);
    return readGroups(stored?.userIdentity?.groupIds);
  },

  isLogged: LoginContext.isLogged,
  getLoginUid: LoginContext.getLoginUid,
  isGuest: LoginContext.isGuest,
  isLoginUser: LoginContext.isLoginUser,
  isAdmin: LoginContext.isAdmin,

  checkLogin: withLogin((action: () => void) => action()),

  loadLocalUser: LoginContext.getLocalInfo,
  isAccount: api.isAccount,
  checkFormat: api.checkFormat,
  getDynamicCode: api.getDynamicCode,
  getMailCode: api.getMailCode,

  /** Logs in now, and tries again whenever the app comes to the front or finds a connection. */
  initAutoLogin() {
    const attempt = () => void LoginManager.autoLogin().catch(() => {});
    attempt();
    onForegroundChange(attempt);
    onConnected(attempt);
  },

  /** Follows a login until it has worked once in the app's run. */
  checkPrompt() {
    if (isCheckYingQi) return;
    ask('publicPaiPan', 'getOfferPrompt').then(
      () => (isCheckYingQi = true),
      () => {},
    );
  },

  checkBingPhone: LoginContext.isBoundPhone,
};

async function tellReset(reset: Promise<unknown>) {
  try {
    await reset;
  } catch (failure) {
    Log.warn(t('public.loginManager.resetPwdFail'));
    throw failure;
  }
  Log.warn(t('public.loginManager.resetPwdSuccess'));
}
