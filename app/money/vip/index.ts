/*
 * Registers the membership pages, both of which need a login, and ties `VipVm` to the login state:
 * it loads when somebody logs in and is emptied otherwise.
 */
import {emitter, ListenerManager} from '../../ground/shell/ListenerManager.ts';
import {initStackPages, lazyPage} from '../../ground/shell/pages.ts';
import {initPowerConfig, needsLoginFor} from '../../ground/shell/powers.ts';
import {VipVm} from '../../people/vip/index.ts';

/**
 * Adds the pages to the shared `Pages` type; void means that they take no parameters.
 */
declare module '../../ground/shell/pages.ts' {
  interface Pages {
    vipPage: void;
    vipBuyLogPage: void;
  }
}

export function initVip() {
  initStackPages({
    vipPage: {screen: lazyPage(() => import('./VipPage.tsx'), 'VipPage')},
    vipBuyLogPage: {screen: lazyPage(() => import('./VipBuyLogPage.tsx'), 'VipBuyLogPage')},
  });
  initPowerConfig({
    gotoConfig: {vipPage: needsLoginFor('登录后开通会员'), vipBuyLogPage: needsLoginFor('登录后查看购买记录')},
  });
  emitter.addListener(ListenerManager.NAME.login, isLogged => (isLogged ? void VipVm.init() : VipVm.clean()));
}
