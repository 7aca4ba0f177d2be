import {initStackPages, lazyPage} from '../shell/pages.ts';

/** What true solar time is, and the menu of the title bars at work. */
export function initGuide() {
  initStackPages({
    explain: {screen: lazyPage(() => import('./TrueSolarTimePage.tsx'), 'TrueSolarTimePage')},
    page_example1: {screen: lazyPage(() => import('./ShareMenuPage.tsx'), 'ShareMenuPage')},
  });
}
