import {AccessType, initStackPages, lazyPage} from '../../../ground/shell/pages.ts';
import {initPowerConfig, needsLoginFor} from '../../../ground/shell/powers.ts';
import type {QiguaEntity} from '../QiguaEntity.ts';

declare module '../../../ground/shell/pages.ts' {
  interface Pages {
    qiuCeGuide: {title?: string; type1Id?: number} | void;
    /** Adverts know it by this name. */
    quiCeFormPage: {title?: string; type1Id?: number} | void;
    page_numberQiuCe: QiguaEntity;
    guidedCastPage: QiguaEntity;
    savePaiPanSuccess: {paiPanId: number};
  }
}

/** The guided ways to a six-line chart. */
export function initGuided() {
  const guide = {screen: lazyPage(() => import('./QiuCeGuide.tsx'), 'QiuCeGuide'), access: AccessType.ANON};
  initStackPages({
    qiuCeGuide: guide,
    quiCeFormPage: guide,
    page_numberQiuCe: {screen: lazyPage(() => import('./NumberQiuCe.tsx'), 'NumberQiuCe')},
    guidedCastPage: {screen: lazyPage(() => import('./GuidedCastPage.tsx'), 'GuidedCastPage')},
    savePaiPanSuccess: {screen: lazyPage(() => import('./SavedChartPage.tsx'), 'SavedChartPage')},
  });
  initPowerConfig({gotoConfig: {guidedCastPage: needsLoginFor('登录后开始求测')}});
}
