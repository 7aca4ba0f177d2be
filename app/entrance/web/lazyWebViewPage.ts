import type {ComponentType} from 'react';
import {currentLogin} from '../../ground/shell/login.ts';
import {lazyPage} from '../../ground/shell/pages.ts';
import type {WebPageData} from './pageAddress.ts';

/** Overlays give it its `pageData`. */
export const WebViewPage: ComponentType<{pageData?: WebPageData}> = lazyPage(async () => {
  // Pages of ours are told who the user is. After a reload they would be faster than the login that the phone keeps.
  const [page] = await Promise.all([import('./WebViewPage.tsx'), currentLogin.settled()]);
  return page;
}, 'WebViewPage');
