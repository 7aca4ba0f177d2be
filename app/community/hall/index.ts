import {initI18n} from '../../ground/shell/I18n.ts';
import {lazyPage} from '../../ground/shell/pages.ts';
import {hallTexts} from './texts.ts';

/** The tab where masters find questions. */
export const OfferHallPage = lazyPage(() => import('./OfferHallPage.tsx'), 'OfferHallPage');

export function initHall() {
  initI18n(hallTexts);
}
