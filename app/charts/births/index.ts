import {AccessType, initStackPages, lazyPage} from '../../ground/shell/pages.ts';

declare module '../../ground/shell/pages.ts' {
  interface Pages {
    /**
     * Opens with four pillars unless it names the other type. With `keeps` the chart goes back to a user who is choosing among
     * theirs.
     */
    birthPage: {paiPanTypeId?: number; keeps?: boolean} | void;
  }
}

export const BirthFigure = lazyPage(() => import('./BirthFigure.tsx'), 'BirthFigure');

/** Charts of births: four pillars and ziwei. */
export function initBirths() {
  initStackPages({
    birthPage: {screen: lazyPage(() => import('./BirthPage.tsx'), 'BirthPage'), access: AccessType.ANON},
  });
}
