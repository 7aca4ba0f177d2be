import {StatusIndicator} from '../../network/indicators.ts';
import {LoginContext} from '../LoginContext.ts';

type Callbacks = {onLoginStart?(): void; closeCallback?(): void};

let lockOneClickLogin = false;

/** Logs in with the number of the phone's own card. No carrier offers it to us, so each request ends at the login page. */
export const OneClickLogin = {
  init() {},
  preLogin: () => void OneClickLogin.checkEnvAvailable(),
  checkEnvAvailable: async () => false,

  toLoginPage: (onLoginStart?: () => void, closeCallback?: () => void, _hidden: string[] = []) =>
    request({onLoginStart, closeCallback}),
  toLoginPopup: (onLoginStart?: () => void) => request({onLoginStart}),
};

export const init = () => OneClickLogin.init();

export const login = (popup = false, onLoginStart?: () => void, closeCallback?: () => void, hidden: string[] = []) =>
  popup ? OneClickLogin.toLoginPopup(onLoginStart) : OneClickLogin.toLoginPage(onLoginStart, closeCallback, hidden);

/** Always fails, with the empty text when it has led to the login page. */
async function request({closeCallback}: Callbacks): Promise<never> {
  if (lockOneClickLogin) return Promise.reject();
  lockOneClickLogin = true;
  await OneClickLogin.checkEnvAvailable();
  StatusIndicator.hide();
  lockOneClickLogin = false;
  closeCallback?.();
  LoginContext.toLoginPage();
  return Promise.reject('');
}
