/*
 * Registers the sign-in page under `signPage`, without parameters and loaded on first use.
 */
import {initStackPages, lazyPage} from '../../ground/shell/pages.ts';

declare module '../../ground/shell/pages.ts' {
  interface Pages {
    signPage: void;
  }
}

export function initSignIn() {
  initStackPages({signPage: {screen: lazyPage(() => import('./SignPage.tsx'), 'SignPage')}});
}
