import {loginManager, OneClickLogin} from '../../ground/account/index.ts';

/** The login with the number of the phone's own card. A phone without one gets the ordinary login page. */
export const OneKeyLogin = {
  init: () => OneClickLogin.init(),
  /** Gets it ready before anyone asks for it. */
  preLogin: () => OneClickLogin.preLogin(),
  toLoginPage(closeCallback?: () => void, list: string[] = []) {
    loginManager.oneClickLogin(false, closeCallback, list).catch(() => {});
  },
  openLoginDialog() {
    loginManager.oneClickLogin(true).catch(() => {});
  },
  checkEnvAvailable: () => OneClickLogin.checkEnvAvailable(),
};
