import {initStackPages, lazyPage} from '../../ground/shell/pages.ts';

declare module '../../ground/shell/pages.ts' {
  interface Pages {
    identityVerifyImagePage: void;
  }
}

export const initRealName = () =>
  initStackPages({identityVerifyImagePage: {screen: lazyPage(() => import('./RealNamePage.tsx'), 'RealNamePage')}});
