/*
 * Wires the reports into the app: their two pages, the login these need, the badge count and what
 * happens after a login. The pages and the announcement are imported on demand, so their code
 * loads when first used.
 */
import {addBadgeCount} from '../../entrance/home/index.ts';
import {initStackPages, lazyPage} from '../../ground/shell/pages.ts';
import {addSettings} from '../../ground/shell/Config.ts';
import {emitter, ListenerManager} from '../../ground/shell/ListenerManager.ts';
import {initPowerConfig, needsLoginFor} from '../../ground/shell/powers.ts';
import {unreadReports} from './unreadReports.ts';

export {reportOf} from './reportOf.ts';

const Config = addSettings({personal: {showUserExclusiveReport: true}});

/**
 * Merges in types alone; the screens themselves are registered in initReports.
 */
declare module '../../ground/shell/pages.ts' {
  interface Pages {
    exclusiveReportClassify: {paipanId: number};
    userExclusiveReport: void;
  }
}

/** Reports that the service writes for an asker about their question. */
export function initReports() {
  initStackPages({
    exclusiveReportClassify: {screen: lazyPage(() => import('./ReportPage.tsx'), 'ReportPage')},
    userExclusiveReport: {screen: lazyPage(() => import('./ReportsPage.tsx'), 'ReportsPage')},
  });
  const {manualLoginSuccess, autoLoginSuccess} = ListenerManager.NAME;
  // Called without an argument, so that the announcement keeps its default wait of 6000 ms.
  for (const login of [manualLoginSuccess, autoLoginSuccess])
    emitter.addListener(login, () => void import('./tellOfReports.ts').then(({tellOfReports}) => tellOfReports()));
  // Counts as 0 while the number is not loaded or the setting is off.
  addBadgeCount(
    'personal',
    () => (Config.personal.showUserExclusiveReport ? (unreadReports.value ?? 0) : 0),
    'userExclusiveReport',
  );
  // The event also comes with a false value, for which nothing is loaded.
  emitter.addListener(ListenerManager.NAME.login, isLogged => void (isLogged && unreadReports.load()));
  const needed = needsLoginFor('登录后查看自己的报告');
  initPowerConfig({gotoConfig: {exclusiveReportClassify: needed, userExclusiveReport: needed}});
}
