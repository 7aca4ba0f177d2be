import {HttpConnection} from '../../network/HttpConnection.ts';
import {weChat} from '../../platform/weChat';
import {t} from '../../shell/I18n.ts';
import {Toast} from '../../shell/Toast.ts';
import {asOwner} from '../asOwner.ts';
import {LoginContext} from '../LoginContext.ts';
import {LoginModel} from '../LoginModel.ts';
import {loginModule} from '../LoginType.ts';

/** Logging in with WeChat is not offered: callers hear that WeChat is missing. */
export const isWxInstalled = async () => false;
export const init = () => {};
export const login = (): Promise<never> => refuse();

export async function bind() {
  const code = await weChat.signOn().catch(refuse);
  if (!code) return Promise.reject();
  await asOwner(() => LoginModel.bindWx(code));
  LoginContext.updateLoginInfo({userInfo: {bindWX: 1}});
}

export async function unbind() {
  await HttpConnection.create().post(loginModule, 'unbindWX');
  LoginContext.updateLoginInfo({userInfo: {bindWX: 0}});
}

function refuse() {
  Toast.show(t('ModuleLogin.Login.WxUninstalled'));
  return Promise.reject();
}
