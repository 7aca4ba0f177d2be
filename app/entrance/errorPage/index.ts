/*
 * Registers `errorPage` as a stack page behind a dynamic import, and declares what data it is
 * opened with.
 */
import type {ErrorPageData} from './ErrorPage.tsx';
import {initStackPages, lazyPage} from '../../ground/shell/pages.ts';

declare module '../../ground/shell/pages.ts' {
  interface Pages {
    errorPage: ErrorPageData;
  }
}

export const initErrorPage = () =>
  initStackPages({errorPage: {screen: lazyPage(() => import('./ErrorPage.tsx'), 'ErrorPage')}});
