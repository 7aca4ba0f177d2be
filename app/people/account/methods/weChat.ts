import {HttpConnection} from '../../../ground/network/HttpConnection.ts';
import {t} from '../../../ground/shell/I18n.ts';
import {Toast} from '../../../ground/shell/Toast.ts';
import {LoginContext} from '../LoginContext.ts';
import {loginModule} from '../LoginType.ts';

/** Signing on with WeChat is not offered: whoever asks for it hears that WeChat is missing. */
export const isWxInstalled = async () => false;
export const init = () => {};
export const login = (): Promise<never> => refuse();
export const bind = (): Promise<never> => refuse();

export async function unbind() {
  await HttpConnection.create().post(loginModule, 'unbindWX');
  LoginContext.updateLoginInfo({userInfo: {bindWX: 0}});
}

function refuse() {
  Toast.show(t('ModuleLogin.Login.WxUninstalled'));
  return Promise.reject();
}
