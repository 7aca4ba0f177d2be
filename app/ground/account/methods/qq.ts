import {HttpConnection} from '../../network/HttpConnection.ts';
import {qq} from '../../platform/qq.ts';
import {t} from '../../shell/I18n.ts';
import {Toast} from '../../shell/Toast.ts';
import {asOwner} from '../asOwner.ts';
import {LoginContext} from '../LoginContext.ts';
import {LoginModel} from '../LoginModel.ts';
import {loginModule} from '../LoginType.ts';

export const isQQInstalled = () =>
  qq.checkInstalled().then(
    () => true,
    () => false,
  );

export const login = async () => LoginModel.qqLogin(await signOn());

export async function bind() {
  const credentials = await signOn();
  await asOwner(() => LoginModel.bindQQ(credentials));
  LoginContext.updateLoginInfo({userInfo: {bindQQ: 1}});
}

export async function unbind() {
  await HttpConnection.create().post(loginModule, 'unbindQQ');
  LoginContext.updateLoginInfo({userInfo: {bindQQ: 0}});
}

async function signOn() {
  if (!(await isQQInstalled())) {
    Toast.show(t('ModuleLogin.Login.QQUninstalled'));
    return Promise.reject();
  }
  const credentials = await qq.singleSignOn();
  return {...credentials, openid: credentials.userid};
}
