import {makeAutoObservable, observableRef} from 'mobx';
import type {Reply} from '../network/contract.ts';
import type {LoginData} from '../shell/login.ts';
import type {LoginType} from './LoginType.ts';

export const LoginState = {IDLE: 'idle', LOGGING: 'logging', SUCCESS: 'success', ERROR: 'error'} as const;
export type LoginState = (typeof LoginState)[keyof typeof LoginState];

type Sent = Reply<'loginAction', 'autoLogin'>['user']['userInfo'];
/** The user's profile. A guest has hardly any of it. `awaited` comes with the news of the purse. */
export type UserInfo = Partial<Sent> & Pick<Sent, 'userId' | 'nickName' | 'point4'> & {awaited?: number};
type UserIdentity = {
  loginData: LoginData & {version?: string};
  /** JSON text of a list of numbers; the guest's is the list itself. */
  groupIds: string | number[];
};
export type LoginInfo = {userInfo: UserInfo; userIdentity: UserIdentity};

/** Marks that nobody is logged in. Its fixed values are no credentials. */
export const tourist: LoginInfo = {
  userInfo: {nickName: '游客用户', userId: 1, point4: 0},
  userIdentity: {
    groupIds: [111],
    loginData: {autoLoginToken: 'Guest', jsessionId: 'guest', hash: 'xxx', version: '1.1', uid: 1},
  },
};

class LoginStore {
  loginState: LoginState = LoginState.IDLE;
  /** Replaced at each change. The request client renews `jsessionId` inside it, which nothing on the screen shows. */
  user: LoginInfo = guest();
  loginType: LoginType | undefined;
  /** The phone keeps a login, and the service has given no answer about it. Whose it is hasn't logged out. */
  isUnanswered = false;

  constructor() {
    makeAutoObservable(this, {user: observableRef, loginType: false});
  }

  setLoginState(loginState: LoginState, loginType?: LoginType) {
    this.loginState = loginState;
    this.loginType = loginType;
  }

  setUnanswered(isUnanswered: boolean) {
    this.isUnanswered = isUnanswered;
  }

  getLoginState() {
    return this.loginState;
  }

  setUser(info?: Partial<LoginInfo>) {
    const {userInfo, userIdentity} = guest();
    this.user = {userInfo: info?.userInfo ?? userInfo, userIdentity: info?.userIdentity ?? userIdentity};
  }

  getUser() {
    return this.user;
  }
}

export type {LoginStore};
export const loginStore = new LoginStore();

/** A copy, so that a change of the record in place doesn't change what a guest is. */
function guest(): LoginInfo {
  const {userInfo, userIdentity} = tourist;
  return {userInfo: {...userInfo}, userIdentity: {...userIdentity, loginData: {...userIdentity.loginData}}};
}
