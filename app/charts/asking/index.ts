import {initI18n} from '../../ground/shell/I18n.ts';
import {AccessType, initStackPages, lazyPage} from '../../ground/shell/pages.ts';
import type {Asking} from './AskForm.ts';
import {askingTexts} from './texts.ts';

export {askAbout} from './askAbout.ts';
export {type Kind, kinds} from './kinds.ts';

declare module '../../ground/shell/pages.ts' {
  interface Pages {
    /** Questions that are asked in a way of their own: about a phone number, a day, a year, a life. */
    page_shanchePage: Asking;
  }
}

/** Lets people choose what to ask, and see what others ask. */
export function initAsking() {
  initI18n(askingTexts);
  initStackPages({
    page_shanchePage: {screen: lazyPage(() => import('./ShancePage.tsx'), 'ShancePage'), access: AccessType.ANON},
  });
}
