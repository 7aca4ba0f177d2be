import {initI18n} from '../../ground/shell/I18n.ts';
import {initStackPages, lazyPage} from '../../ground/shell/pages.ts';
import {hallTexts} from './texts.ts';

export {GrabMaster} from './GrabMaster.tsx';
export {grabPlace} from './grabPlace.ts';

declare module '../../ground/shell/pages.ts' {
  interface Pages {
    panAptSwitchPage: void;
  }
}

/** The tab where masters find questions. */
export const OfferHallPage = lazyPage(() => import('./OfferHallPage.tsx'), 'OfferHallPage');

export function initHall() {
  initI18n(hallTexts);
  initStackPages({
    panAptSwitchPage: {screen: lazyPage(() => import('./PanAptSwitchPage.tsx'), 'PanAptSwitchPage')},
  });
}
