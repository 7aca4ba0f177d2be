import {when} from 'mobx';
import {ask, Refused} from '../network/ask.ts';
import {waitUnderIndicator} from '../network/indicators.ts';
import {NETWORK_FAILURE} from '../network/request.ts';
import {whenFound} from '../network/whenFound.ts';
import {connectionNow, onConnected} from '../platform/connection';
import {isInForeground, onForegroundChange} from '../platform/foreground.ts';
import {t} from '../shell/I18n.ts';
import {emitter, ListenerManager} from '../shell/ListenerManager.ts';
import {gotoCheck, leadTo} from '../shell/powers.ts';
import {Toast} from '../shell/Toast.ts';
import {Config} from './Config.ts';
import {farewells} from './farewells.ts';
import {LoginContext, LoginEvent} from './LoginContext.ts';
import {logins, type Newcomer, type ThirdRegistration, wasAnswered} from './logins.ts';
import {type LoginInfo, LoginState, loginStore} from './loginStore.ts';
import {AccountType, LoginErrorCode, LoginType, ThirdPlatform} from './LoginType.ts';
import * as qq from './methods/qq.ts';
import * as weChat from './methods/weChat.ts';
import {neighbours} from './neighbours.ts';
import {storedLogin} from './storedLogin.ts';

/** Why a login failed: `code` is one of `LoginErrorCode`, or the service's own. */
export type LoginError = {code: number; msg?: string; data?: Record<string, unknown>};
export type LoginStateEvent = {
  loginState: LoginState;
  loginType?: LoginType;
  loginResult: {user: LoginInfo};
  loginError?: LoginError;
};
type StateCallback = (event: LoginStateEvent) => void;

/** A reply to any login. */
type LoginReply = {user?: Partial<LoginInfo>};

const UNKNOWN_ACCOUNT = ['account does not exist', '帐号不存在'];
const BAD_REPLY = 'updateUser异常:用户信息更新失败，检查服务端返回数据是否正常！';
const INDICATOR_TIME = 5000;
/** Milliseconds after which a login that nobody asked for is worth a word. */
const SLOW = 2000;
const STORAGE_PATIENCE = 1000;

/** Storage that doesn't answer holds up nobody for long. */
const stored = (writing: Promise<unknown>) =>
  Promise.race([writing, new Promise(done => setTimeout(done, STORAGE_PATIENCE))]);

/** The phone may keep a login that the service has not confirmed yet. */
let isAwaited = true;
/** That login, once it was read. Storage may fail a moment later, and whoever asks then would look like a guest. */
let awaited: Partial<LoginInfo> | undefined;

const loginStateCallbackMap = new Map<LoginState, StateCallback[]>();

/** Most starts need no sign: it would lie over a page that is still loading. Answers how to take it away. */
function showSlowLogin() {
  let hide = () => {};
  const show = () =>
    void (hide = waitUnderIndicator({text: t('ModuleLogin.Login.AutoLogging'), timeout: INDICATOR_TIME}));
  const wait = setTimeout(show, SLOW);
  return () => {
    clearTimeout(wait);
    hide();
  };
}

/** Runs every login, logout and refresh; nobody else changes the login state. */
export const loginManager = {
  addLoginStateCallback(state: LoginState, callback: StateCallback) {
    loginStateCallbackMap.set(state, [...(loginStateCallbackMap.get(state) ?? []), callback]);
  },

  /** Without a callback it removes all of the state. */
  removeLoginStateCallback(state: LoginState, callback?: StateCallback) {
    const left = callback ? (loginStateCallbackMap.get(state) ?? []).filter(known => known !== callback) : [];
    loginStateCallbackMap.set(state, left);
  },

  fireLoginStateEvent(loginState: LoginState, loginType?: LoginType, loginError?: LoginError) {
    const event = {loginState, loginType, loginResult: {user: loginStore.getUser()}, ...(loginError && {loginError})};
    for (const callback of loginStateCallbackMap.get(loginState) ?? []) callback(event);
  },

  /** Logs in with the login that the phone has kept. */
  async autoLogin() {
    if (isBusy()) return Promise.reject();
    loginManager.setLogging(LoginType.AUTO);
    let stored: Partial<LoginInfo> | undefined;
    try {
      stored = awaited = await LoginContext.getLocalInfo();
      isAwaited = !LoginContext.isGuest(stored?.userIdentity?.loginData.uid);
      if (!isInForeground() || !isAwaited || neighbours.isPaying()) {
        loginManager.setLoginIdle(LoginType.AUTO);
        return Promise.reject();
      }
    } catch (failure) {
      isAwaited = false;
      loginManager.setLoginIdle(LoginType.AUTO);
      logInLater();
      return Promise.reject(failure);
    }
    const hide = showSlowLogin();
    await loginManager
      .handleLoginResult(confirmed(stored!), LoginType.AUTO)
      .catch(() => Promise.reject())
      .finally(hide);
  },

  /**
   * Waits for the login that is under way, and tries the kept one again where the service has said nothing about it. False, after
   * a word to the user, when it still doesn't.
   */
  async settled() {
    if (isAwaited) void loginManager.autoLogin().catch(() => {});
    await when(() => !LoginContext.isLogging());
    if (isAwaited && isInForeground()) Toast.show(NETWORK_FAILURE);
    return !isAwaited;
  },

  /** The logged user's identity, or the one of the login that is awaited. */
  async identity() {
    if (LoginContext.isLogged() || !isAwaited) return LoginContext.getUserIdentity().loginData;
    const stored = await LoginContext.getLocalInfo().catch(() => awaited);
    return stored?.userIdentity?.loginData;
  },

  /** Takes a login that one of our own web pages made. */
  userLogin(user: Partial<LoginInfo> | undefined, loginType: LoginType) {
    if (user && !LoginContext.isLogged()) return loginManager.handleLoginResult(Promise.resolve({user}), loginType);
  },

  async accountLogin(principal: string, password: string, accountType: AccountType) {
    if (isBusy()) return Promise.reject();
    const {PHONE, EMAIL, ACCOUNT} = LoginType;
    loginManager.setLogging(
      accountType === AccountType.PHONE ? PHONE : accountType === AccountType.EMAIL ? EMAIL : ACCOUNT,
    );
    return loginManager.handleLoginResult(logins.byPassword(principal, password, accountType), ACCOUNT);
  },

  /** With a password it makes the account. */
  async codeLogin(principal: string, code: string, accountType: AccountType, newcomer?: Newcomer) {
    if (isBusy()) return Promise.reject();
    const loginType = accountType === AccountType.PHONE ? LoginType.PHONE : LoginType.EMAIL;
    loginManager.setLogging(loginType);
    return loginManager.handleLoginResult(logins.byCode(principal, code, accountType, newcomer), loginType);
  },

  qqLogin: () => thirdLogin(LoginType.QQ, qq.login),
  wxLogin: () => thirdLogin(LoginType.WE_CHAT, weChat.login),

  async manualUpdateUser() {
    if (!LoginContext.isLogged()) return;
    const userId = LoginContext.getLoginUid();
    const {user} = await ask('user', 'loadUser').catch(() => Promise.reject());
    // The user may have logged out meanwhile, or be somebody else by now.
    if (!LoginContext.isLoginUser(userId) || user?.userInfo?.userId !== userId) return;
    const present = LoginContext.getUserIdentity();
    const {loginData = present.loginData, groupIds = present.groupIds} = user.userIdentity ?? {};
    loginManager.setLogin({...user, userIdentity: {loginData, groupIds}}, LoginType.REFRESH);
  },

  async thirdRegister(registration: ThirdRegistration) {
    const loginType = thirdTypes[Number(registration.platform)];
    if (!loginType) return Promise.reject();
    return loginManager.handleLoginResult(logins.register(registration), loginType);
  },

  async handleLoginResult(request: Promise<LoginReply>, loginType: LoginType) {
    let user: LoginReply['user'];
    try {
      ({user} = (await request) ?? {});
    } catch (failure) {
      loginManager.setLoginError(loginType, toLoginError(failure), !wasAnswered(failure));
      return Promise.reject(failure);
    }
    if (user && !LoginContext.isCommonUser(user.userInfo?.userId)) {
      // A user who reads that they are in may close the app at once.
      if (loginType !== LoginType.AUTO) await stored(storedLogin.keep(user));
      return loginManager.setLogin(user, loginType);
    }
    loginManager.setLoginError(loginType, {code: LoginErrorCode.UNKNOWN});
    if (loginType !== LoginType.AUTO) showBadReply();
    return Promise.reject();
  },

  /**
   * The service has found no user in a request. When the session is over there, it ends here too, and the user is told once,
   * however many requests were refused: those who have pressed something are about to log in again.
   */
  checkSession(isPressed = true) {
    hasPressed ||= isPressed;
    sessionCheck ??= endLostSession().finally(() => {
      sessionCheck = undefined;
      hasPressed = false;
    });
    return sessionCheck;
  },

  /** It ends here at once, also without a network, and at the service as soon as that hears of it. */
  async logout() {
    const {loginData} = LoginContext.getUserIdentity();
    // A user who reads that they are out may close the app at once, and somebody else open it.
    storedLogin.remove();
    await stored(Promise.all([storedLogin.written(), farewells.keep(loginData)]));
    LoginContext.clearUser();
    emitter.emit(LoginEvent.LEFT);
    void farewells.send(loginData);
  },

  setLoginIdle(loginType: LoginType) {
    loginStore.setLoginState(LoginState.IDLE, loginType);
    loginManager.fireLoginStateEvent(LoginState.IDLE, loginType);
  },

  setLogging(loginType: LoginType) {
    loginStore.setLoginState(LoginState.LOGGING, loginType);
    loginManager.fireLoginStateEvent(LoginState.LOGGING, loginType);
  },

  /** `isUnanswered`: the service never said no, so the stored login stays for the next try. */
  setLoginError(loginType: LoginType, error: LoginError, isUnanswered = false) {
    if (loginType === LoginType.AUTO) {
      // Another way in was faster, and this failure is not about its user.
      if (LoginContext.isLogged()) return;
      isAwaited = isUnanswered;
      loginStore.setUnanswered(isUnanswered);
      if (isUnanswered) whenFound(comeBack);
      else LoginContext.clearUser();
      return loginManager.setLoginIdle(loginType);
    }
    loginStore.setLoginState(LoginState.ERROR, loginType);
    loginManager.fireLoginStateEvent(LoginState.ERROR, loginType, error);
  },

  setLogin(user: Partial<LoginInfo>, loginType: LoginType) {
    isAwaited = isEndTold = false;
    loginStore.setUnanswered(false);
    const before = JSON.stringify(LoginContext.getLoginUser());
    LoginContext.updateLoginInfo(user, true);
    loginStore.setLoginState(LoginState.SUCCESS, loginType);
    const isRefresh = loginType === LoginType.REFRESH;
    // Half the app asks for its own things after a login: a refresh is none.
    if (!isRefresh) emitter.emit(LoginEvent.LOGIN, true);
    loginManager.fireLoginStateEvent(LoginState.SUCCESS, loginType);
    if (isRefresh) {
      if (JSON.stringify(LoginContext.getLoginUser()) !== before) emitter.emit(ListenerManager.NAME.userDataUpdated);
      return;
    }
    emitter.emit(LoginEvent.LOGIN_WITHOUT_MANUAL, true);
    const {autoLoginSuccess, manualLoginSuccess} = ListenerManager.NAME;
    emitter.emit(loginType === LoginType.AUTO ? autoLoginSuccess : manualLoginSuccess, user);
  },

  /** The service has ended the session. A request to end it could only come late, and end the next one. */
  logoutHint(content?: string) {
    LoginContext.clearUser();
    tellOfEnd(content);
  },

  /** Logs in now, and tries again whenever the app comes to the front or finds a connection. */
  initAutoLogin() {
    void farewells.send();
    comeBack();
    onForegroundChange(comeBack);
    onConnected(comeBack);
  },
};

const comeBack = () => void loginManager.autoLogin().then(tellOfReturn, () => {});

let sessionCheck: Promise<void> | undefined;
/** The user has pressed something that waits for the check. */
let hasPressed = false;

async function endLostSession() {
  if (!LoginContext.isLogged()) return;
  const userId = LoginContext.getLoginUid();
  const isOver = await ask('user', 'loadUser').then(() => false, wasAnswered);
  // The refused request may be from before this login.
  if (!isOver || !LoginContext.isLoginUser(userId)) return;
  LoginContext.clearUser();
  if (hasPressed) Toast.show(t('public.loginManager.logoutContent'));
  else tellOfEnd();
}

/** The user has read that their session has ended, and hasn't logged in since. */
let isEndTold = false;

/** A notice that the session was ended elsewhere. Its button leads home, where guests can go on. */
function tellOfEnd(content = t('public.loginManager.logoutContent')) {
  if (isEndTold) return;
  isEndTold = true;
  neighbours.showNotice({
    title: t('public.loginManager.logoutTitle'),
    content,
    button: t('public.loginManager.confirm'),
    onPress() {
      if (Config.homePage) leadTo(Config.homePage);
    },
  });
}

let isReturnTold = false;

/** The service hears once in a run of the app that its user is back. */
function tellOfReturn() {
  if (!isReturnTold)
    ask('publicPaiPan', 'getOfferPrompt').then(
      () => (isReturnTold = true),
      () => {},
    );
}

let opening: Promise<void> | undefined;

/** Nobody can say yet whether the phone keeps a login. Until its storage opens the user goes on as a guest. */
function logInLater() {
  opening ??= storedLogin.readable().then(() => {
    opening = undefined;
    comeBack();
  });
}

const thirdTypes: Record<number, LoginType | undefined> = {
  [ThirdPlatform.QQ]: LoginType.QQ,
  [ThirdPlatform.WECHAT]: LoginType.WE_CHAT,
  [ThirdPlatform.APPLE]: LoginType.APPLE,
};

function thirdLogin(loginType: LoginType, request: () => Promise<LoginReply>) {
  loginManager.setLogging(loginType);
  return loginManager.handleLoginResult(request(), loginType);
}

/**
 * Without a network the login that the phone keeps is as good as any: its user reads what the phone has kept for them. The
 * service looks at it with the next request that reaches it.
 */
const confirmed = (stored: Partial<LoginInfo>): Promise<LoginReply> =>
  logins.kept().catch(async failure => {
    if (wasAnswered(failure) || (await connectionNow()).isConnected) throw failure;
    return {user: stored};
  });

const isBusy = () => LoginContext.isLogging() || LoginContext.isLogged();

function toLoginError(failure: unknown): LoginError {
  const {code = LoginErrorCode.UNKNOWN, message: msg, data} = failure instanceof Refused ? failure : {};
  return {code: UNKNOWN_ACCOUNT.includes(msg ?? '') ? LoginErrorCode.ACCOUNT_NOT_EXIST : code, msg, data};
}

function showBadReply() {
  gotoCheck('errorPage', undefined, {errorType: 'networkException', errorInfo: BAD_REPLY}).catch(() => {});
}
