import {emitter, ListenerManager} from '../shell/ListenerManager.ts';
import {router} from '../shell/router.ts';
import {type LoginInfo, LoginState, loginStore, type UserInfo} from './loginStore.ts';
import {LoginType} from './LoginType.ts';
import {storedLogin} from './storedLogin.ts';

declare module '../platform/emitter.ts' {
  interface Events {
    loginWithoutRefresh: boolean;
    userLeft: void;
    autoLoginSuccess: Partial<LoginInfo>;
    manualLoginSuccess: Partial<LoginInfo>;
  }
}

/** Names of events. */
export const LoginEvent = {
  /** Payload: true after each login, false at each logout. */
  LOGIN: ListenerManager.NAME.login,
  /** After each login that is no refresh. */
  LOGIN_WITHOUT_MANUAL: 'loginWithoutRefresh',
  /** After a logout by the user's own wish: somebody else may be next, and should find nothing half written. */
  LEFT: 'userLeft',
} as const;

type Part = {userInfo?: Partial<UserInfo>};

const isGuest = (uid: unknown) => !(Number(uid) > 1);
const thirdTypes: (LoginType | undefined)[] = [LoginType.WE_CHAT, LoginType.QQ];

function updateLoginInfo(info: Partial<LoginInfo>, replace: true): void;
function updateLoginInfo(info: Part, replace?: false): void;
function updateLoginInfo(info: Part | Partial<LoginInfo>, replace = false) {
  const present = loginStore.getUser();
  const next = replace ? (info as Partial<LoginInfo>) : {...present, userInfo: {...present.userInfo, ...info.userInfo}};
  loginStore.setUser(next);
  // Before the automatic login the guest stands in memory, while the last user's login waits in storage.
  if (replace || !isGuest(present.userInfo.userId)) storedLogin.write(next);
}

/** Says who the user is, and whether they are logged in. How that came about is the login manager's business. */
export const LoginContext = {
  updateLoginInfo,
  getLoginUser: () => loginStore.getUser().userInfo,
  getUserIdentity: () => loginStore.getUser().userIdentity,
  getLoginUid: () => loginStore.getUser().userInfo.userId,
  getNickname: () => loginStore.getUser().userInfo.nickName,
  getAvatar: () => loginStore.getUser().userInfo.avatar,
  getLoginState: () => loginStore.getLoginState(),
  isLogged: () => loginStore.getLoginState() === LoginState.SUCCESS,
  isLogging: () => loginStore.getLoginState() === LoginState.LOGGING,
  isGuest,
  /** True for ids that name no personal account. */
  isCommonUser: isGuest,
  isLoginUser: (userId: unknown) =>
    LoginContext.isLogged() && !isGuest(userId) && Number(userId) === LoginContext.getLoginUid(),
  isBoundPhone: () => !!loginStore.getUser().userInfo.phoneNum,
  isBoundEmail: () => !!loginStore.getUser().userInfo.email,
  isThirdLogin: () => thirdTypes.includes(loginStore.loginType),
  /** The login that the phone keeps: already at the start, before the automatic login. */
  getLocalInfo: () => storedLogin.read(),

  /** The groups of that login's user. */
  async storedGroups() {
    const stored = await storedLogin.read().catch(() => undefined);
    return readGroups(stored?.userIdentity?.groupIds);
  },

  clearUser() {
    storedLogin.remove();
    loginStore.setUser();
    loginStore.setLoginState(LoginState.IDLE);
    emitter.emit(LoginEvent.LOGIN, false);
  },

  toLoginPage: () => router.navigate('loginPage'),
};

/** A text that is no list counts as none. */
export function readGroups(groupIds: unknown): number[] {
  try {
    const groups = typeof groupIds === 'string' ? JSON.parse(groupIds) : groupIds;
    return Array.isArray(groups) ? groups : [];
  } catch {
    return [];
  }
}
