import {initStackPages, lazyPage} from '../../ground/shell/pages.ts';
import {initPowerConfig, needsLoginFor} from '../../ground/shell/powers.ts';
import type {CaseQuery} from './FoundCharts.ts';

export {ProvenAnswer} from './ProvenAnswer.tsx';
export {similarCases} from './similarCases.ts';

declare module '../../ground/shell/pages.ts' {
  interface Pages {
    searchResult: CaseQuery;
    /** Begins with what an earlier search asked for. */
    bzChooseFeatures: {features: string; sex: number} | void;
    similarPaipanPage: {paipanId: number; type1: number; features: string[]};
  }
}

/** Charts whose end is known, to be found by what their hexagrams show. */
export function initCases() {
  const results = () => import('./SearchResult.tsx');
  initStackPages({
    chooseFeatures: {screen: lazyPage(() => import('./ChooseFeatures.tsx'), 'ChooseFeatures')},
    bzChooseFeatures: {screen: lazyPage(() => import('./BzChooseFeatures.tsx'), 'BzChooseFeatures')},
    searchResult: {screen: lazyPage(results, 'SearchResult')},
    similarPaipanPage: {screen: lazyPage(results, 'SimilarPaipanPage')},
  });
  const needed = needsLoginFor('登录后查看案例');
  initPowerConfig({
    gotoConfig: {chooseFeatures: needed, bzChooseFeatures: needed, searchResult: needed, similarPaipanPage: needed},
  });
}
