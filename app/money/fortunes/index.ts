/*
 * Registers the report pages and the login that they ask for. The screens are imported lazily, so
 * their code is loaded when needed and not at start.
 */
import {initStackPages, lazyPage} from '../../ground/shell/pages.ts';
import {initPowerConfig, needsLoginFor} from '../../ground/shell/powers.ts';
import type {FortuneKind} from './FortuneForm.ts';

/**
 * Merges these names into the shared Pages type, which ties each page to the data it takes.
 */
declare module '../../ground/shell/pages.ts' {
  interface Pages {
    vipReportPage: void;
    fortuneFormPage: {kind: FortuneKind};
    fortunePage: {id: number};
    myReportPage: void;
  }
}

/** Reports that are read from somebody's four pillars. */
export function initFortunes() {
  initStackPages({
    vipReportPage: {screen: lazyPage(() => import('./FortunesPage.tsx'), 'FortunesPage')},
    fortuneFormPage: {screen: lazyPage(() => import('./FortuneFormPage.tsx'), 'FortuneFormPage')},
    fortunePage: {screen: lazyPage(() => import('./FortunePage.tsx'), 'FortunePage')},
    myReportPage: {screen: lazyPage(() => import('./MyReportPage.tsx'), 'MyReportPage')},
  });
  // One requirement is shared by all four pages, the list of reports included.
  const needed = needsLoginFor('登录后查看运势报告');
  initPowerConfig({
    gotoConfig: {vipReportPage: needed, fortuneFormPage: needed, fortunePage: needed, myReportPage: needed},
  });
}
