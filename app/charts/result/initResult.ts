import type {ComponentType} from 'react';
import {initI18n} from '../../ground/shell/I18n.ts';
import {AccessType, initStackPages} from '../../ground/shell/pages.ts';
import {linkToChart, type UnsavedChart} from './linkToChart.ts';
import type {ResultPageData, ResultPageHost} from './ResultPageHandler.ts';
import {resultTexts} from './texts.ts';

declare module '../../ground/shell/pages.ts' {
  interface Pages {
    /** A link names a chart by its id, or by what it was cast from. */
    publicResultPage: Partial<ResultPageData & UnsavedChart> | {paipan: {id: number; shareKey?: string}};
  }
}

/** The page on which every chart opens. */
export function initResult(screen: ComponentType<ResultPageHost>) {
  initI18n(resultTexts);
  initStackPages({
    publicResultPage: {
      screen,
      access: AccessType.ANON,
      link: linkToChart,
      formerNames: ['infoCompletionPage', 'newPublicResultPage'],
    },
  });
}
