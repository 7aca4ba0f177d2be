import type {ComponentType} from 'react';
import {openBindingPage, provideBindingPage} from '../../ground/network/forcedBinding.ts';
import {emitter} from '../../ground/shell/ListenerManager.ts';
import {currentLogin} from '../../ground/shell/login.ts';
import {AccessType, initStackPages, lazyPage} from '../../ground/shell/pages.ts';
import type {WebPageData} from './pageAddress.ts';
import {WebViewPageUtil} from './WebViewPageUtil.ts';

export {isOwnPage} from './ownPages.ts';
export type {WebPageData} from './pageAddress.ts';
export {webAddress} from './pageAddress.ts';
export {PageType, PageUtil, type ShopTarget} from './PageUtil.ts';
export {sharing} from './sharing.ts';
export {WebViewPageUtil} from './WebViewPageUtil.ts';

declare module '../../ground/shell/pages.ts' {
  interface Pages {
    webViewPage: WebPageData;
  }
}

/** Overlays give it its `pageData`. */
export const WebViewPage: ComponentType<{pageData?: WebPageData}> = lazyPage(async () => {
  // Pages of ours are told who the user is. After a reload they would be faster than the login that the phone keeps.
  const [page] = await Promise.all([import('./WebViewPage.tsx'), currentLogin.settled()]);
  return page;
}, 'WebViewPage');

/** Lets every part of the app show web pages. Guests see them too: agreements, help, and what a login asks for. */
export function initWeb() {
  initStackPages({
    webViewPage: {screen: WebViewPage, access: AccessType.ANON},
  });
  provideBindingPage({open: WebViewPageUtil.gotoWebViewPage});
  emitter.addListener('forcedBindingUserInfo', ({forcedBindingType}) => openBindingPage(forcedBindingType));
}
