import {LoginContext} from './LoginContext.ts';
import {LoginManager} from './LoginManager.ts';
import {LoginState, type UserInfo} from './loginStore.ts';

const {SUCCESS, LOGGING} = LoginState;

/** The functions of the login that pages need most often. */
export const {
  autoLogin,
  qqLogin,
  wxLogin,
  appleLogin,
  accountLogin,
  phoneRegister,
  passwordRetrieval,
  passwordRetrievalByMail,
  toLoginPage,
  isLoginUser,
  checkFormat,
  getMailCode,
  initAutoLogin,
  manualUpdateUser,
  toLogout,
  checkLogin,
} = LoginManager;

export const codeLogin = (phoneNumber: string, code: string) => LoginManager.codeLogin(phoneNumber, code);
export const getDynamicCode = (phoneNumber: string) => LoginManager.getDynamicCode(phoneNumber);
export const toOneKeyLoginPage = () => LoginManager.toOneKeyLoginPage();
export const toOneKeyLoginDialog = () => LoginManager.toOneKeyLoginDialog();
export const addLoginCallback = (callback: Parameters<typeof LoginManager.addLoginStateCallback>[1]) =>
  LoginManager.addLoginStateCallback(SUCCESS, callback);

/** The logged user's profile, or the guest's. */
export const getLoginUserInfo = (): UserInfo => LoginManager.getLoginUser().userInfo;
export const isOnline = () => LoginManager.isLogged();

/** 1 logged in, -1 a login is under way, 0 neither. */
export function getOnlineState() {
  const state = LoginManager.getLoginState();
  return state === SUCCESS ? 1 : state === LOGGING ? -1 : 0;
}
export {getOnlineState as getLoginState};

/** The identity that the phone keeps, already before the automatic login; fails when there is none. */
export const getUserIdentity = async () => (await stored()).userIdentity;
export const getUserInfo = async () => (await stored()).userInfo;

/** Forgets the login on this phone alone. */
export const cancellation = () => LoginContext.clearUser();

async function stored() {
  const info = await LoginManager.loadLocalUser();
  if (!info) throw new Error('Nobody has logged in on this phone');
  return info;
}
