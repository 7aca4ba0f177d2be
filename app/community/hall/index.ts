import {initI18n} from '../../ground/shell/I18n.ts';
import {AccessType, initStackPages, lazyPage} from '../../ground/shell/pages.ts';
import {hallTexts} from './texts.ts';

export {GrabMaster} from './GrabMaster.tsx';
export {grabPlace} from './grabPlace.ts';

declare module '../../ground/shell/pages.ts' {
  interface Pages {
    panAptSwitchPage: void;
    /** The hall as links and adverts open it, at the questions of one kind. */
    offerPaipanPage: {type1?: number; type2?: number} | void;
  }
}

/** The tab where masters find questions. */
export const OfferHallPage = lazyPage(() => import('./OfferHallPage.tsx'), 'OfferHallPage');

export function initHall() {
  initI18n(hallTexts);
  initStackPages({
    offerPaipanPage: {screen: OfferHallPage, access: AccessType.ANON},
    panAptSwitchPage: {screen: lazyPage(() => import('./PanAptSwitchPage.tsx'), 'PanAptSwitchPage')},
  });
}
