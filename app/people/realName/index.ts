/*
 * Registers the identity page and lists five former names for it, built from a common prefix, such
 * as identityVerifyForm.
 */
import {initStackPages, lazyPage} from '../../ground/shell/pages.ts';

declare module '../../ground/shell/pages.ts' {
  interface Pages {
    identityVerifyImagePage: void;
  }
}

export const initRealName = () =>
  initStackPages({
    identityVerifyImagePage: {
      screen: lazyPage(() => import('./RealNamePage.tsx'), 'RealNamePage'),
      formerNames: ['Form', 'Result', 'ChoicePage', 'ExaminingPage', 'ImageResult'].map(
        name => `identityVerify${name}`,
      ),
    },
  });
