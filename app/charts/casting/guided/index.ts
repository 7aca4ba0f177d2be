import {AccessType, initStackPages, lazyPage} from '../../../ground/shell/pages.ts';
import type {QiguaEntity} from '../QiguaEntity.ts';

/** Without a category it opens on none. `isQuiet` chooses the way that begins with a quiet moment. */
type Guided = {title?: string; type1Id?: number; type2Id?: number; desc?: string; isQuiet?: boolean};

declare module '../../../ground/shell/pages.ts' {
  interface Pages {
    qiuCeGuide: Guided | void;
    /** Adverts know it by this name. */
    quiCeFormPage: Guided | void;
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
    guidedCastPage: {screen: lazyPage(() => import('./GuidedCastPage.tsx'), 'GuidedCastPage'), access: AccessType.ANON},
    savePaiPanSuccess: {screen: lazyPage(() => import('./SavedChartPage.tsx'), 'SavedChartPage')},
  });
}
