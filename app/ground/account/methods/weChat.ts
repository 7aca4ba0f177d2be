/*
 * Binds WeChat to the account and unbinds it, while its login is refused outright. Binding trades
 * a code from WeChat's sign-on for the service's consent, and the flag in the login info follows
 * only then.
 */
import {ask} from '../../network/ask.ts';
import {NoKit} from '../../platform/NoKit.ts';
import {weChat} from '../../platform/weChat';
import {t} from '../../shell/I18n.ts';
import {Toast} from '../../shell/Toast.ts';
import {asOwner} from '../asOwner.ts';
import {LoginContext} from '../LoginContext.ts';
import {noPush} from '../logins.ts';
import {loginModule} from '../LoginType.ts';

/** Logging in with WeChat is not offered: callers hear that WeChat is missing. */
export const login = (): Promise<never> => refuse();

export async function bind() {
  // `refuse` rejects in its turn, so a failed sign-on ends `bind` here. A sign-on that resolves
  // without a code ends on the next line, without a toast.
  const code = await weChat.signOn().catch(refuse);
  if (!code) return Promise.reject();
  await asOwner(() => ask(loginModule, 'bindWX', {code, ...noPush}, {busy: true, tells: false, logsIn: true}));
  LoginContext.updateLoginInfo({userInfo: {bindWX: 1}});
}

export async function unbind() {
  await ask(loginModule, 'unbindWX', {}, {busy: true, tells: false, logsIn: true});
  LoginContext.updateLoginInfo({userInfo: {bindWX: 0}});
}

/**
 * Login calls this without an error. Undefined is no NoKit, so the text about missing WeChat
 * appears.
 */
function refuse(error?: unknown) {
  Toast.show(error instanceof NoKit ? '这个版本还不能使用微信' : t('ModuleLogin.Login.WxUninstalled'));
  return Promise.reject();
}
