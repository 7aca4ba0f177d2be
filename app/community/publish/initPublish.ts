import {resultPlaces} from '../../charts/result/places.ts';
import {initStackPages, lazyPage} from '../../ground/shell/pages.ts';
import {OfferStanding} from './OfferStanding.tsx';

/** From a chart to a question that masters answer. */
export function initPublish() {
  const choice = lazyPage(() => import('./ModeChoicePage.tsx'), 'ModeChoicePage');
  initStackPages({
    releasePage: {screen: lazyPage(() => import('./ReleasePage.tsx'), 'ReleasePage')},
    releaseModeChoicePage: {screen: choice},
    appointMasterPage: {screen: choice},
    releaseResultPage: {screen: lazyPage(() => import('./ReleaseResultPage.tsx'), 'ReleaseResultPage')},
  });
  resultPlaces.fill({offerStanding: OfferStanding});
}
