import {needsPhone} from '../../charts/paipan/index.ts';
import {initStackPages, lazyPage} from '../../ground/shell/pages.ts';
import {initPowerConfig} from '../../ground/shell/powers.ts';

/** The way from a chart to a question that masters answer. */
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
  initPowerConfig({gotoConfig: {releasePage: needsPhone('登录后请大师解读')}});
}
