/*
 * Logs in with QQ, and binds QQ to the account or unbinds it. Login and bind both get credentials
 * from `signOn`, which first makes sure that QQ is there, and send them to the service. The
 * binding flag in the login info changes only after the service has accepted.
 */
import {ask} from '../../network/ask.ts';
import {NoKit} from '../../platform/NoKit.ts';
import {qq} from '../../platform/qq.ts';
import {t} from '../../shell/I18n.ts';
import {Toast} from '../../shell/Toast.ts';
import {asOwner} from '../asOwner.ts';
import {LoginContext} from '../LoginContext.ts';
import {noPush} from '../logins.ts';
import {loginModule} from '../LoginType.ts';

export async function login() {
  // The order of the spreads decides who wins: `noPush` comes last, so its empty `token` and
  // `tokenBrand` replace fields of the same name in the credentials.
  const fields = {needBindPhone: 'needBindPhone', ...(await signOn()), ...noPush};
  return ask(loginModule, 'qqLogin', fields, {busy: true, tells: false});
}

export async function bind() {
  const fields = {...(await signOn()), ...noPush};
  await asOwner(() => ask(loginModule, 'bindQQ', fields, {busy: true, tells: false, logsIn: true}));
  LoginContext.updateLoginInfo({userInfo: {bindQQ: 1}});
}

export async function unbind() {
  await ask(loginModule, 'unbindQQ', {}, {busy: true, tells: false, logsIn: true});
  LoginContext.updateLoginInfo({userInfo: {bindQQ: 0}});
}

/**
 * Tells a build without the QQ kit from a phone without QQ, then rejects with nothing, since the
 * user has been told.
 */
function refuse(error: unknown) {
  Toast.show(error instanceof NoKit ? '这个版本还不能使用 QQ' : t('ModuleLogin.Login.QQUninstalled'));
  return Promise.reject();
}

/**
 * Only a failed installation check gets a toast here; a failure of the sign-on itself goes to the
 * caller as it is. The user id is sent twice, as `userid` and as `openid`.
 */
async function signOn() {
  await qq.checkInstalled().catch(refuse);
  const credentials = await qq.singleSignOn();
  return {...credentials, openid: credentials.userid};
}
