import {observable, runInAction} from 'mobx';
import {Config} from './Config.ts';
import {initTabPages} from '../../ground/shell/pages.ts';

declare module '../../ground/shell/pages.ts' {
  interface Pages {
    排盘: {isTopicEditorAccess?: boolean} | void;
    消息: void;
    易圈: void;
    悬赏: void;
    我的: void;
  }
}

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
