import {LoginEvent} from '../../ground/account/index.ts';
import {initI18n} from '../../ground/shell/I18n.ts';
import {emitter} from '../../ground/shell/ListenerManager.ts';
import {AccessType, initStackPages, lazyPage} from '../../ground/shell/pages.ts';
import type {DescriptionPageData} from './pages/QiGuaDescEditPage.tsx';
import type {QiguaEntity} from './QiguaEntity.ts';
import {guidedInputDao, qiguaInputDao} from './qiguaInputDao.ts';
import {QiguaStore} from './QiguaStore.ts';
import {castingTexts} from './texts.ts';

/** The casting tab; forums open the same page with `isTopicEditorAccess` in its page data. */
export {QiguaStore} from './QiguaStore.ts';
export {getShanceSwitchFromStorage} from './useShanceSwitch.ts';
export const CastingTab = lazyPage(() => import('./CastingTab.tsx'), 'CastingTab');

declare module '../../ground/shell/pages.ts' {
  interface Pages {
    page_yaoGua: QiguaEntity;
    paiPanTypePage: void;
    /** For somebody who has read a question of this category. */
    guideMeasurePage: {type1: number; type2?: number};
    divineNameSelector: {type: number; code: string};
    qiGuaDescEditPage: DescriptionPageData | void;
    /** Casts a chart that is kept, and tells by `CHART_KEPT`. */
    lyQiGua: void;
    /** Casts a chart for a reading that has been paid. */
    oneToOneQiGuaPage: {orderId: number};
  }
}

/** Lets people cast six-line charts. */
export function initCasting() {
  initI18n(castingTexts);
  emitter.addListener(LoginEvent.LEFT, () => {
    QiguaStore.remove();
    qiguaInputDao._deleteAll();
    guidedInputDao._deleteAll();
  });
  initStackPages({
    page_yaoGua: {screen: lazyPage(() => import('./pages/YaoGuaPage.tsx'), 'YaoGuaPage')},
    paiPanTypePage: {
      screen: lazyPage(() => import('./pages/PaiPanTypePage.tsx'), 'PaiPanTypePage'),
      access: AccessType.ANON,
    },
    guideMeasurePage: {
      screen: lazyPage(() => import('./pages/GuideMeasurePage.tsx'), 'GuideMeasurePage'),
      access: AccessType.ANON,
    },
    lyQiGua: {screen: lazyPage(() => import('./pages/KeepQiGuaPage.tsx'), 'KeepQiGuaPage')},
    oneToOneQiGuaPage: {
      screen: lazyPage(() => import('./pages/OneToOneQiGuaPage.tsx'), 'OneToOneQiGuaPage'),
    },
    divineNameSelector: {
      screen: lazyPage(() => import('./pages/DivineNameSelector.tsx'), 'DivineNameSelector'),
      access: AccessType.ANON,
    },
    qiGuaDescEditPage: {
      screen: lazyPage(() => import('./pages/QiGuaDescEditPage.tsx'), 'QiGuaDescEditPage'),
      access: AccessType.ANON,
    },
  });
}
