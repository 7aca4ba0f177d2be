import MessageSquareText from 'lucide-react-native/icons/message-square-text';
import {dropDownListItem} from '../../ground/kit/menus/dropDownListItem.ts';
import {AccessType, initStackPages, lazyPage} from '../../ground/shell/pages.ts';

declare module '../../ground/shell/pages.ts' {
  interface Pages {
    explain: void;
    page_example1: void;
  }
}

/** What true solar time is, and the menu of the title bars at work. */
export function initGuide() {
  dropDownListItem.Itmes.message = {img: MessageSquareText, text: 'public.tabPageName.news'};
  initStackPages({
    explain: {screen: lazyPage(() => import('./TrueSolarTimePage.tsx'), 'TrueSolarTimePage'), access: AccessType.ANON},
    page_example1: {screen: lazyPage(() => import('./ShareMenuPage.tsx'), 'ShareMenuPage')},
  });
}
