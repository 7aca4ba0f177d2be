/*
 * Declares the two application pages, which take no data, and registers their screens behind lazy
 * imports when `initApplications` is called.
 */
import {initStackPages, lazyPage} from '../../ground/shell/pages.ts';

declare module '../../ground/shell/pages.ts' {
  interface Pages {
    masterBeginApply: void;
    researcherPage: void;
  }
}

export const initApplications = () =>
  initStackPages({
    masterBeginApply: {screen: lazyPage(() => import('./MasterApplyPage.tsx'), 'MasterApplyPage')},
    researcherPage: {screen: lazyPage(() => import('./ResearcherPage.tsx'), 'ResearcherPage')},
  });
