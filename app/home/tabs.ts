import {Config} from '../shell/Config.ts';
import {initTabPages} from '../shell/pages.ts';

/** The five tabs, in their order. They stand before the code of their pages has come. */
export const initTabs = () =>
  initTabPages({
    排盘: {icon: 'pan'},
    消息: {icon: 'news', badge: 'news'},
    易圈: {icon: 'circle', isShow: Config.pageName.yiQuanEnable},
    悬赏: {icon: 'offer'},
    我的: {icon: 'mine', badge: 'personal'},
  });
