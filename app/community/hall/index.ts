import {lazyPage} from '../../ground/shell/pages.ts';

export {grabPlace} from './grabPlace.ts';
export {showInviteSheet} from './InviteSheet.tsx';

declare module '../../ground/shell/pages.ts' {
  interface Pages {
    panAptSwitchPage: void;
    /** The hall as links and adverts open it, at the questions of one kind. */
    offerPaipanPage: {type1?: number; type2?: number} | void;
  }
}

/** The tab where masters find questions. */
export const OfferHallPage = lazyPage(() => import('./OfferHallPage.tsx'), 'OfferHallPage');
