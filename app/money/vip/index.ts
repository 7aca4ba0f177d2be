import {emitter, ListenerManager} from '../../ground/shell/ListenerManager.ts';
import {initStackPages, lazyPage} from '../../ground/shell/pages.ts';
import {VipVm} from './VipVm.ts';

export {VIP_BUY_TYPE, VIP_TYPE, VipVm} from './VipVm.ts';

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
  emitter.addListener(ListenerManager.NAME.login, isLogged => (isLogged ? void VipVm.init() : VipVm.clean()));
}
