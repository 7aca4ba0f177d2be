/*
 * Connects the paid readings to the app: their texts, their two pages and a reminder after login.
 * The pages and the reminder are imported when they are first needed. Call initConsultations
 * before one of these pages is opened.
 */
import {initI18n} from '../../ground/shell/I18n.ts';
import {emitter, ListenerManager} from '../../ground/shell/ListenerManager.ts';
import {initStackPages, lazyPage} from '../../ground/shell/pages.ts';
import {consultationTexts} from './texts.ts';

export {OneToOne} from './OneToOne.tsx';
export {pointUser} from './pointUser.ts';

declare module '../../ground/shell/pages.ts' {
  interface Pages {
    /** A paid reading by one master. */
    oneToOneSuccessPage: {orderId: number};
    oneToOneQiGuaResultPage: {orderId: number; paiPanId: number};
  }
}

/** Readings by one master, bought on their page. */
export function initConsultations() {
  initI18n(consultationTexts);
  initStackPages({
    oneToOneSuccessPage: {screen: lazyPage(() => import('./OneToOneSuccessPage.tsx'), 'OneToOneSuccessPage')},
    oneToOneQiGuaResultPage: {
      screen: lazyPage(() => import('./OneToOneQiGuaResultPage.tsx'), 'OneToOneQiGuaResultPage'),
    },
  });
  // Each call adds another listener, so initialising twice would look for the order twice per
  // login.
  emitter.addListener(ListenerManager.NAME.login, isLogged => {
    if (isLogged) void import('./remindOfOrder.ts').then(({remindOfOrder}) => remindOfOrder());
  });
}
