/*
 * Registers the screens for levels, experience and certificates, each loaded through a dynamic
 * import. A call of initLevels also adds a badge to the personal section and ties the reminder
 * store to the login event. It has to run before these pages are opened by name.
 */
import {addBadgeCount} from '../../entrance/home/index.ts';
import {emitter, ListenerManager} from '../../ground/shell/ListenerManager.ts';
import {AccessType, initStackPages, lazyPage} from '../../ground/shell/pages.ts';
import {levelRemindStore} from './LevelRemindStore.ts';

export {useSheets} from './useSheets.ts';

declare module '../../ground/shell/pages.ts' {
  interface Pages {
    levelProloguePage: void;
    experienceRecordPage: void;
    /** One's own certificate of a level, the present one by default; or that of somebody else. */
    certificatePage: {level?: number; userId?: number} | void;
  }
}

export function initLevels() {
  initStackPages({
    levelProloguePage: {
      screen: lazyPage(() => import('./LevelsPage.tsx'), 'LevelsPage'),
      access: AccessType.ANON,
      formerNames: ['payResultsPage'],
    },
    experienceRecordPage: {screen: lazyPage(() => import('./ExperiencePage.tsx'), 'ExperiencePage')},
    certificatePage: {
      screen: lazyPage(() => import('./CertificatePage.tsx'), 'CertificatePage'),
      access: AccessType.ANON,
    },
  });
  // Number turns the flag into a count, so true adds 1 to the badge and false adds 0.
  addBadgeCount('personal', () => Number(levelRemindStore.isPromotionTips), 'levelProloguePage');
  // The store is cleaned at logout so that one account's reminder does not stay for the next.
  emitter.addListener(ListenerManager.NAME.login, isLogged =>
    isLogged ? void levelRemindStore.init() : levelRemindStore.clean(),
  );
}
