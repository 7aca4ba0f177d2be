/*
 * Sets up WeChat notices for the app: registers the texts and the lazily loaded page, and ties the
 * shared store to the login. Call `initWeChat` before the first login event, or that login loads
 * nothing.
 */
import {emitter, ListenerManager} from '../../ground/shell/ListenerManager.ts';
import {initI18n} from '../../ground/shell/I18n.ts';
import {initStackPages, lazyPage} from '../../ground/shell/pages.ts';
import {stripTexts, weChatTexts} from './texts.ts';
import {WeChatNoticeCommon} from './WeChatNoticeCommon.ts';

export {WeChatNoticeCommon} from './WeChatNoticeCommon.ts';
export {WeChatNoticeTips} from './WeChatNoticeTips.tsx';

declare module '../../ground/shell/pages.ts' {
  interface Pages {
    weChatNoticePage: void;
  }
}

/** News of the user's own reach them on WeChat, too. */
export function initWeChat() {
  initI18n({zh_CN: {bus: {weChatNotice: weChatTexts}, public: {weChatNotice: stripTexts}}});
  initStackPages({
    weChatNoticePage: {screen: lazyPage(() => import('./WeChatNoticePage.tsx'), 'WeChatNoticePage')},
  });
  // Logging out empties the store at once, so no flag outlives its user.
  emitter.addListener(ListenerManager.NAME.login, isLogged =>
    isLogged ? void WeChatNoticeCommon.load() : WeChatNoticeCommon.clean(),
  );
}
