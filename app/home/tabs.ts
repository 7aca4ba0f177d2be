import {observable, runInAction} from 'mobx';
import {Config} from '../shell/Config.ts';
import {initTabPages} from '../shell/pages.ts';

const circleShown = observable.box(true);

/** The service's settings may come when the tabs stand already. */
export const followConfig = () => runInAction(() => circleShown.set(Config.pageName.yiQuanEnable));

/** The five tabs, in their order. They stand before the code of their pages has come. */
export function initTabs() {
  followConfig();
  initTabPages({
    排盘: {icon: 'pan'},
    消息: {icon: 'news', badge: 'news'},
    易圈: {
      icon: 'circle',
      get isShow() {
        return circleShown.get();
      },
    },
    悬赏: {icon: 'offer'},
    我的: {icon: 'mine', badge: 'personal'},
  });
}
