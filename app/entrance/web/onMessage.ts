import {AccountType, LoginContext, loginManager} from '../../ground/account/index.ts';
import type {WebMessage} from '../../ground/platform/webPage.ts';
import {isNull} from '../../ground/shell/checks.ts';
import {Config} from '../../ground/shell/Config.ts';
import {isTargetApp} from '../../ground/shell/device.ts';
import {t} from '../../ground/shell/I18n.ts';
import {Log} from '../../ground/shell/Log.ts';
import {loggedIn} from '../../ground/shell/loggedIn.ts';
import {currentLogin} from '../../ground/shell/login.ts';
import {gotoNamed, leadTo} from '../../ground/shell/powers.ts';
import {downloadImgToAlbum} from '../updates/index.ts';
import {sharing, WXScene} from './sharing.ts';
import {isOwnPage} from './ownPages.ts';
import {PageUtil} from './PageUtil.ts';

type Orders = Record<string, (data: any) => unknown>;

/** The orders that a page may give. Any other name is a page to open. */
const orders: Orders = {
  async login({user, loginType}) {
    await loginManager.userLogin(user, loginType);
    await loginManager.manualUpdateUser().catch(LoginContext.clearUser);
  },

  async bind({principal, principalType}) {
    if (!currentLogin.isLogged()) return;
    if (principalType === AccountType.PHONE) LoginContext.updateLoginInfo({userInfo: {phoneNum: principal}});
    else if (principalType === AccountType.EMAIL)
      LoginContext.updateLoginInfo({userInfo: {email: principal, emailTime: Date.now()}});
    else return;
    // The page's words are only for the screen. The service's copy holds.
    await loginManager.manualUpdateUser();
  },

  share: ({shareType, shareData}) => sharing.use.shaer(shareType, shareData),
  webShare: ({shareData}) => sharing.use.shareWebPage(shareData),
  wechatFriend: picture => sharing.use.wechatImgShare(picture, WXScene.WXSceneSession),
  wechatTimeline: picture => sharing.use.wechatImgShare(picture, WXScene.WXSceneTimeline),

  async saveToAlbum(picture) {
    await downloadImgToAlbum(picture);
    Log.warn(t('public.webView.savePhoto'));
  },

  async toPage({pageName, pageParams}) {
    if (!pageParams?.needLogin) return gotoNamed(pageName === '咨询' ? '服务' : pageName, pageParams);
    if (await loggedIn()) return gotoNamed(pageName, pageParams);
  },
};

/** Takes a message that a web page has posted to the app, as JSON text {type, data, source}. */
export function onMessage({nativeEvent: {data: text, url}}: WebMessage, closePage: () => void) {
  const message = parse(text);
  if (!message?.type || (message.source && !isTargetApp(message.source))) return;
  const {type, data} = message;
  if (type === 'close') return closePage();
  // Any site can be shown here, but only ours may act for the user.
  if (!isOwnPage(url)) return;
  if (type === 'toHome') return leadTo(Config.homePage);
  if (isNull(data)) return;
  if (Object.hasOwn(orders, type)) void obey(orders[type], data);
  else PageUtil.toPage(type, data);
}

/** A page hears nothing back. The refusing code tells the user. */
async function obey(order: (data: any) => unknown, data: unknown) {
  try {
    await order(data);
  } catch {
    // Nothing is left to do.
  }
}

function parse(text: string): {type?: string; data?: unknown; source?: unknown} | undefined {
  try {
    const message = JSON.parse(text);
    return message && typeof message === 'object' ? message : undefined;
  } catch {
    return undefined;
  }
}
