import {provideToLogin} from '../../ground/account/index.ts';
import {provideBindingPage} from '../../ground/network/forcedBinding.ts';
import {AccessType, initStackPages} from '../../ground/shell/pages.ts';
import {openLink} from './openLink.tsx';
import type {WebPageData} from './pageAddress.ts';
import {WebViewPage} from './lazyWebViewPage.ts';
import {WebViewPageUtil} from './WebViewPageUtil.ts';

export {isOwnPage} from './ownPages.ts';
export {webAddress} from './pageAddress.ts';
export {PageType, PageUtil} from './PageUtil.ts';
export {sharing} from './sharing.ts';
export {WebViewPageUtil} from './WebViewPageUtil.ts';

declare module '../../ground/shell/pages.ts' {
  interface Pages {
    webViewPage: WebPageData;
  }
}

/** Lets every part of the app show web pages. Guests see them too: agreements, help, and what a login asks for. */
export function initWeb() {
  initStackPages({
    webViewPage: {screen: WebViewPage, access: AccessType.ANON},
  });
  provideToLogin({openLink});
  provideBindingPage({open: WebViewPageUtil.gotoWebViewPage});
}
