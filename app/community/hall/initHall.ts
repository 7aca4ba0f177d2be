/*
 * Hooks the hall into the shell when initHall is called: its texts, its two stack pages, a badge
 * and a login listener. The last two share orderNotice, which the listener loads and the badge
 * reads.
 */
import {addBadgeCount} from '../../entrance/home/index.ts';
import {initI18n} from '../../ground/shell/I18n.ts';
import {emitter, ListenerManager} from '../../ground/shell/ListenerManager.ts';
import {AccessType, initStackPages, lazyPage} from '../../ground/shell/pages.ts';
import {OfferHallPage} from './index.ts';
import {orderNotice} from './ruleNotice.ts';
import {hallTexts} from './texts.ts';

export function initHall() {
  initI18n(hallTexts);
  initStackPages({
    offerPaipanPage: {screen: OfferHallPage, access: AccessType.ANON},
    panAptSwitchPage: {screen: lazyPage(() => import('./PanAptSwitchPage.tsx'), 'PanAptSwitchPage')},
  });
  // Number turns the flag into a count: 1 while the notice is due, 0 otherwise.
  addBadgeCount('personal', () => Number(orderNotice.isDue), 'panAptSwitchPage');
  emitter.addListener(ListenerManager.NAME.login, () => void orderNotice.load());
}
