/*
 * Registers what the result page needs before it can open: its texts, its menu entries, the
 * component for both kinds of chart, and the page itself behind a dynamic import.
 */
import {dropDownListItem} from '../kit/dropDownListItem.ts';
import {PrivateComponent} from '../kit/PrivateComponent.ts';
import {initI18n} from '../shell/I18n.ts';
import {AccessType, initStackPages, lazyPage} from '../shell/pages.ts';
import {BzGuaxiang} from './guaxiang/BzGuaxiang.tsx';
import type {ResultPageData} from './ResultPageHandler.ts';
import {resultTexts} from './texts.ts';

/** The page on which every chart opens. */
export function initResult() {
  initI18n(resultTexts);
  // Builds only the key, not the text: share becomes bus.personal.myAttention.share.
  const text = (key: string) => `bus.personal.myAttention.${key}`;
  // Adds to the shared table in place: entries of the same name are replaced, others stay.
  Object.assign(dropDownListItem.Itmes, {
    share: {img: 'personalCenter/appShare.png', text: text('share')},
    attention: {img: 'personalCenter/userAttention.png', text: text('attention')},
    cancleAttention: {img: 'personalCenter/userAttention.png', text: text('cancleAttention')},
    screenshots: {img: 'public/img/window/photo.png', text: text('screenshots')},
    setDescribe: {img: 'edit.png', text: text('setDescribe')},
  });
  PrivateComponent.initGuaXiang(BzGuaxiang);
  PrivateComponent.initBzGuaXiang(BzGuaxiang);
  // A chart with id 42 gives type=1&id=42. Without data the id turns into NaN, which is not above
  // 0, so the link is empty.
  initStackPages({
    publicResultPage: {
      screen: lazyPage(() => import('./PublicResultPage.tsx'), 'PublicResultPage'),
      access: AccessType.ANON,
      // An unsaved chart is too long for an address, and nobody else may find it.
      link: (data?: ResultPageData) => (Number(data?.paipan?.id) > 0 ? `type=1&id=${data!.paipan.id}` : ''),
    },
  });
}
