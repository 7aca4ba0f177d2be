import {lazyPage} from '../../ground/shell/pages.ts';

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
