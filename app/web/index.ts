import {provideBindingPage} from '../network/forcedBinding.ts';
import {AccessType, initStackPages, lazyPage} from '../shell/pages.ts';
import {WebViewPageUtil} from './WebViewPageUtil.ts';

export {isOwnPage} from './ownPages.ts';
export type {WebPageData} from './pageAddress.ts';
export {webAddress} from './pageAddress.ts';
export {PageType, PageUtil, type ShopTarget} from './PageUtil.ts';
export {sharing} from './sharing.ts';
export {WebViewPageUtil} from './WebViewPageUtil.ts';

/** Lets every part of the app show web pages. Guests see them too: agreements, help, and what a login asks for. */
export function initWeb() {
  initStackPages({
    webViewPage: {screen: lazyPage(() => import('./WebViewPage.tsx'), 'WebViewPage'), access: AccessType.ANON},
  });
  provideBindingPage({open: WebViewPageUtil.gotoWebViewPage});
}
