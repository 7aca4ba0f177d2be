import {dropDownListItem} from '../kit/dropDownListItem.ts';
import {initStackPages, lazyPage} from '../shell/pages.ts';

/** What true solar time is, and the menu of the title bars at work. */
export function initGuide() {
  dropDownListItem.Itmes.message = {img: 'personalCenter/feedback.png', text: 'public.tabPageName.news'};
  initStackPages({
    explain: {screen: lazyPage(() => import('./TrueSolarTimePage.tsx'), 'TrueSolarTimePage')},
    page_example1: {screen: lazyPage(() => import('./ShareMenuPage.tsx'), 'ShareMenuPage')},
  });
}
