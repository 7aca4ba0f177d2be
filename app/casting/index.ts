import {initI18n} from '../shell/I18n.ts';
import {AccessType, initStackPages, lazyPage} from '../shell/pages.ts';
import {castingTexts} from './texts.ts';

/** The casting tab; forums open the same page with `isTopicEditorAccess` in its page data. */
export const TabPage2 = lazyPage(() => import('./TabPage2.tsx'), 'TabPage2');

/** Where people cast six-line charts. */
export function initCasting() {
  initI18n(castingTexts);
  initStackPages({
    page_yaoGua: {screen: lazyPage(() => import('./pages/YaoGuaPage.tsx'), 'YaoGuaPage')},
    paiPanTypePage: {
      screen: lazyPage(() => import('./pages/PaiPanTypePage.tsx'), 'PaiPanTypePage'),
      access: AccessType.ANON,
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
