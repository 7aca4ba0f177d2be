/*
 * Sets up the login once and hands the rest of the app the functions by which it learns who the
 * user is. Configuration comes first, then texts, then the functions, and last the listeners that
 * react to logins and logouts. A login loads the user's data and takes over what was bought
 * without an account; a logout empties the pooled stores.
 */
import {addBusLanguages, initI18n} from '../shell/I18n.ts';
import {emitter, ListenerManager} from '../shell/ListenerManager.ts';
import {provideLogin} from '../shell/login.ts';
import {addStorePool, cleanPool} from '../shell/storePool.ts';
import {bindEmail} from './loginActions.ts';
import {type LoginConfig, LoginConfigStore} from './LoginConfigStore.ts';
import {LoginContext, LoginEvent} from './LoginContext.ts';
import {loginManager} from './loginManager.ts';
import {LoginState} from './loginStore.ts';
import {LoginType} from './LoginType.ts';
import {en_US} from './texts/en_US.ts';
import {ja_JP} from './texts/ja_JP.ts';
import {zh_CN} from './texts/zh_CN.ts';
import {zh_TW} from './texts/zh_TW.ts';
import {followPurse} from './purse.ts';
import {touristStore} from './TouristStore.ts';
import {userZyDataStore} from './UserZyDataStore.ts';

async function takeOverPurse() {
  // The profile is fetched anew only if the handover reports success. A failed refresh is dropped,
  // since the listener that starts this does not wait for it.
  if (await touristStore.handOver()) await loginManager.manualUpdateUser().catch(() => {});
}

let started = false;

/** Gives the rest of the app its login. Comes before the first request that needs one; a second call does nothing. */
export function initLogin(config: Partial<LoginConfig>) {
  if (started) return;
  started = true;
  LoginConfigStore.init(config);
  loginManager.addLoginStateCallback(LoginState.SUCCESS, ({loginType}) => {
    if (loginType === LoginType.AUTO) bindEmail();
  });
  initI18n({zh_CN, zh_TW, en_US, ja_JP}, 'ModuleLogin');
  addBusLanguages({zh_CN: {imageCheck: {title: '安全验证', content: '拖动滑块完成拼图'}}});

  /** A user without an account may have bought something on this phone. */
  const identity = async () => {
    // An account's identity goes out as it is. Only for a guest is the tourist loaded, and it has
    // to be loaded before its identity is read.
    const own = await loginManager.identity();
    if (!LoginContext.isGuest(own?.uid)) return own;
    await touristStore.loadUser();
    return touristStore.getUserIdentity().loginData;
  };

  provideLogin({
    isLogged: LoginContext.isLogged,
    isLogging: LoginContext.isLogging,
    settled: loginManager.settled,
    userId: () => (LoginContext.isLogged() ? LoginContext.getLoginUid() : undefined),
    // `userId` knows a user only while they are logged in. This one goes on to ask the login
    // manager for an identity, and answers undefined if that is a guest's.
    async owner() {
      if (LoginContext.isLogged()) return LoginContext.getLoginUid();
      const uid = (await loginManager.identity())?.uid;
      return LoginContext.isGuest(uid) ? undefined : uid;
    },
    loginData: () => LoginContext.getUserIdentity().loginData,
    identity,
    groups: LoginContext.storedGroups,
    toLoginPage: LoginContext.toLoginPage,
    checkSession: loginManager.checkSession,
    cancellation: LoginContext.clearUser,
  });
  followPurse();
  addStorePool(userZyDataStore);
  // A push may mean that the user's record has changed, so the store catches up without anybody
  // waiting for it.
  emitter.addListener(ListenerManager.NAME.pushOpened, () => void userZyDataStore.catchUp());
  emitter.addListener(LoginEvent.LOGIN, isLogged => {
    if (!isLogged) cleanPool();
    // Pages all over the app ask what the user may do.
    else void userZyDataStore.getUserData();
    if (isLogged) void takeOverPurse();
  });
}
