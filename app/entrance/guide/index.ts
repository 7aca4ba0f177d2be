import {AccessType, initStackPages, lazyPage} from '../../ground/shell/pages.ts';

declare module '../../ground/shell/pages.ts' {
  interface Pages {
    explain: void;
    page_example1: void;
  }
}

/** What true solar time is, and the menu of the title bars at work. */
export const initGuide = () =>
  initStackPages({
    explain: {screen: lazyPage(() => import('./TrueSolarTimePage.tsx'), 'TrueSolarTimePage'), access: AccessType.ANON},
    page_example1: {screen: lazyPage(() => import('./ShareMenuPage.tsx'), 'ShareMenuPage')},
  });
