import {initI18n} from '../../ground/shell/I18n.ts';
import {initStackPages, lazyPage} from '../../ground/shell/pages.ts';
import type {LabelPageData} from './AssertionStore.ts';
import {judgementTexts} from './texts.ts';

export {hasAspects, judge} from './judge.ts';
export {Judgements} from './Judgements.tsx';

declare module '../../ground/shell/pages.ts' {
  interface Pages {
    /** The sides of a life on which a chart can be judged. */
    LabelChoose: LabelPageData;
    AssertionEditorPage: LabelPageData & {labelId: string};
  }
}

/** Answers that speak of single sides of the asker's life. */
export function initJudgements() {
  initI18n(judgementTexts);
  initStackPages({
    LabelChoose: {screen: lazyPage(() => import('./LabelChoosePage.tsx'), 'LabelChoosePage')},
    AssertionEditorPage: {screen: lazyPage(() => import('./AssertionEditorPage.tsx'), 'AssertionEditorPage')},
  });
}
