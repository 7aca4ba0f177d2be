/*
 * Registers the feature's texts and its one page, whose code is imported lazily, and passes on
 * what others may use of the advice form.
 */
import {initI18n} from '../../ground/shell/I18n.ts';
import {initStackPages, lazyPage} from '../../ground/shell/pages.ts';
import {fateAdviceTexts} from './texts.ts';

export {type Advice, advicesOf} from './AdviceForm.ts';

/**
 * Merged into the shared interface, so that the page's data is typed for whoever opens it.
 */
declare module '../../ground/shell/pages.ts' {
  interface Pages {
    editFateChangeAdvice: {paiPanReplyId: number};
  }
}

/** What masters advise askers to do about their luck. */
export function initFateAdvice() {
  initI18n(fateAdviceTexts);
  initStackPages({
    editFateChangeAdvice: {screen: lazyPage(() => import('./AdviceEditPage.tsx'), 'AdviceEditPage')},
  });
}
