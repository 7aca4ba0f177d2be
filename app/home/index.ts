/*
 * Registers the home tabs. Their keys serve as route names and as the source of the translated
 * labels, and `linking` gives the first one an empty address, so reordering them changes more than
 * the bar.
 */
import {MinePage} from '../account/pages/index.ts';
import {TabPage2} from '../casting/index.ts';
import {Config} from '../shell/Config.ts';
import {initTabPages, lazyPage} from '../shell/pages.ts';

export {addBadgeCount} from './badges.ts';

/** The five tabs, in their order. */
export function initHome() {
  initTabPages({
    排盘: {page: TabPage2, icon: 'pan'},
    消息: {page: lazyPage(() => import('./WaitingTabs.tsx'), 'NewsPage'), icon: 'news', badge: 'news'},
    易圈: {
      page: lazyPage(() => import('./WaitingTabs.tsx'), 'CirclePage'),
      icon: 'circle',
      isShow: Config.pageName.yiQuanEnable,
    },
    悬赏: {page: lazyPage(() => import('./WaitingTabs.tsx'), 'OfferPage'), icon: 'offer'},
    我的: {page: MinePage, icon: 'mine', badge: 'personal'},
  });
}
