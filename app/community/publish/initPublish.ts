import {initStackPages, lazyPage} from '../../ground/shell/pages.ts';

/** From a chart to a question that masters answer. */
export function initPublish() {
  const choice = lazyPage(() => import('./ModeChoicePage.tsx'), 'ModeChoicePage');
  initStackPages({
    releasePage: {screen: lazyPage(() => import('./ReleasePage.tsx'), 'ReleasePage')},
    releaseModeChoicePage: {screen: choice},
    appointMasterPage: {screen: choice},
    releaseResultPage: {
      screen: lazyPage(() => import('./ReleaseResultPage.tsx'), 'ReleaseResultPage'),
      formerNames: ['releaseSuccessPage', 'releaseProSuccessPage'],
    },
  });
}
